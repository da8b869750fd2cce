#include "document/ForeignData.h"

#include <algorithm>

#include "document/OleItems.h"
#include "platform/CompoundFile.h"
#include "platform/CompoundFileWriter.h"
#include "platform/Text.h"

namespace {

// A stream of an embedded object as a file. A package is one already; an older workbook wants a compound file
// around it. Others are no workbooks.
std::optional<Buffer> WorkbookFile(std::u16string_view name, std::optional<Buffer> data) {
  if (name == u"Package") return data;
  if (name != u"Workbook" || !data) return {};
  CompoundFileWriter file;
  file.AddStream(name, std::move(*data));
  return file.Write();
}

}  // namespace

READER_RES ReadThirdPartyStream(const CSolidWorksDoc& document, std::u16string_view path, Buffer& data) {
  const std::u16string_view storage = Contains(path, u"ThirdPty/") ? u"ThirdPty/" : u"ThirdPtyStore/";
  if (!path.starts_with(storage)) return READER_RES_THIRD_PARTY_PATH;
  const StreamDirectory& streams = document.Streams();
  const auto found = std::find_if(streams.begin(), streams.end(), [&](const Stream& stream) {
    return EqualNoCaseAscii(stream.StoredPath(), path);
  });
  if (found == streams.end()) {
    streams.Reopen();  // a file that is gone or in use comes before a stream that is not there
    return READER_RES_THIRD_PARTY_NOT_FOUND;
  }
  std::optional<Buffer> stored = found->ReadStored();
  if (!stored) return READER_RES_THIRD_PARTY_NOT_FOUND;
  data = std::move(*stored);
  return READER_RES_OK;
}

std::optional<Buffer> ReadDesignTable(const CSolidWorksDoc& document) {
  if (document.Info().isCompoundFile) {
    for (const Stream* stream : document.Streams().All(StreamKind::EmbeddedObject)) {
      // Each reading opens the document again: only one is read.
      const bool isWorkbook = stream->Name() == u"Package" || stream->Name() == u"Workbook";
      if (isWorkbook) return WorkbookFile(stream->Name(), stream->ReadStored());
    }
    return {};
  }
  const std::vector<OleItem> items = ReadOleItems(document.Streams().First(StreamKind::OleItems).Parser());
  const std::optional<CompoundFile> object = CompoundFile::Open(items.empty() ? Bytes() : items.front().data);
  if (!object) return {};
  for (const CompoundFile::Entry& entry : object->Entries()) {
    if (!entry.folder.empty()) continue;
    if (auto file = WorkbookFile(entry.name, object->Read(entry))) return file;
  }
  return {};
}
