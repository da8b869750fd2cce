// What a document refers to.

#include "objects/documents/ModelDoc.h"

namespace {

constexpr Holds kRelocation{READER_RES_NOT_IN_VERSION, {3400}};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetExternalReferences(std::int32_t* count, std::uint32_t** ids,
                                                       std::uint8_t** flags, WideChar*** paths) {
  return Guarded([&] {
    const READER_RES result = FindModelHeader(*root_, ConfigId()).Result(READER_RES_FAILED);
    if (result != READER_RES_OK) return result;
    std::vector<std::uint32_t> stamps;
    std::vector<std::uint8_t> isVirtual;
    std::vector<std::u16string> found;
    const auto& stored = OfConfig<CHeader>().Record().references;
    for (ExternalObject& reference : LocateReferences(stored, kType, SearchFrom(*root_))) {
      stamps.push_back(reference.created);
      isVirtual.push_back(reference.isVirtual);
      found.push_back(std::move(reference.path));
    }
    return HandOutEach(count, found.size(), ids, stamps, flags, isVirtual, paths, found);
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::HasRelocatedReferences(std::uint8_t* relocated) {
  return Guarded(kRelocation, [&] { return HandOut(relocated, !relocated_.empty()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::SetRelocatedReferencesAccepted(std::uint32_t accepted) {
  return Guarded(kRelocation, [&] {
    relocationAccepted_ = accepted == 1;
    return READER_RES_OK;
  });
}
