/*
 * Opens a part whose three mesh-bearing streams are sound but for one, which the data replaces,
 * and asks for its meshes through the API. Going through a whole part tries the streams together,
 * as they refer to the same bodies and features.
 */
#include "fuzz/Fuzz.h"
#include "kit/TestModel.h"
#include "kit/ask/AskMeshes.h"
#include "kit/writers/display/MeshWriter.h"

namespace {

constexpr std::int32_t kVersion = 13000;

MeshWriter Features() {
  MeshWriter out(kVersion);
  out.Macro(u"skin", {u"nose"}).Container({9}, {{7}, {8}});
  return out.Graphics(3, {{}, {}}, {{1, {2}}, {0, {2}}, {0, {}, {0, 1}}});
}

// The first byte says which stream the others are.
std::vector<Buffer> Seeds() {
  MeshWriter features, items(kVersion), scans;
  features.U8(0).Append(Features().Data());
  items.U8(1);
  items.Items({{.facetFlags = {8, 2}, .redFrom = 0}, {.hasVertexNormals = true, .isIndexList = true}});
  scans.U8(2);
  scans.BeginScans(2).PointCloud(u"cloud", 2).ScannedMesh(u"skin", 4).Group(u"nose", 6, {1, 0});
  return {features.Data(), items.Data(), scans.Data()};
}

}  // namespace

FUZZ(Meshes, Seeds()) {
  static const std::vector<Buffer> seeds = Seeds();
  const auto stream = [&](std::size_t index) {
    // The remainder of the first byte names the stream to replace: 4 % 3 = 1 replaces the second
    // one, and the others come from the seeds. Empty data replaces none.
    const Bytes bytes = !data.empty() && data[0] % seeds.size() == index ? data : seeds[index];
    // The first byte only makes the choice and is not part of the stream. It is always there, as
    // an empty block was turned away above.
    return Buffer(bytes.begin() + 1, bytes.end());
  };
  MeshWriter features(kVersion);
  features.Append(stream(0));
  const TestPart part(WithFeatures(features)
                          .Add(u"MeshData/Config-2-Mesh-9", stream(1))
                          .Add(u"Contents/SWNGREStream", stream(2)));
  for (IMeshEntity* entity : EntitiesOf(part.Get(), 7)) CornersOf(entity);
  std::vector<ITessellation*> pieces = FacetedPiecesOf(part.Get());
  for (IMesh* mesh : ItemsOf(part.Get(), &IPartDoc::GetMeshCount, &IPartDoc::GetMesh))
    pieces.push_back(Answer(mesh, &IMesh::GetTessellation));
  // A piece may have fewer normals than vertices, or none, but a normal without a vertex would
  // mean that the two lists have come apart.
  for (ITessellation* piece : pieces) ASSERT_LE(NormalsOf(piece).size(), VerticesOf(piece).size());
}
