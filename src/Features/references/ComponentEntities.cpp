#include "Features/references/ComponentEntities.h"

#include "Features/references/ComponentPath.h"
#include "Features/references/References.h"
#include "archive/LayoutText.h"

void moChainComponent_c::Serialize(su_CArchive& in) {
  in.Skip(2);
  chain = in.ReadIf<moReferenceChain_c>("moReferenceChain_c");
  in.Skip(4);
}

void sgXHandle::Serialize(su_CArchive& in) {
  id = in.Peek<std::int16_t>();
  in.Pass("handle");
}

void moCompX_c::ReadComponent(su_CArchive& in) {
  entity.kind = static_cast<EntityKind>(Class().kind);
  if (const auto* component = in.ReadIf<moChainComponent_c>())
    entity.componentPath = PathOf(component->chain).names;
}

void moCompX_c::Serialize(su_CArchive& in) {
  ReadComponent(in);
  in.Pass("u32*2 contextend");
  in.Pass(Class().layout);
}

void moCompTopology_c::Serialize(su_CArchive& in) {
  ReadComponent(in);
  in.Skip(4);
  in.Read(&atomId);
  in.Pass("contextend ?u8(str)");
  constexpr std::string_view kClasses[] = {"moFaceRef_c", "moEdgeRef_c", "moVertexRef_c"};
  if (const auto* reference = in.ReadIf<moXRef_c>(kClasses[Class().kind]))
    entity.idLists = reference->idLists;
  in.Pass(Class().layout);
}

void moCompGeometry_c::Serialize(su_CArchive& in) {
  ReadComponent(in);
  in.Pass("u32*2 contextend");
  in.Read(&entity.entityId);
  in.Pass(Class().layout);
}

void moCompCoordSys_c::Serialize(su_CArchive& in) {
  entity.kind = EntityKind::CoordinateSystem;
  in.Pass("obj skip32 [>4400 u32] instance u32");
  in.Read(&entity.entityId);
  in.Pass("u32 obj [>15000 skip120]");
}

void moCompSketchEntHandle_c::Serialize(su_CArchive& in) {
  ReadComponent(in);
  in.Pass("u32*2 contextend");
  in.Read(&sketchId);
  in.Pass("u32 [<3800 u32] [>2500 [<3400 u32]]");
  if (const auto* handle = in.ReadIf<sgXHandle>()) {
    entity.sketchEntityType = handle->Class().kind;
    entity.handle = handle->id;
  }
  in.Pass("[>2500 u16*2]");
}

void moXRef_w::Serialize(su_CArchive& in) {
  const auto* wrapped = in.ReadIf<su_CObject>();
  wrapped_ = dynamic_cast<const moCompX_c*>(wrapped);
  in.Pass("u16 obj u32*2 ?u16(transform) ?u16(transform) u32*4 stamp");
  if (wrapped && wrapped->Is("moCoordSysRef_w")) in.Pass("[>4100 u32*2 ?u8=1(skip72) skip25]");
  in.Pass(Class().layout);
}
