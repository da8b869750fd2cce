/*
 * Looks up one item of a selection set and converts it to an entity reference with the help of the
 * body finder.
 */
#include "objects/annotations/SelectionSets.h"

#include "objects/topology/Matching.h"

READER_RES CSelectionSet::GetItem(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) {
  return Guarded([&] {
    // The caller's structure is prepared first; if that fails, neither the index nor kind is
    // touched.
    if (const READER_RES result = PrepareEntityReference(entity)) return result;
    return At(block_.items, index, [&](const EntityReferenceRecord& item) {
      const READER_RES result = HandOut(kind, item.kind);
      return result == READER_RES_OK ? ConvertEntityReference(item, bodies_, entity) : result;
    });
  });
}
