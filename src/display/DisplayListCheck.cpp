// Whether a display list shows the model as it is.

#include <algorithm>

#include "config/CMgrHdr.h"
#include "config/Header.h"
#include "config/ModelData.h"
#include "display/DisplayList.h"
#include "document/Kept.h"
#include "document/SolidWorksDoc.h"
#include "streams/looks/VisualState.h"

namespace {

// A list that is smaller than the box tells nothing: hidden bodies are in the box too.
bool ReachesOutOf(const BoundingBox& box, const BodyList& drawn) {
  constexpr double kTolerance = 1e-6;
  for (const DisplayBody& body : drawn.bodies) {
    for (const DisplayFace& face : body.faces) {
      BoundingBox own;
      if (!CDataParser(face.facets.box).Read(&own)) continue;
      for (const int high : {3, 4, 5}) {
        const int low = high + 3;
        if (own[high] > box[high] + kTolerance || own[low] < box[low] - kTolerance) return true;
      }
    }
  }
  return false;
}

bool HasStateOfAnother(const VisualStates& states, std::int32_t configId, const BodyList& drawn) {
  const auto isDrawn = [&](std::uint32_t state) { return std::cmp_equal(state, drawn.displayState); };
  return !isDrawn(states.DisplayStateOf(configId)) &&
         std::ranges::any_of(states.links, [&](const auto& link) { return isDrawn(link.second); });
}

// Configurations that were saved together have the same stamp, so that of the active one may stand beside
// what was drawn of another.
bool HasDrawnAnother(CSolidWorksDoc& root, std::int32_t configId) {
  const CMgrHdr& configurations = root.Get<CMgrHdr>();
  if (root.Info().type != DocumentType::Part || configurations.All().size() < 2) return false;
  if (std::cmp_not_equal(configurations.Active().id, configId)) return false;
  const CDisplayList* list = DisplayListIfThere(root);
  const BodyList* drawn = list ? list->Part(configId) : nullptr;
  if (!drawn) return false;
  if (HasStateOfAnother(root.Get<CVisualState>().States(), configId, *drawn)) return true;

  constexpr std::int32_t kFirstWithBox = 3400;
  if (root.Version() < kFirstWithBox) return false;
  const std::optional<BoundingBox>& box = root.Get<Kept<ReadBoundingBox>>(configId).value;
  return box && ReachesOutOf(*box, *drawn);
}

}  // namespace

bool IsDisplayListCurrent(CSolidWorksDoc& root, std::int32_t configId) {
  const auto stamp = root.Streams().First(StreamKind::DisplayListUpdateStamp).Parser().Read<std::uint32_t>();
  return stamp == root.Get<CHeader>(configId).Record().updateStamp &&
         !root.Get<Kept<HasDrawnAnother>>(configId).value;
}
