#include <gmock/gmock.h>

#include <set>

#include "kit/real/RealModels.h"
#include "kit/real/Tally.h"
#include "objects/topology/Adjacency.h"
#include "objects/topology/Body.h"
#include "objects/topology/Matching.h"
#include "streams/Keywords.h"

namespace {

void ForEachBody(const std::function<void(CBody&, CSolidWorksDoc&)>& check) {
  ForEachModel(kRealParts, [&](IModelDoc& model, CSolidWorksDoc& root) {
    IBody* body = nullptr;
    for (int i = 0; static_cast<IPartDoc&>(model).GetBody(i, &body) == READER_RES_OK; ++i) {
      check(static_cast<CBody&>(*body), root);
    }
  });
}

std::vector<IdList> Copy(const IdListRefs& lists) {
  std::vector<IdList> copies;
  for (const IdList* ids : lists) copies.push_back(*ids);
  return copies;
}

// A shell is made of faces that hang together through edges.
int CountShells(CBody& body) {
  std::set<CFace*> seen;
  int shells = 0;
  for (const auto& first : body.Faces().all) {
    if (!seen.insert(first.get()).second) continue;
    ++shells;
    for (std::vector<CFace*> open{first.get()}; !open.empty();) {
      const std::vector<CEdge*> edges = body.Edges().Find(open.back()->Edges());
      open.pop_back();
      for (CEdge* edge : edges) {
        for (CFace* face : body.Faces().Find(edge->Faces())) {
          if (seen.insert(face).second) open.push_back(face);
        }
      }
    }
  }
  return shells;
}

TEST(RealTopology, SolidsKeepEulersRelation) {
  ForEachBody([](CBody& body, CSolidWorksDoc& root) {
    if (!body.IsSolid() || root.Version() < 3400) return;
    std::uint32_t faces = 0, edges = 0, vertices = 0;
    body.GetFaceCount(&faces);
    body.GetEdgeCount(&edges);
    body.GetVertexCount(&vertices);
    ASSERT_GT(faces, 0u);
    int loops = 0, rings = 0;
    for (const auto& face : body.Faces().all) loops += Kernel::FaceLoops(face->Tag()).size();
    for (const auto& edge : body.Edges().all) {
      IVertex* start = nullptr;
      edge->GetStartVertex(&start);
      rings += !start;
      EXPECT_EQ(body.Faces().Find(edge->Faces()).size(), 2u);
    }
    const int characteristic = static_cast<int>(vertices + rings - edges + 2 * faces) - loops;
    EXPECT_EQ(characteristic % 2, 0);
    EXPECT_LE(characteristic, 2 * CountShells(body));
  });
}

TEST(RealTopology, FacesAreNamedAfterFeaturesOfThePart) {
  Tally named("faces that are named after a feature", 0.995);
  ForEachBody([&](CBody& body, CSolidWorksDoc& root) {
    const Keywords& keywords = root.Get<Keywords>();
    if (!keywords || root.Version() <= 3400) return;
    for (const auto& face : body.Faces().all) {
      named.Count(!face->IdGroups().empty() && keywords.Find(FeatureOf(face->IdGroups().front())));
    }
  });
}

TEST(RealTopology, FacesAreFoundByTheirIds) {
  ForEachBody([](CBody& body, CSolidWorksDoc&) {
    for (const auto& face : body.Faces().all) {
      for (const IdList& ids : face->IdGroups()) {
        CFace* found = FindFace(body, {ids});
        ASSERT_TRUE(found);
        EXPECT_THAT(found->IdGroups(), testing::Contains(ids));
      }
      if (face->IdGroups().empty()) continue;
      const std::vector<IdList> around = Copy(face->Adjacency());
      CFace* found = FindFace(body, around);
      ASSERT_TRUE(found);
      EXPECT_EQ(Copy(found->Adjacency()), around);
    }
  });
}

// Two faces can meet twice, and three as well.
TEST(RealTopology, EdgesAndVerticesAreFoundByWhatLiesAround) {
  Tally edges("edges that are found", 0.98), vertices("vertices that are found", 0.96);
  ForEachBody([&](CBody& body, CSolidWorksDoc&) {
    if (body.type == BodyType::Curve) return;
    constexpr std::size_t kSample = 5;
    for (const auto& edge : body.Edges().all) {
      if (edge->Index() % kSample == 0) edges.Count(FindEdge(body, Copy(edge->Adjacency())) == edge.get());
    }
    for (const auto& vertex : body.Vertices().all) {
      if (vertex->Index() % kSample != 0) continue;
      vertices.Count(FindVertex(body, Copy(WalkAround(*vertex))) == vertex.get());
    }
  });
}

}  // namespace
