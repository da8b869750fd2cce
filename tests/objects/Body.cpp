#include "objects/topology/Body.h"

#include <gmock/gmock.h>

#include "kit/TestKernel.h"
#include "kit/TestOwner.h"
#include "kit/ask/Answer.h"

using testing::ElementsAre;

TEST(Body, LeadsFromEachEntityToItsNeighbours) {
  TestKernel kernel;
  TestOwner owner(9000);
  CBody body(owner.lock, owner, kernel.Add(Cube(7)));
  IFace* face = nullptr;
  IEdge* edge = nullptr;
  IVertex* vertex = nullptr;
  std::uint32_t count = 0;
  ASSERT_EQ(body.GetFace(0, &face), READER_RES_OK);
  ASSERT_EQ(face->GetEdge(0, &edge), READER_RES_OK);
  ASSERT_EQ(edge->GetStartVertex(&vertex), READER_RES_OK);
  EXPECT_EQ(edge->GetFaceCount(&count), READER_RES_OK);
  EXPECT_EQ(count, 2u);
  EXPECT_EQ(vertex->GetFaceCount(&count), READER_RES_OK);
  EXPECT_EQ(count, 3u);
  // The way back leads to the same objects.
  IFace* back = nullptr;
  bool isFound = false;
  for (int i = 0; edge->GetFace(i, &back) == READER_RES_OK; ++i) isFound |= back == face;
  EXPECT_TRUE(isFound);
  for (const int outside : {-1, 6}) EXPECT_EQ(body.GetFace(outside, &back), READER_RES_BAD_INDEX);
  EXPECT_EQ(kernel.Outstanding(), 0u);
}

TEST(Body, HandsOutTheCompleteIdListsOfItsFaces) {
  TestKernel kernel;
  TestOwner owner(9000);
  KernelBody cube = Cube(7);
  const std::string name = kFaceId;
  cube.faces[0].attributes = {{name, {{1, 2, 3}, {5, 9, 3, 0}, {5, 8, 3, 0}}, {}},
                              {name, {{5, 4, 3, 0, 6}}, {}}};
  cube.faces[1].attributes = {{name, {{1, 2, 3, 4}}, {}}};
  CBody body(owner.lock, owner, kernel.Add(cube));
  IFace* face = nullptr;
  std::int32_t count = 0;
  PersistentIdGroup* groups = nullptr;
  body.GetFace(0, &face);
  ASSERT_EQ(face->GetPersistentIds(&count, &groups), READER_RES_OK);
  ASSERT_EQ(count, 2);
  EXPECT_THAT(Take(groups[0].count, groups[0].values), ElementsAre(5, 4, 3, 0, 6));
  EXPECT_THAT(Take(groups[1].count, groups[1].values), ElementsAre(5, 9, 3, 0));
  FreeHostBlock(groups);
  body.GetFace(1, &face);
  EXPECT_EQ(face->GetPersistentIds(&count, &groups), READER_RES_FAILED);
  EXPECT_EQ(count, 0);
}

// The leak checker sees whether copies stay behind.
TEST(Body, CopiesNothingThatTheHostHasNoPlaceFor) {
  TestKernel kernel;
  TestOwner owner(9000);
  KernelBody cube = Cube(7);
  cube.faces[0].attributes = {{kFaceId, {{5, 9, 3, 0}}, {}}};
  cube.transmitData = {{1, 2, 3}};
  CBody body(owner.lock, owner, kernel.Add(cube));
  std::int32_t count = 0;
  std::uint32_t* sizes = nullptr;
  std::uint8_t** buffers = nullptr;
  PersistentIdGroup* groups = nullptr;
  EXPECT_EQ(body.GetTransmitChunks(&count, &sizes, nullptr), READER_RES_FAILED);
  EXPECT_EQ(body.GetTransmitChunks(&count, nullptr, &buffers), READER_RES_FAILED);
  EXPECT_EQ(body.Faces().all[0]->GetPersistentIds(&count, nullptr), READER_RES_FAILED);
  EXPECT_EQ(body.Faces().all[0]->GetPersistentIds(nullptr, &groups), READER_RES_FAILED);
}

// A face that was split tells so by its own kind, or by that of an earlier feature with a stamp of the
// document.
TEST(Edge, KnowsWhetherItDividesOneSurface) {
  struct {
    std::vector<std::int32_t> edge, first, second;
    int surfaces[2];
    bool share;
  } const cases[] = {
      {{19, 1, 1, 0}, {1, 7, 1, 0}, {1, 7, 1, 0}, {0, 0}, true},
      {{1, 1, 1, 0}, {95, 7, 1, 0}, {1, 7, 1, 0, 95, 2, 777}, {4, 4}, true},
      {{1, 1, 1, 0}, {95, 7, 1, 0}, {95, 7, 1, 0}, {0, 0}, false},
      {{1, 1, 1, 0}, {95, 7, 1, 0}, {1, 7, 1, 0, 95, 2, 778}, {4, 4}, false},
  };
  for (const auto& [edgeIds, first, second, surfaces, share] : cases) {
    TestKernel kernel;
    TestOwner owner(9000);
    KernelBody cube = Cube(7);
    for (KernelBody::Face& face : cube.faces) face.attributes.clear();
    cube.edges[0].attributes = {{kEdgeId, {edgeIds}, {}}};
    int next = 0;
    for (KernelBody::Face& face : cube.faces) {
      for (const int edge : face.loops[0].edges) {
        if (std::abs(edge) != 1) continue;
        face.surface = surfaces[next];
        face.attributes = {{kFaceId, {next == 0 ? first : second}, {}}};
        ++next;
      }
    }
    CBody body(owner.lock, owner, kernel.Add(cube));
    std::uint8_t result = 9;
    EXPECT_EQ(body.Edges().all[0]->FacesShareSurface(&result), READER_RES_OK);
    EXPECT_EQ(result, share) << edgeIds[0] << ' ' << second.back();
    // It fails, and is not missing: its group of entries would stay off for all tests that follow.
    PsFunctionTable table = TestKernel::Table();
    table.PsAskFaceSurface = [](PsTag, PsTag*, std::uint8_t*) -> PsStatus { return 1; };
    Kernel::Register(table);
    EXPECT_EQ(body.Edges().all[0]->FacesShareSurface(&result), READER_RES_OK);
    EXPECT_EQ(result, edgeIds[0] == 19);
  }
}

TEST(Body, AnswersForItsAtomsFromTheVersionThatHasThem) {
  struct {
    std::int32_t version, type;
    READER_RES attribute, atom, atoms, name;
    std::vector<std::uint32_t> ids;
  } const cases[] = {
      {1950,
       kPsSolid,
       READER_RES_OK,
       READER_RES_NOT_IN_VERSION,
       READER_RES_NOT_IN_VERSION,
       READER_RES_NOT_IN_VERSION,
       {}},
      {2500, kPsSolid, READER_RES_OK, READER_RES_OK, READER_RES_NOT_IN_VERSION, READER_RES_OK, {}},
      {4700, kPsSheet, READER_RES_OK, READER_RES_OK, READER_RES_OK, READER_RES_OK, {7, 3}},
      {4700, kPsWire, READER_RES_NOT_AVAILABLE, READER_RES_OK, READER_RES_OK, READER_RES_OK, {7}},
  };
  for (const auto& [version, type, attribute, atom, atoms, name, ids] : cases) {
    TestKernel kernel;
    TestOwner owner(version);
    KernelBody cube = Cube(7);
    cube.type = type;
    CBody body(owner.lock, owner, kernel.Add(cube));
    body.name = u"Boss";
    body.hasName = true;
    std::uint32_t id = 0;
    EXPECT_EQ(body.GetAttributeAtomId(&id), attribute) << version;
    EXPECT_EQ(body.GetAtomId(&id), atom) << version;
    std::int32_t count = 0;
    std::uint32_t* list = nullptr;
    EXPECT_EQ(body.GetAtomIds(&count, &list), atoms) << version;
    EXPECT_EQ(Take(count, list), ids) << version;
    WideChar* text = nullptr;
    EXPECT_EQ(body.GetName(&text), name) << version;
    FreeHostBlock(text);
  }
}

TEST(Body, FailsForItsNameOnlyWhereItHasNone) {
  struct {
    std::u16string name;
    bool isKnown;
    READER_RES result;
  } const cases[] = {{u"NONAME", true, READER_RES_OK},
                     {u"NONAME", false, READER_RES_FAILED},
                     {u"NOTFOUND", false, READER_RES_OK},
                     {u"", false, READER_RES_FAILED}};
  TestKernel kernel;
  TestOwner owner(2200);
  CBody body(owner.lock, owner, kernel.Add(Cube(7)));
  for (const auto& [name, isKnown, result] : cases) {
    body.name = name;
    body.hasName = isKnown;
    WideChar* text = nullptr;
    EXPECT_EQ(body.GetName(&text), result);
    EXPECT_EQ(text ? Take(text) : u"", name);
  }
}

TEST(Body, TakesTheIdOfACurveFromTheLastFeatureThatShapedIt) {
  TestKernel kernel;
  TestOwner owner(9000);
  KernelBody curve;
  curve.type = kPsWire;
  for (const int kind : {1, 65, 36, 72})
    curve.edges.push_back({0, 0, {{kEdgeId, {{kind, kind + 1, 5, 0}}, {}}}});
  CBody body(owner.lock, owner, kernel.Add(curve));
  std::uint32_t id = 0;
  EXPECT_EQ(body.GetAtomId(&id), READER_RES_OK);
  EXPECT_EQ(id, 66u);
}

TEST(Body, HandsOutWhatTheKernelTransmits) {
  TestKernel kernel;
  TestOwner owner(9000);
  KernelBody cube = Cube(7);
  cube.transmitData = {{1, 2, 3}, {4}};
  CBody body(owner.lock, owner, kernel.Add(cube));
  std::int32_t count = 0;
  std::uint32_t* sizes = nullptr;
  std::uint8_t** buffers = nullptr;
  std::uint32_t companionSize = 9;
  std::uint8_t* companion = nullptr;
  ASSERT_EQ(body.GetTransmitData(&count, &sizes, &buffers, &companionSize, &companion), READER_RES_OK);
  ASSERT_EQ(count, 2);
  EXPECT_EQ(Buffer(buffers[0], buffers[0] + sizes[0]), Buffer({1, 2, 3}));
  EXPECT_EQ(Buffer(buffers[1], buffers[1] + sizes[1]), Buffer({4}));
  EXPECT_EQ(companionSize, 0u);
  for (int i = 0; i < count; ++i) FreeHostBlock(buffers[i]);
  FreeHostBlock(buffers);
  FreeHostBlock(sizes);

  body.SetHasCompanion();  // then the kernel writes two files, of which the test kernel fills one
  ASSERT_EQ(body.GetTransmitData(&count, &sizes, &buffers, &companionSize, &companion), READER_RES_OK);
  ASSERT_EQ(count, 1);
  EXPECT_EQ(Buffer(buffers[0], buffers[0] + sizes[0]), Buffer({1, 2, 3, 4}));
  FreeHostBlock(buffers[0]);
  FreeHostBlock(buffers);
  FreeHostBlock(sizes);
  EXPECT_EQ(kernel.Outstanding(), 0u);
}
