#include "objects/topology/Matching.h"

#include <gmock/gmock.h>

#include "kit/TestKernel.h"
#include "kit/TestOwner.h"
#include "kit/ask/Answer.h"
#include "objects/topology/Adjacency.h"

using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

// Faces 1 and 2 are the bottom and the top, 3 to 6 the sides. The ids of edges go on from 101.
IdList Ids(int number, int feature = 7) { return {1, feature, number, 0}; }

KernelBody CubeWithEdgeIds(std::initializer_list<int> edges) {
  KernelBody cube = Cube(7);
  for (KernelBody::Edge& edge : cube.edges) edge.attributes.clear();
  for (const int edge : edges) cube.edges[edge - 1].attributes = {{kEdgeId, {Ids(100 + edge)}, {}}};
  return cube;
}

std::vector<int> Numbers(const IdListRefs& lists) {
  std::vector<int> numbers;
  for (const IdList* ids : lists) numbers.push_back((*ids)[2]);
  return numbers;
}

class Bodies : public testing::Test, public BodyFinder {
 protected:
  CBody& Add(const KernelBody& body) {
    return *bodies.emplace_back(std::make_unique<CBody>(owner.lock, owner, kernel.Add(body)));
  }
  bool IsAssembly() const override { return isAssembly; }
  std::vector<CBody*> BodiesAt(const std::u16string&) override {
    std::vector<CBody*> all;
    for (const auto& body : bodies) all.push_back(body.get());
    return all;
  }

  TestKernel kernel;
  TestOwner owner{9000};
  std::vector<std::unique_ptr<CBody>> bodies;
  bool isAssembly = false;
};

TEST_F(Bodies, TellWhatLiesAroundAFace) {
  KernelBody cube = CubeWithEdgeIds({6});
  EXPECT_THAT(Numbers(Add(cube).Faces().all[1]->Adjacency()), ElementsAre(2, 3, 106, 5, 6));
  // Where a face has several lists, the last one of the earliest feature counts. The edges of holes count
  // only where the border has too few.
  cube.faces[1].attributes = {
      {kFaceId, {Ids(20, 8)}, {}}, {kFaceId, {Ids(21)}, {}}, {kFaceId, {Ids(22)}, {}}};
  cube.faces[1].loops = {{{5, 6}, kPsInnerLoops[0]}, {{7, 8}}};
  EXPECT_THAT(Numbers(Add(cube).Faces().all[1]->Adjacency()), ElementsAre(22, 5, 6));
  cube.faces[1].loops = {{{5, 6, 7}, kPsInnerLoops[1]}, {{8}}};
  EXPECT_THAT(Numbers(Add(cube).Faces().all[1]->Adjacency()), ElementsAre(22, 6, 3, 106, 5));
}

// Edge 1 runs between the faces 3 and 1, from face 6 to face 4, behind edge 9 and before edge 10.
TEST_F(Bodies, TellWhatLiesAroundAnEdge) {
  struct {
    KernelBody cube;
    std::int32_t type;
    std::vector<int> around;
  } cases[] = {
      {CubeWithEdgeIds({}), kPsSolid, {3, 1, 6, 4}},
      {CubeWithEdgeIds({9}), kPsSolid, {3, 1, 109, 4}},
      {CubeWithEdgeIds({1}), kPsSolid, {3, 1, 6, 4, 101}},
      {CubeWithEdgeIds({1}), kPsSheet, {3, 1, 6, 101}},
      {CubeWithEdgeIds({1, 9, 10}), kPsSolid, {3, 1, 109, 110, 101}},
      {CubeWithEdgeIds({1}), kPsWire, {}},
  };
  for (auto& [cube, type, around] : cases) {
    cube.type = type;
    EXPECT_THAT(Numbers(Add(cube).Edges().all[0]->Adjacency()), ElementsAreArray(around));
  }
  // Faces that one feature made both go by its lists.
  KernelBody cube = CubeWithEdgeIds({});
  cube.faces[0].attributes.push_back({kFaceId, {Ids(10, 9)}, {}});
  cube.faces[2].attributes = {{kFaceId, {Ids(30, 9)}, {}}, {kFaceId, {Ids(3, 2)}, {}}};
  EXPECT_THAT(Numbers(Add(cube).Edges().all[0]->Adjacency()), ElementsAre(30, 10, 6, 4));

  const KernelBody disc{kPsSheet, 0, {{0, 0, {}}}, {{{{{1}}}, 0, {{kFaceId, {Ids(1)}, {}}}}}, {}, {}};
  EXPECT_THAT(Numbers(Add(disc).Edges().all[0]->Adjacency()), ElementsAre(1, 1, 1, 1));
}

TEST_F(Bodies, TellWhatLiesAroundAVertex) {
  KernelBody cube = CubeWithEdgeIds({4, 9});
  EXPECT_THAT(Numbers(WalkAround(*Add(cube).Vertices().all[0])), ElementsAre(104, 109, 3, 6, 1));
  cube.faces.pop_back();  // then the walk stops at edge 4
  EXPECT_THAT(Numbers(WalkAround(*Add(cube).Vertices().all[0])), ElementsAre(1, 3));
}

TEST_F(Bodies, AnswerTheSameEachTimeThatAWalkFails) {
  KernelBody cube = CubeWithEdgeIds({});
  cube.faces[0] = {{{{-1}}}, 0, {}};
  cube.faces[2].attributes.clear();
  CEdge& edge = *Add(cube).Edges().all[0];
  cube.type = kPsWire;
  CBody& curve = Add(cube);
  std::int32_t count = 0;
  PersistentIdGroup* groups = nullptr;
  for (int i = 0; i < 2; ++i) EXPECT_EQ(edge.GetAdjacencyIds(&count, &groups), READER_RES_FAILED);
  EXPECT_EQ(curve.Edges().all[0]->GetAdjacencyIds(&count, &groups), READER_RES_NOT_AVAILABLE);
  EXPECT_EQ(curve.Vertices().all[0]->GetAdjacencyIds(&count, &groups), READER_RES_NOT_AVAILABLE);
}

TEST_F(Bodies, FindTheEntityThatFitsBest) {
  KernelBody cube = CubeWithEdgeIds({});
  cube.faces[4].attributes = cube.faces[3].attributes = cube.faces[2].attributes;  // 3, 4 and 5 are alike
  CBody& body = Add(cube);
  const auto index = [](const auto* entity) { return entity ? static_cast<int>(entity->Index()) : -1; };
  EXPECT_EQ(index(FindFace(body, {})), -1);
  EXPECT_EQ(index(FindFace(body, {Ids(9), Ids(1)})), -1);
  EXPECT_EQ(index(FindFace(body, {Ids(6), Ids(9)})), 5);
  EXPECT_EQ(index(FindFace(body, {Ids(3), Ids(1), {}, Ids(6)})), 2);
  // The first of them has all these around it too.
  EXPECT_EQ(index(FindFace(body, {Ids(3), Ids(1), Ids(3), Ids(2), Ids(3)})), 3);

  EXPECT_EQ(index(FindEdge(body, {Ids(2), Ids(6)})), 7);
  EXPECT_EQ(index(FindEdge(body, {Ids(1), Ids(2)})), -1);
  EXPECT_EQ(index(FindEdge(body, {Ids(3), Ids(2), Ids(9), Ids(6)})), 4);
  EXPECT_EQ(index(FindVertex(body, {Ids(6), Ids(3), Ids(2)})), 4);
  EXPECT_EQ(index(FindVertex(body, {Ids(6), Ids(2)})), -1);

  const KernelBody line{kPsWire, 3,  {{1, 2, {{kEdgeId, {Ids(1)}, {}}}}, {2, 3, {{kEdgeId, {Ids(2)}, {}}}}},
                        {},      {}, {}};
  EXPECT_EQ(index(FindVertex(Add(line), {Ids(1), Ids(2)})), 1);
}

TEST_F(Bodies, AreNamedToTheHostByWhatEachKindHas) {
  constexpr std::uint32_t kNone = -1;
  Add(Cube(5));
  const std::uint32_t face = Kernel::Identifier(Add(Cube(7)).Faces().all[1]->Tag());
  using enum EntityKind;
  struct {
    EntityKind kind;
    bool inAssembly;
    READER_RES result;
    std::array<std::uint32_t, 4> values;
    bool hasPath;
  } const cases[] = {
      {Face, true, READER_RES_OK, {7, face, kNone, kNone}, true},
      {Edge, true, READER_RES_FAILED, {kNone, kNone, kNone, kNone}, false},
      {Plane, false, READER_RES_OK, {kNone, 40, kNone, kNone}, false},
      {SketchEntity, true, READER_RES_OK, {kNone, 40, 12, 2}, true},
      {SolidBody, false, READER_RES_OK, {5, kNone, kNone, kNone}, false},
      {SurfaceBody, true, READER_RES_OK, {3, kNone, kNone, kNone}, true},
      {Component, true, READER_RES_OK, {kNone, kNone, kNone, kNone}, true},
      {BodyFeature, true, READER_RES_NOT_IN_VERSION, {kNone, kNone, kNone, kNone}, false},
  };
  for (const auto& [kind, inAssembly, result, values, hasPath] : cases) {
    isAssembly = inAssembly;
    ApiEntityReference out;
    ASSERT_EQ(PrepareEntityReference(&out), READER_RES_OK);
    EXPECT_EQ(ConvertEntityReference({kind, 3, 40, {Ids(2)}, 2, 12, u"a-1@b-2"}, *this, &out), result);
    EXPECT_THAT(values, ElementsAre(out.bodyId, out.entityId, out.handle, out.sketchEntityType));
    EXPECT_EQ(Take(out.componentPath), hasPath ? u"a-1@b-2" : u"(none)");
  }
}

TEST(MatchIdPath, FollowsAListToItsOrigin) {
  struct {
    IdList ids, stored;
    bool matches;
  } const cases[] = {
      {{74, 5, 6, 0, 9}, {5, 6, 0, 9}, true},
      {{74, 5, 6, 0, 9}, {5, 6, 0, 8}, false},
      {{74, 5, 6}, {5, 6, 9, 9}, false},
      {{77, 5, 6}, {5, 6, 9, 9}, true},
      {{77, 5}, {5}, false},
      {{56, 5, 6, 0, 74, 2, 3, 0, 9}, {5, 6, 0, 2, 3, 0, 9}, true},
      {{53, 5, 6, 0, 4, 74, 2, 3, 0, 9}, {5, 6, 0, 2, 3, 0, 9, 4}, true},
      {{53, 5, 6, 0, 4, 74, 2, 3, 0, 9}, {5, 6, 0, 2, 3, 0, 9, 1}, false},
      {{2, 3, 6, 0, 1, 1, 1, 1, 1}, {3, 6, 0, 2, 3, 0, 1}, false},  // the origin would begin before the list
      {IdList(300, 1), IdList(150, 1), false},                      // could be tried in countless ways
  };
  for (const auto& [ids, stored, matches] : cases) {
    EXPECT_EQ(MatchIdPath(ids, stored), matches) << testing::PrintToString(stored);
  }
}

}  // namespace
