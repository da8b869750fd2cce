#include <gmock/gmock.h>

#include "api/Components.h"
#include "api/ReferenceGeometry.h"
#include "kit/ask/Answer.h"
#include "kit/real/RealModels.h"
#include "kit/writers/Packing.h"
#include "kit/writers/features/ReferenceWriter.h"
#include "objects/topology/Body.h"

namespace {

constexpr std::uint32_t kNone = -1;

struct KeptCase {
  Buffer reference;
  READER_RES result;
  EntityKind kind;
  std::uint32_t entityId = kNone, secondId = kNone;
  std::int32_t raw = 1;
  std::vector<std::uint32_t> components = {};
};

void Check(IModelDoc& model, std::vector<KeptCase> cases) {
  for (KeptCase& it : cases) {
    SCOPED_TRACE(&it - cases.data());
    ResolvedEntityReference out;
    EXPECT_EQ(model.ResolveEntityReference(it.reference.size(), it.reference.data(), &out, it.raw),
              it.result);
    EXPECT_EQ(out.kind, static_cast<std::uint32_t>(it.kind));
    EXPECT_EQ(out.entityId, it.entityId);
    EXPECT_EQ(out.secondId, it.secondId);
    EXPECT_EQ(std::vector(out.components.values, out.components.values + out.components.count),
              it.components);
    FreeHostBlock(out.components.values);
  }
}

Buffer Topology(std::string_view className, const IdListRefs& lists) {
  std::vector<IdList> idLists;
  for (const IdList* ids : lists) idLists.push_back(*ids);
  ArchiveWriter out = KeptReferenceTo(3);
  return WriteTopology(out, className, idLists).Data();
}

TEST(KeptReferences, LeadToFacesEdgesAndVertices) {
  RealHost host;
  IModelDoc* model = host.Open(u"Stop_Spacer.SLDPRT");
  if (!model) GTEST_SKIP();
  IBody* first = nullptr;
  ASSERT_EQ(static_cast<IPartDoc*>(model)->GetBody(0, &first), READER_RES_OK);
  CBody& body = static_cast<CBody&>(*first);
  const std::uint32_t atom = body.atomId.value();
  CFace& face = *body.Faces().all.back();
  CEdge& edge = *body.Edges().all.back();
  const IdList lost{74, 1, 1, 0, 1};
  const Buffer ofFace = Topology("moFaceRef_c", face.Adjacency());
  const std::uint32_t faceId = Kernel::Identifier(face.Tag());
  using enum EntityKind;
  Check(*model, {
                    {ofFace, READER_RES_OK, Face, faceId, atom},
                    {ofFace, READER_RES_REF_AMBIGUOUS, Face, faceId, atom, 0},
                    {PackInChunks(ofFace), READER_RES_OK, Face, faceId, atom, 0},
                    {PackInChunks(ofFace), READER_RES_REF_AMBIGUOUS, Face, faceId, atom},
                    {Topology("moEdgeRef_c", edge.Adjacency()), READER_RES_OK, Edge,
                     Kernel::Identifier(edge.Tag()), atom},
                    {Topology("moVertexRef_c", {&lost}), READER_RES_REF_NOT_RESOLVED, Vertex},
                    {Topology("moLoopRef_c", {&lost}), READER_RES_NOT_IN_VERSION, None},
                    {KeptReferenceTo(3).Null().Data(), READER_RES_THIRD_PARTY_PATH, None},
                    {KeptReferenceTo(4).U32(2, atom, 1).Data(), READER_RES_OK, Body, atom},
                    {KeptReferenceTo(4).U32(2, 1, atom).Data(), READER_RES_REF_NOT_RESOLVED, Body},
                    {KeptReferenceTo(4).U32(0x7FFFFFFF).Data(), READER_RES_REF_NOT_RESOLVED, Body},
                    {KeptReferenceTo(5).Data(), READER_RES_REF_NO_GEOMETRY, None},
                    {Buffer(20), READER_RES_THIRD_PARTY_PATH, None},
                });
}

TEST(KeptReferences, LeadToFeatures) {
  RealHost host;
  IModelDoc* model = host.Open(u"BatteryBoard.SLDPRT");
  if (!model) GTEST_SKIP();
  OriginInfo origin{};
  RefPlaneInfo plane{};
  RefAxisInfo axis{};
  model->GetOrigin(&origin);
  model->GetRefPlaneInfo(2, &plane);
  model->GetRefAxisInfo(0, &axis);
  for (WideChar* name : {origin.name, plane.name, axis.name}) FreeHostBlock(name);
  constexpr std::uint32_t kHelix = 157;
  const auto feature = [](std::uint32_t id) { return KeptReferenceTo(1).U32(id).Data(); };
  const auto point = [](std::uint32_t sketch, int handle) {
    return KeptReferenceTo(6).U32(sketch).Object("sgPointHandle").U16(handle).Zeros(8).Data();
  };
  using enum EntityKind;
  Check(*model, {
                    {feature(origin.id), READER_RES_OK, Origin, origin.id},
                    {feature(plane.id), READER_RES_OK, Plane, plane.id},
                    {feature(axis.id), READER_RES_OK, Axis, axis.id},
                    {feature(kHelix), READER_RES_OK, Curve, kHelix},
                    {feature(99999), READER_RES_REF_NOT_RESOLVED, None, 99999},
                    {point(origin.id, 0), READER_RES_OK, SketchPoint, 0, origin.id},
                    {point(plane.id, 0), READER_RES_REF_NOT_RESOLVED, None, kNone, plane.id},
                    {point(origin.id, -1), READER_RES_REF_NO_GEOMETRY, None},
                });
}

// By the ids of their names, components are found at any depth, and so are their bodies.
TEST(KeptReferences, LeadIntoTheComponentsOfAnAssembly) {
  RealHost host;
  auto* assembly = static_cast<IAssemblyDoc*>(host.Open(u"Full_Bearing_Assembly.SLDASM"));
  if (!assembly) GTEST_SKIP();
  IComponent* outer = Answer(assembly, &IAssemblyDoc::GetComponent, 0);
  auto* inner = static_cast<IPartComponent*>(Answer(outer, &IComponent::GetChild, 0));
  const std::uint32_t first = Answer(outer, &IComponent::GetNameId);
  const std::uint32_t second = Answer(inner, &IComponent::GetNameId);
  const std::uint32_t atom = Answer(Answer(inner, &IPartComponent::GetBody, 0), &IBody::GetAttributeAtomId);
  const auto along = [&](std::uint32_t target, std::uint32_t last) {
    return KeptReferenceTo(target).U32(0, 0, 2, first, last);
  };
  using enum EntityKind;
  Check(*assembly,
        {
            {along(5, second).Data(), READER_RES_OK, Component, kNone, kNone, 1, {first, second}},
            {along(4, second).U32(1, atom).Data(), READER_RES_OK, Body, atom, kNone, 1, {first, second}},
            {along(5, 99999).Data(), READER_RES_REF_NOT_RESOLVED, Component},
            {KeptReferenceTo(5).U32(0, 0, 0).Data(), READER_RES_REF_NOT_RESOLVED, Component},
        });
}

}  // namespace
