#include "schema/Wrappers.h"

#include <algorithm>

#include "Features/references/ComponentEntities.h"
#include "Features/references/ComponentPath.h"
#include "archive/ObjectIndex.h"
#include "platform/Lookup.h"

namespace {

constexpr std::string_view kToldEntities[] = {
    "moCompFace_c",    "moCompEdge_c",     "moCompVertex_c",   "moCompRefPlane_c",       "moCompRefAxis_c",
    "moCompProfile_c", "moCompCoordSys_c", "moCompRefPoint_c", "moCompSketchEntHandle_c"};

ComponentPath ReadComponentPath(su_CArchive& in) {
  const su_CObject* component = in.ReadObject();
  if (component && !component->Class().name.ends_with("Component_c")) in.Refuse("no component");
  if (const auto* chained = dynamic_cast<const moChainComponent_c*>(component)) return PathOf(chained->chain);
  const auto* inContext = dynamic_cast<const moContextChainComponent_c*>(component);
  return PathOf(inContext ? inContext->chain : nullptr);
}

}  // namespace

WrappedEntity ReadWrappedEntity(su_CArchive& in, const ObjectIndex& index) {
  const std::int64_t start = in.Position();
  const StoredTag tag = ReadStoredTag(in);
  if (!tag) return {};
  const std::string_view className = index.ClassOf(tag);
  if (className.empty()) in.Refuse("an entity of no class");
  ComponentPath path = ReadComponentPath(in);

  EntityReferenceRecord entity;
  if (className == "moCompHolder_c") entity.kind = EntityKind::Component;
  if (IsAmong(className, kToldEntities)) {
    in.Seek(start);
    const auto* record = in.ReadObject<moCompX_c>();
    if (record) entity = record->entity;
    if (const auto* inSketch = dynamic_cast<const moCompSketchEntHandle_c*>(record))
      entity.entityId = inSketch->sketchId;
    std::erase(entity.idLists, IdList());  // null objects stand among the identities
  }
  entity.componentPath = std::move(path.names);
  return {std::move(entity), IdList(path.ids.begin(), path.ids.end())};
}
