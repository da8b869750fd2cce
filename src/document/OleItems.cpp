#include "document/OleItems.h"

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"
#include "platform/CompoundFileWriter.h"

namespace {

// Which counts as one of the items is told as for its streams.
bool IsItem(const CompoundFile::Entry& entry) {
  const auto isEmbedded = [](std::u16string_view folder) {
    return ClassifyStream(folder, {}) == StreamKind::EmbeddedObject;
  };
  return entry.isStorage && isEmbedded(entry.Path()) && !isEmbedded(entry.folder);
}

}  // namespace

std::vector<OleItem> ReadOleItems(CDataParser in) {
  std::vector<OleItem> items;
  ClassNames names;
  in.Times(in.Read<std::int32_t>(), [&] {
    const ObjectTag tag = names.Read(in);
    if (!tag) return;
    OleItem item;
    item.isBillOfMaterials = tag.className == "CEditBomItem";
    in.Skip(14);
    in.Read(&item.aspect);
    if (in.Version() >= 8000) item.data = in.ReadBytes(in.Read<std::uint32_t>());
    if (!in) return;
    in.Skip(2);
    in.Read(&item.extents);
    in.Pass("skip54 str skip12");
    items.push_back(item);
  });
  return items;
}

std::optional<Buffer> ReadOleStorage(const CSolidWorksDoc& root, std::size_t position) {
  const File file = root.Streams().Reopen();
  const std::optional<CompoundFile> document = CompoundFile::Open(file);
  if (!document) return {};
  const std::vector<CompoundFile::Entry>& entries = document->Entries();
  auto entry = std::ranges::find_if(entries, [&](const auto& it) { return IsItem(it) && position-- == 0; });
  if (entry == entries.end()) return {};

  CompoundFileWriter item;
  item.AddStorage({}, entry->classId);
  const std::u16string folder = entry->Path() + u'/';
  while (++entry != entries.end() && entry->Path().starts_with(folder)) {
    const std::u16string path = entry->Path().substr(folder.size());
    if (entry->isStorage) {
      item.AddStorage(path, entry->classId);
    } else if (std::optional<Buffer> data = document->Read(*entry)) {
      item.AddStream(path, std::move(*data));
    } else {
      return {};
    }
  }
  return item.Write();
}
