#include "config/Header.h"

#include "config/Config.h"
#include "platform/Lookup.h"

DocumentHeader ReadDocumentHeader(CDataParser in) {
  if (!in.FindClassTag("moHeader_c")) return {};
  su_CArchive archive(in);
  // The model or the sheet stands before it, with its class.
  constexpr std::uint32_t kRoot = 2;
  if (in.Position() > 0) archive.AdvanceMapCount(kRoot);
  auto* record = archive.ReadObject<moHeader_c>();
  return record ? std::move(record->header) : DocumentHeader();
}

StreamKind KindOfModelHeader(std::int32_t version) {
  return version > 10000 ? StreamKind::ModelHeader : StreamKind::Config;
}

const Stream& FindModelHeader(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Info().type == DocumentType::Drawing) return root.Streams().First(StreamKind::Definition);
  const StreamKind kind = KindOfModelHeader(root.Version());
  return root.Streams().OfConfig(kind, ConfigWithData(root, configId, kind));
}

CHeader::CHeader(const CSolidWorksDoc& root) : CHeader(root.Streams().First(StreamKind::Header)) {}

CHeader::CHeader(CSolidWorksDoc& root, std::int32_t configId) : CHeader(FindModelHeader(root, configId)) {}

CHeader::CHeader(const Stream& stream) : record_(ReadDocumentHeader(stream.Parser())) {
  for (const HeaderObject& object : record_.objects) {
    if (object.deleted) continue;
    byId_.emplace(object.id, &object);
    byName_.emplace(object.name, &object);
  }
}

const HeaderObject* CHeader::Find(std::int32_t id) const { return Lookup(byId_, id); }

const HeaderObject* CHeader::Find(std::u16string_view name) const { return Lookup(byName_, name); }
