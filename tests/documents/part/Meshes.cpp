#include <gmock/gmock.h>

#include "api/Components.h"
#include "config/Header.h"
#include "config/features/FeatureSearch.h"
#include "display/meshes/MeshContainer.h"
#include "display/meshes/MeshFeatures.h"
#include "kit/ask/AskMeshes.h"
#include "kit/real/RealModels.h"
#include "kit/real/Tally.h"

namespace {

TEST(RealMeshes, AreReadToTheEndsOfTheirStreamsAndKnownToTheirFeatures) {
  Tally features("mesh features");
  ForEachDocument([&](const RealDocument&, CSolidWorksDoc& root) {
    const auto streams = root.Streams().All(StreamKind::MeshData);
    for (const Stream* stream : streams) {
      CDataParser in = stream->Parser();
      EXPECT_EQ(ReadMeshItems(in, 0).size(), stream->Parser().Peek<std::uint32_t>());
      EXPECT_TRUE(in && in.Left() == 0);
    }
    if (streams.empty()) return;
    const std::int32_t configId = ActiveId(root);
    for (const MeshFeature& feature : ReadMeshFeatures(root, configId)) {
      features.Count();
      const HeaderObject* named = root.Get<CHeader>(configId).Find(feature.id);
      ASSERT_TRUE(named);
      const auto container = ReadMeshContainer(FeatureSearch(root, configId).Named({named->name}).at(0));
      EXPECT_TRUE(container.flags.contains(feature.id));
      for (const MeshItem& item : feature.items) EXPECT_TRUE(container.flags.contains(item.id)) << item.id;
    }
  });
}

void ExpectInsideItsBox(ITessellation* piece) {
  double* box = nullptr;
  ASSERT_EQ(piece->GetBoundingBox(&box), READER_RES_OK);
  const double *high = box + 3, *low = box + 6, slack = 1e-4 * box[9];
  std::size_t outside = 0;
  for (std::size_t i = 0; const float x : VerticesOf(piece)) {
    outside += !(x >= low[i % 3] - slack && x <= high[i % 3] + slack);
    ++i;
  }
  EXPECT_EQ(outside, 0u);
  DeleteMemory(box);
}

std::vector<float> CornersOfAll(const std::vector<IMeshEntity*>& entities) {
  std::vector<float> all;
  for (IMeshEntity* entity : entities) std::ranges::copy(CornersOf(entity), std::back_inserter(all));
  return all;
}

std::vector<float> VerticesOfAll(const std::vector<ITessellation*>& pieces) {
  std::vector<float> all;
  for (ITessellation* piece : pieces) std::ranges::copy(VerticesOf(piece), std::back_inserter(all));
  return all;
}

TEST(RealMeshes, LieInsideTheirBoxesAndAreTheSameInBothForms) {
  ForEachModel(kRealParts, [](IModelDoc& model, CSolidWorksDoc& root) {
    auto* part = static_cast<IPartDoc*>(&model);
    const auto pieces = FacetedPiecesOf(part);
    const FeatureSearch search(root, ActiveId(root));
    EXPECT_EQ(!pieces.empty(),
              search.HasClass("moPictureFeature_c") || search.HasClass("moMeshBodyFeature_c"));
    for (ITessellation* piece : pieces) ExpectInsideItsBox(piece);
    const auto entities = EntitiesOf(part, kMeshEntityImported);
    for (IMeshEntity* entity : entities) EXPECT_NE(Answer(entity, &IMeshEntity::GetName), u"(none)");
    EXPECT_TRUE(CornersOfAll(entities) == VerticesOfAll(pieces));
  });
}

// The first component of each assembly is enough to meet every version.
TEST(RealMeshes, ShowTheBodiesOfComponentsAsTheyWereDrawn) {
  Tally shown("components with triangles");
  ForEachModel(kRealAssemblies, [&](IModelDoc& model, CSolidWorksDoc&) {
    IComponent* first = nullptr;
    static_cast<IAssemblyDoc&>(model).GetComponent(0, &first);
    if (!first || Answer(first, &IComponent::GetComponentKind) != 0) return;
    auto* part = static_cast<IPartComponent*>(first);
    const auto faces = ItemsOf(part, &IPartComponent::GetDisplayItemCount, &IPartComponent::GetDisplayItem);
    const auto bodies = ItemsOf(part, &IPartComponent::GetMeshEntityCount, &IPartComponent::GetMeshEntity);
    if (!faces.empty()) shown.Count();
    EXPECT_TRUE(CornersOfAll(bodies) == VerticesOfAll(faces));
  });
}

}  // namespace
