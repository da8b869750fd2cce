#include <gmock/gmock.h>

#include "kit/TestKernel.h"
#include "kit/TestModel.h"
#include "kit/ask/AskMeshes.h"
#include "kit/writers/Packing.h"
#include "kit/writers/display/MeshWriter.h"
#include "kit/writers/models/AssemblyWriter.h"
#include "kit/writers/models/PartWriter.h"
#include "kit/writers/streams/StatesWriter.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using Numbers = std::vector<float>;

Numbers X(const Numbers& points) {
  Numbers x;
  for (std::size_t i = 0; i < points.size(); i += 3) x.push_back(points[i]);
  return x;
}

// How far a transform moves; -1 without one.
template <class Ask>
float Moved(Ask ask) {
  double* transform = nullptr;
  const float x = ask(&transform) == READER_RES_OK ? static_cast<float>(transform[12]) : -1;
  DeleteMemory(transform);
  return x;
}

TEST(GraphicsBodies, StandWhereTheirGroupsPutThem) {
  const struct {
    const char* what;
    std::vector<TestGroup> groups;
    Numbers moved;
    std::vector<int> items{0, 1};
  } cases[] = {
      {"no group", {}, {-1, -1}},
      {"only the second", {{5, {}, {1, 2, 0xFFFFFFFF}}}, {-1, 5}},
      {"the inner one counts", {{5, {1}}, {6, {}, {0}}, {0, {}, {1}}}, {6, 0}},
      {"through several", {{5, {1}}, {0, {2}}, {0, {}, {0, 1}}}, {5, 5}},
      {"three places",
       {{5, {4}}, {0, {4}}, {0, {4}}, {7, {2}}, {0, {5}}, {0, {}, {0}}},
       {5, -1, 0, 7},
       {0, 1, 0, 0}},
      {"a circle", {{0, {1}, {0}}, {0, {0, 9}}, {0, {2, 2}, {1}}}, {0, 0, 0}, {0, 1, 1}},
  };
  for (const auto& [what, groups, moved, items] : cases) {
    SCOPED_TRACE(what);
    const TestPart part(WithFeatures(MeshWriter(13000).Graphics(3, {{}, {}}, groups)));
    ASSERT_EQ(Answer(part.Get(), &IPartDoc::GetFacetedBodyCount), 1u);
    IFacetedBody* body = Answer(part.Get(), &IPartDoc::GetFacetedBody, 0);
    const auto pieces = FacetedPiecesOf(part.Get());
    const auto data = DataOf(EntitiesOf(part.Get(), kMeshEntityImported).at(0));
    ASSERT_EQ(pieces.size(), moved.size());
    ASSERT_EQ(data.size(), moved.size());
    for (std::int32_t i = 0; i < std::ssize(moved); ++i) {
      EXPECT_EQ(Moved([&](double** it) { return body->GetTransform(i, it); }), moved[i]);
      EXPECT_EQ(Moved([&](double** it) { return data[i]->GetTransform(it); }), moved[i]);
      EXPECT_EQ(RedOf(pieces[i]), items[i]);
      EXPECT_EQ(RedOf(data[i]), items[i]);
    }
  }
}

TEST(GraphicsBodies, HaveNoMorePlacesThanTheirStreamHasWords) {
  const MeshWriter features =
      MeshWriter(13000).Graphics(3, {{}}, {{1, Indices(5000, 1)}, {0, {}, Indices(5000, 0)}});
  const TestPart part(WithFeatures(features));
  EXPECT_EQ(FacetedPiecesOf(part.Get()).size(), 1 + features.Data().size() / 4);
}

TEST(GraphicsBodies, NumberTheVerticesOfTheirSoundItemsInTurn) {
  MeshWriter features(13000);
  features.U32(4, 8, 2, 0, 7, 4, 8, 2, 1);  // no records
  features.Graphics(3, {{.strips = {2, 0, 3}, .vertices = 6, .normals = 6}, {.strips = {4}}, {}})
      .Graphics(4, {{}});
  const TestPart part(WithFeatures(features));
  const auto entities = EntitiesOf(part.Get(), kMeshEntityImported);
  ASSERT_EQ(entities.size(), 2u);
  EXPECT_EQ(Answer(entities[0], &IMeshEntity::GetName), u"F3");
  EXPECT_EQ(Answer(entities[1], &IMeshEntity::GetId), 4u);
  std::vector<Indices> strips;
  for (IMeshEntityShape* shape : ShapesOf(entities[0])) strips.push_back(VerticesOf(shape));
  EXPECT_EQ(strips, (std::vector<Indices>{{0, 1}, {}, {2, 3, 4}, {6, 7, 8}}));
  EXPECT_THAT(X(CornersOf(entities[0])), ElementsAre(0, 1, 2, 3, 4, 0, 1, 2));
}

DocumentWriter WithItems(int version, const std::vector<TestMesh>& items) {
  return WithFeatures(MeshWriter(version).Container({9}, {}))
      .Add(u"MeshData/Config-2-Mesh-9", MeshWriter(version).Items(items).Data());
}

TEST(MeshFeatures, GiveTheirNormalsAndColoursInBothForms) {
  const struct {
    TestMesh mesh;
    std::uint32_t kind;
    Numbers normals;
    Indices types;
    std::vector<Indices> normalIndices{{}, {}};
    std::vector<int> reds{-1, -1};
  } cases[] = {
      {{}, 0, {}, {0, 0}},
      {{.facetFlags = {2, 10}}, 2, {20, 21}, {2, 2}, {{0}, {1}}},
      {{.facetFlags = {8, 2}}, 0, {}, {0, 2}, {{}, {0}}, {128, -1}},
      {{.hasVertexNormals = true, .facetFlags = {2, 0}}, 1, {10, 11, 12, 12, 11, 13}, {1, 1}, {{4}, {}}},
      {{.hasVertexNormals = true, .isIndexList = true}, 1, {10, 11, 12, 12, 11, 13}, {0, 0}},
      {{.facetFlags = {8, 8}, .redFrom = 1}, 0, {}, {0, 0}, {{}, {}}, {128, 255}},
      {{.facetFlags = {8, 8}, .redFrom = -1}, 0, {}, {0, 0}, {{}, {}}, {255, 128}},
  };
  for (const int version : {10000, 11000, 12000, 13000, 14000, 16000}) {
    for (const auto& it : cases) {
      SCOPED_TRACE(testing::Message() << version << ", case " << &it - cases);
      const TestPart part(WithItems(version, {it.mesh, {.corner = 4}, it.mesh}));
      const auto pieces = FacetedPiecesOf(part.Get());
      const auto entities = EntitiesOf(part.Get(), kMeshEntityImported);
      ASSERT_EQ(pieces.size(), 2u);
      ASSERT_EQ(entities.size(), 2u);
      EXPECT_EQ(Answer(entities[1], &IMeshEntity::GetName), u"F8");
      EXPECT_THAT(X(VerticesOf(pieces[1])), ElementsAre(0, 1, 2, 2, 1, 3));
      EXPECT_EQ(CornersOf(entities[1]), VerticesOf(pieces[1]));
      EXPECT_EQ(Answer(pieces[1], &ITessellation::GetDataKind), it.kind);
      EXPECT_EQ(X(NormalsOf(pieces[1])), it.normals);
      EXPECT_EQ(Answer(pieces[1], &ITessellation::GetBoundingBox), 5);
      for (int i = 0; IMeshEntityShape * shape : ShapesOf(entities[1])) {
        EXPECT_EQ(Answer(shape, &IMeshEntityShape::GetShapeType), it.types[i]);
        EXPECT_EQ(NormalsOf(shape), it.normalIndices[i]);
        EXPECT_EQ(RedOf(shape), version <= 11000 && it.mesh.redFrom ? 128 : it.reds[i]);
        ++i;
      }
    }
  }
}

TEST(MeshFeatures, AreFoundByTheNamesOfTheirStreams) {
  for (const auto& [version, ids] : {std::pair(9000, Indices{}), {10000, {6, 3}}, {11000, {6}}}) {
    DocumentWriter writer = WithFeatures(MeshWriter(version).Container({9}, {}));
    for (const std::u16string name :
         {u"2-Mesh-7", u"2F4", u"2-mesh-a-7", u"2-Mesh-x", u"0-Mesh-8", u"21-Mesh-9"})
      writer.Add(u"MeshData/Config-" + name, MeshWriter(version).Items({{}}).Data());
    const TestPart part(writer);
    Indices found;
    for (IMeshEntity* it : EntitiesOf(part.Get(), kMeshEntityImported))
      found.push_back(Answer(it, &IMeshEntity::GetId));
    EXPECT_EQ(found, ids) << version;
  }
}

// The ids of the bodies have a gap.
TEST(MeshFeatures, GiveTheirFlagsToTheirBodiesUnlessNoneIsSet) {
  for (const auto& [feature, flags] :
       {std::pair(TestMeshFlags{9}, "0110"), {{9, 1}, "0101"}, {{9, 0, 0}, "1010"}}) {
    const TestPart part(WithFeatures(MeshWriter(13000).Container(feature, {{5, 1}, {8, 2, 0}}))
                            .Add(u"MeshData/Config-2-Mesh-9", MeshWriter(13000).Items({{}, {}}).Data()));
    std::string found;
    for (IMeshEntity* it : EntitiesOf(part.Get(), kMeshEntityImported))
      found += std::to_string(Answer(it, &IMeshEntity::GetFlag1)) +
               std::to_string(Answer(it, &IMeshEntity::GetFlag2));
    EXPECT_EQ(found, flags);
  }
}

TEST(Scans, ComeWithTheGroupsThatTheirFeaturesName) {
  MeshWriter scans;
  scans.BeginScans(5).PointCloud(u"cloud", 2).ScannedMesh(u"torn", 3, 4).ScannedMesh(u"skin", 4);
  scans.Group(u"lonely", 5, {0}).Group(u"nose", 6, {1, 1}).Group(u"nose", 7, {0}).Group(u"far", 8, {2});
  const TestPart part(WithFeatures(MeshWriter(9000).Macro(u"skin", {u"far", u"nose"}))
                          .Add(u"Contents/SWNGREStream", scans.Text(u"$Model End").Data()));

  const auto clouds = ItemsOf(part.Get(), &IPartDoc::GetPointCloudCount, &IPartDoc::GetPointCloud);
  ASSERT_EQ(clouds.size(), 1u);
  EXPECT_THAT(X(CountedBlockOf(clouds[0], &IPointCloud::GetPointCount, &IPointCloud::GetPoints, 3)),
              ElementsAre(7, 8, 9));
  const auto meshes = ItemsOf(part.Get(), &IPartDoc::GetMeshCount, &IPartDoc::GetMesh);
  ASSERT_EQ(meshes.size(), 1u);
  ITessellation* skin = Answer(meshes[0], &IMesh::GetTessellation);
  EXPECT_THAT(X(VerticesOf(skin)), ElementsAre(0, 1, 2, 2, 1, 3));
  EXPECT_THAT(X(NormalsOf(skin)), ElementsAre(20, 20, 20, 21, 21, 21));
  EXPECT_EQ(Answer(meshes[0], &IMesh::GetGroupCount), 2u);
  std::int32_t count = 0;
  std::uint32_t* facets = nullptr;
  ASSERT_EQ(meshes[0]->GetGroupData(0, &count, &facets), READER_RES_OK);
  EXPECT_THAT(Take(count, facets), ElementsAre(1, 1));

  const auto entities = EntitiesOf(part.Get(), kMeshEntityScan | kMeshEntityGroup);
  Indices ids, vertexCounts;
  for (IMeshEntity* it : entities) {
    ids.push_back(Answer(it, &IMeshEntity::GetId));
    vertexCounts.push_back(Answer(it, &IMeshEntity::GetVertexCount));
  }
  ASSERT_THAT(ids, ElementsAre(2, 4, 5, 6, 7, 8));
  EXPECT_THAT(vertexCounts, ElementsAre(3, 4, 0, 3, 0, 0));
  EXPECT_EQ(CornersOf(entities[1]), VerticesOf(skin));
  EXPECT_EQ(Answer(entities[1], &IMeshEntity::GetFlag1), 1);
  EXPECT_EQ(entities[1]->GetGroupId(&ids[0]), READER_RES_NOT_AVAILABLE);
  EXPECT_EQ(Answer(entities[3], &IMeshEntity::GetGroupId), 4u);
  EXPECT_THAT(X(VerticesOf(entities[3])), ElementsAre(2, 1, 3));
  EXPECT_THAT(X(NormalsOf(entities[3])), ElementsAre(21));
  EXPECT_THAT(X(CornersOf(entities[3])), ElementsAre(2, 1, 3, 2, 1, 3));
}

TEST(PartMeshes, HaveTheLooksOfTheirFeatures) {
  const TestPart part(
      WithFeatures(MeshWriter(13000).Graphics(3, {{}}))
          .Add(u"MeshData/Config-2-Mesh-5", MeshWriter(13000).Items({{}, {}}).Data())
          .Add(u"Contents/SWNGREStream", MeshWriter().BeginScans(1).ScannedMesh(u"skin", 3).Data())
          .Add(u"Contents/VisualStates", States()));
  std::vector<int> ofPieces, ofEntities;
  for (ITessellation* piece : FacetedPiecesOf(part.Get())) ofPieces.push_back(RedOf(piece));
  for (IMeshEntity* entity : EntitiesOf(part.Get(), 7)) ofEntities.push_back(RedOf(entity));
  EXPECT_THAT(ofPieces, ElementsAre(kOtherState, kOtherState, -1));
  EXPECT_THAT(ofEntities, ElementsAre(kOtherState, -1, kOtherState, -1));
  EXPECT_EQ(RedOf(Answer(Answer(part.Get(), &IPartDoc::GetMesh, 0), &IMesh::GetTessellation)), kOtherState);
}

TEST(PartMeshes, AreNoneWithoutTheirStreams) {
  const TestPart part(WithList(DisplayWriter(13000)));
  std::uint32_t count = 0;
  IMesh* mesh = nullptr;
  EXPECT_EQ(part->GetFacetedBodyCount(&count), READER_RES_FAILED);
  EXPECT_EQ(Answer(part.Get(), &IPartDoc::GetMeshCount), 0u);
  EXPECT_EQ(part->GetMesh(0, &mesh), READER_RES_FAILED);
  EXPECT_THAT(EntitiesOf(part.Get(), 15), IsEmpty());
}

TEST(PartMeshes, TellWhichOfTheirStreamsAreDamaged) {
  const std::pair<std::u16string, std::uint32_t> cases[] = {
      {u"Contents/SWNGREStream", kMeshEntityScan | kMeshEntityGroup},
      {u"Contents/Config-0-ResolvedFeatures", kMeshEntityImported},
      {u"Contents/DisplayLists", kMeshEntityBody},
  };
  for (const auto& [stream, kinds] : cases) {
    const TestPart part(WritePart({}).Add(stream + u"__ZLB", {1}));
    std::uint32_t count = 9;
    for (const std::uint32_t kind :
         {kMeshEntityScan, kMeshEntityGroup, kMeshEntityImported, kMeshEntityBody}) {
      EXPECT_EQ(part->GetMeshEntityCount(kind, &count),
                kinds & kind ? READER_RES_READ_FAILED : READER_RES_OK);
      EXPECT_EQ(count, 0u);
    }
    for (const auto getCount : {&IPartDoc::GetMeshCount, &IPartDoc::GetPointCloudCount})
      EXPECT_EQ(CodeOf(part.Get(), getCount),
                kinds & kMeshEntityScan ? READER_RES_READ_FAILED : READER_RES_OK);
  }
}

TEST(PartMeshes, ShowTheBodiesAsTheyWereDrawn) {
  TestKernel kernel;
  kernel.coming = {{Cube(9)}};
  DisplayWriter list(13000);
  list.Begin().Bodies({{7, {{}, {.colours = {1, 2, 3}}}}, {9, {{.entries = {{1, TestLook{200}}}}}}}).End();
  const TestPart part(WithList(list)
                          .Add(u"Contents/Config-0-ModelHeader", ConfigStream(13000, {}))
                          .Add(u"Contents/Config-0", ConfigStream(13000, {{9, false, 2}}))
                          .Add(u"Contents/Config-0-Partition", PartitionStream()));
  const auto entities = EntitiesOf(part.Get(), kMeshEntityBody);
  ASSERT_EQ(entities.size(), 2u);
  EXPECT_EQ(Answer(entities[0], &IMeshEntity::GetName), u"(none)");
  EXPECT_EQ(Answer(entities[1], &IMeshEntity::GetName), u"F2");
  EXPECT_THAT(VerticesOf(ShapesOf(entities[0]).at(1)), ElementsAre(3, 4, 5));
  EXPECT_EQ(RedOf(DataOf(entities[1]).at(0)), 200);
  EXPECT_EQ(Answer(entities[0], &IMeshEntity::GetShape, 2), nullptr);
  EXPECT_EQ(RedOf(Answer(entities[0], &IMeshEntity::GetShape, 4)), 2);
  IMeshEntity* entity = entities[0];
  EXPECT_EQ(part->GetMeshEntity(-1, 15, &entity), READER_RES_BAD_INDEX);
  EXPECT_EQ(entity, nullptr);
}

// Even a kernel that can receive from memory gets files then, and only the first has a header.
TEST(PartMeshes, ReachTheKernelBesideTheirPartitionAlikeByEveryWay) {
  const Buffer bodies{'P', 'S', 1}, meshes{'P', 'S', 2, 2};
  ArchiveWriter partition;
  for (const Buffer& block : {bodies, meshes, Buffer{3}})
    partition.U32(PackInChunks(block).size()).Append(PackInChunks(block));
  for (const bool hasMemory : {true, false}) {
    TestKernel kernel;
    kernel.coming = {{Cube(9)}};
    PsFunctionTable table = TestKernel::Table();
    if (!hasMemory) table.PsReceiveMemory = nullptr, table.PsReceiveMemoryEx = nullptr;
    if (!hasMemory) table.PsReceiveMemorySingle = nullptr, table.PsReceiveMemorySingleEx = nullptr;
    Kernel::Register(table);
    const TestPart part(WithList(DisplayWriter(13000)).Add(u"Contents/Config-0-Partition", partition.Data()));
    std::uint32_t size = 0, companionSize = 0;
    part->GetBodyCount(&size);
    ASSERT_EQ(kernel.received.size(), 1u);
    const TestKernel::Received& received = kernel.received[0];
    EXPECT_EQ(received.companion, meshes);
    ASSERT_EQ(received.data.size(), kTextHeaderSize + bodies.size());
    EXPECT_EQ(Buffer(received.data.begin() + kTextHeaderSize, received.data.end()), bodies);

    std::uint8_t *data = nullptr, *companion = nullptr;
    EXPECT_EQ(part->GetPartitionData(&size, &data, &companionSize, &companion), READER_RES_OK);
    EXPECT_EQ(Take(size, data), received.data);
    EXPECT_EQ(Take(companionSize, companion), meshes);
  }
}

}  // namespace
