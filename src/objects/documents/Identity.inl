// What a document is, and when it was made and saved.

#include "config/CMgrHdr.h"
#include "config/Header.h"
#include "objects/documents/ModelDoc.h"
#include "platform/Clock.h"
#include "streams/Biography.h"
#include "streams/VersionHistory.h"

namespace {

const ExternalObject& Self(const CHeader& header) { return header.Record().document; }

// A time that the document may not have, in seconds since 1970.
READER_RES HandOutStamp(std::uint32_t* low, std::uint32_t* high, std::uint32_t stamp) {
  return stamp != 0 ? HandOutTime(low, high, FileTimeOf(stamp)) : READER_RES_FAILED;
}

READER_RES HandOutSave(std::uint32_t* low, std::uint32_t* high, WideChar** name, const Save* save) {
  if (!save || !name) return READER_RES_FAILED;
  const READER_RES result = HandOutTime(low, high, save->time);
  return result == READER_RES_OK ? HandOut(name, save->savedAs) : result;
}

}  // namespace

template <class Interface>
std::int32_t CModelDoc<Interface>::ConfigId() const {
  return configuration_ ? static_cast<std::int32_t>(configuration_->id) : -1;
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetPathName(WideChar** path) {
  return Guarded([&] { return HandOut(path, root_->Info().path); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetReleaseNumber(std::uint32_t* release) {
  return Guarded([&] { return HandOut(release, GetReleaseIndexOfVersion(root_->Version())); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDocumentType(std::uint32_t* type) {
  return Guarded([&] { return HandOut(type, kType); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCreatedFileTime(std::uint32_t* low, std::uint32_t* high) {
  return Guarded([&] { return HandOutStamp(low, high, Self(OfConfig<CHeader>()).created); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCreatedTime(std::uint32_t* seconds) {
  return Guarded([&] {
    const std::uint32_t created = Self(OfConfig<CHeader>()).created;
    return created != 0 ? HandOut(seconds, created) : READER_RES_FAILED;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetModifiedFileTime(std::uint32_t* low, std::uint32_t* high) {
  if (root_->Version() <= 1950) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] { return HandOutStamp(low, high, Self(OfConfig<CHeader>()).modified); });
}

// A drawing has a stamp of its display lists here.
template <class Interface>
READER_RES CModelDoc<Interface>::GetConfigurationAuxValue(std::uint32_t* value) {
  return Guarded([&] {
    const Stream& stamp = root_->Streams().First(StreamKind::DisplayListUpdateStamp);
    return HandOut(value, configuration_ ? configuration_->auxValue : stamp.Parser().Read<std::uint32_t>());
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetVersionHistory(std::uint32_t* count, WideChar*** entries) {
  return Guarded([&] {
    const std::vector<std::u16string> texts = root_->Get<CVersion>().Texts();
    const READER_RES result = HandOut(count, entries, texts);
    return texts.empty() ? READER_RES_FAILED : result;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetConfigMgr(IConfigMgr** manager) {
  return Guarded(kGeometry, [&] { return HandOut(manager, manager_); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetFirstBiographyEntry(std::uint32_t* low, std::uint32_t* high,
                                                        WideChar** name) {
  return Guarded([&] { return HandOutSave(low, high, name, root_->Get<CBiography>().First()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetLastBiographyEntry(std::uint32_t* low, std::uint32_t* high,
                                                       WideChar** name) {
  return Guarded([&] { return HandOutSave(low, high, name, root_->Get<CBiography>().Last()); });
}
