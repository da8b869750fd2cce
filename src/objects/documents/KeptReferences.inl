// Which of a model's entities a reference means that the host has kept.

#include "api/ReferenceGeometry.h"
#include "api/Sketches.h"
#include "objects/documents/ModelDoc.h"
#include "streams/KeptReference.h"

namespace {

// Frees the name that comes with it.
template <class Info>
bool HasId(READER_RES result, const Info& info, std::uint32_t id) {
  FreeHostBlock(info.name);
  return result == READER_RES_OK && info.id == id;
}

bool IsOrigin(IModelDoc& model, std::uint32_t id) {
  OriginInfo origin{};
  return HasId(model.GetOrigin(&origin), origin, id);
}

template <class Info>
bool IsListed(IModelDoc& model, READER_RES (IModelDoc::*getCount)(std::uint32_t*),
              READER_RES (IModelDoc::*getInfo)(std::int32_t, Info*), std::uint32_t id) {
  std::uint32_t count = 0;
  (model.*getCount)(&count);
  for (std::uint32_t i = 0; i < count; ++i) {
    Info info{};
    if (HasId((model.*getInfo)(i, &info), info, id)) return true;
  }
  return false;
}

// A part's curves go by their feature, an assembly's own bodies by their atom.
template <class Model>
bool IsCurve(Model& model, std::uint32_t id) {
  IBody* body = nullptr;
  for (std::int32_t i = 0; model.GetBody(i, &body) == READER_RES_OK; ++i) {
    std::uint32_t own = 0;
    const READER_RES result = body->GetAttributeAtomId(&own);
    const bool isKnown = std::is_same_v<Model, IPartDoc>
                             ? result == READER_RES_NOT_AVAILABLE && body->GetAtomId(&own) == READER_RES_OK
                             : result == READER_RES_OK;
    if (isKnown && own == id) return true;
  }
  return false;
}

bool IsSketch(IModelDoc& model, std::uint32_t id) {
  ISketch* sketch = nullptr;
  for (std::int32_t i = 0; model.GetSketch(i, &sketch) == READER_RES_OK; ++i) {
    if (std::uint32_t own = 0; sketch->GetFeatureId(&own) == READER_RES_OK && own == id) return true;
  }
  return false;
}

template <class Model>
EntityKind KindOfFeature(Model& model, std::uint32_t id) {
  using enum EntityKind;
  if (IsOrigin(model, id)) return Origin;
  if (IsListed(model, &IModelDoc::GetRefPlaneCount, &IModelDoc::GetRefPlaneInfo, id)) return Plane;
  if (IsListed(model, &IModelDoc::GetRefAxisCount, &IModelDoc::GetRefAxisInfo, id)) return Axis;
  if (IsListed(model, &IModelDoc::GetCoordSystemCount, &IModelDoc::GetCoordSystemInfo, id))
    return CoordinateSystem;
  if (IsListed(model, &IModelDoc::GetRefPointCount, &IModelDoc::GetRefPointInfo, id)) return Point;
  if constexpr (!std::is_same_v<Model, IDrawingDoc>) {
    if (IsCurve(model, id)) return Curve;
  }
  return IsSketch(model, id) ? Sketch : None;
}

template <class Interface>
READER_RES Resolve(KeptReference& kept, CModelDoc<Interface>& model, ResolvedEntityReference& out) {
  EntityReferenceRecord& entity = kept.entity;
  if (kept.target == KeptReference::Feature) {
    out.entityId = entity.entityId;
    entity.kind = KindOfFeature<Interface>(model, out.entityId);
    HandOut(&out.kind, entity.kind);
    return entity.kind == EntityKind::None ? READER_RES_REF_NOT_RESOLVED : READER_RES_OK;
  }
  if (kept.target == KeptReference::SketchPoint) {  // only the origin's one point is known
    out.secondId = entity.entityId;
    if (!IsOrigin(model, out.secondId)) return READER_RES_REF_NOT_RESOLVED;
    out.entityId = 0;
    return HandOut(&out.kind, EntityKind::SketchPoint);
  }
  HandOut(&out.kind, entity.kind);
  if (model.IsAssembly()) {
    const std::optional<std::u16string> path = model.BuildComponentPath(kept.components);
    if (!path) return READER_RES_REF_NOT_RESOLVED;
    entity.componentPath = *path;
    HandOut(&out.components.count, &out.components.values,
            std::vector<std::uint32_t>(kept.components.begin(), kept.components.end()));
  }
  return kept.target == KeptReference::Component ? READER_RES_OK
                                                 : ResolveEntityReferenceIds(entity, model, out);
}

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::ResolveEntityReference(std::uint32_t length, std::uint8_t* reference,
                                                        ResolvedEntityReference* out, std::int32_t raw) {
  return Guarded(kGeometry, [&] {
    if (!out || (!reference && length != 0)) return READER_RES_FAILED;
    *out = {static_cast<std::uint32_t>(EntityKind::None), {}, ~0u, ~0u};
    KeptReference kept;
    READER_RES result = ReadKeptReference({reference, length}, IsAssembly(), kept);
    if (result == READER_RES_OK) result = Resolve(kept, *this, *out);
    return result == READER_RES_OK && raw == kept.isPacked ? READER_RES_REF_AMBIGUOUS : result;
  });
}
