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
  // A face has to stick out by more than this before it counts, so that rounding alone never
  // speaks against a list.
  constexpr double kTolerance = 1e-6;
  for (const DisplayBody& body : drawn.bodies) {
    for (const DisplayFace& face : body.faces) {
      BoundingBox own;
      // A face whose box can't be read has no say; the others still decide.
      if (!CDataParser(face.facets.box).Read(&own)) continue;
      for (const int high : {3, 4, 5}) {
        // Places 3 to 5 hold the upper bounds and 6 to 8 the lower ones, so 3 pairs with 6. An
        // upper bound of 0.6 against 0.5 in the model's box is enough to return true.
        const int low = high + 3;
        if (own[high] > box[high] + kTolerance || own[low] < box[low] - kTolerance) return true;
      }
    }
  }
  return false;
}

// True only if the drawn state is not that of this configuration and is linked to some
// configuration. A state that no link names proves nothing and gives false.
bool HasStateOfAnother(const VisualStates& states, std::int32_t configId, const BodyList& drawn) {
  // One side is unsigned and the other signed. With a plain == the -1 of a list without a state
  // would equal 0xFFFFFFFF; here it equals no state.
  const auto isDrawn = [&](std::uint32_t state) { return std::cmp_equal(state, drawn.displayState); };
  return !isDrawn(states.DisplayStateOf(configId)) &&
         std::ranges::any_of(states.links, [&](const auto& link) { return isDrawn(link.second); });
}

// Configurations that were saved together have the same stamp, so that of the active one may stand beside
// what was drawn of another.
bool HasDrawnAnother(CSolidWorksDoc& root, std::int32_t configId) {
  const CMgrHdr& configurations = root.Get<CMgrHdr>();
  if (root.Info().type != DocumentType::Part || configurations.All().size() < 2) return false;
  // Only the active configuration is examined; for the others the answer is false.
  if (std::cmp_not_equal(configurations.Active().id, configId)) return false;
  const CDisplayList* list = DisplayListIfThere(root);
  const BodyList* drawn = list ? list->Part(configId) : nullptr;
  if (!drawn) return false;
  // The states are compared first, as this needs no box and so also works for versions below the
  // limit that follows.
  if (HasStateOfAnother(root.Get<CVisualState>().States(), configId, *drawn)) return true;

  constexpr std::int32_t kFirstWithBox = 3400;
  if (root.Version() < kFirstWithBox) return false;
  const std::optional<BoundingBox>& box = root.Get<Kept<ReadBoundingBox>>(configId).value;
  return box && ReachesOutOf(*box, *drawn);
}

// True if nothing in the list has a look of its own although the visual states colour something
// that it shows. A list without bodies passes the first half, so there the groups alone decide.
bool LacksLooks(CSolidWorksDoc& root, std::int32_t configId) {
  const CDisplayList& list = root.Get<CDisplayList>();
  const BodyList* drawn = list.Part(configId);
  if (!drawn) return false;
  const auto hasLook = [&](const auto& thing) {
    return DrawnLook(thing.entries, drawn->displayState) != nullptr;
  };
  const auto isPlain = [&](const DisplayBody& body) {
    return !hasLook(body) && std::ranges::none_of(body.faces, hasLook);
  };
  // Looks that come from the material don't count. A group for a body counts only if the list
  // holds that body, while one for a face counts without such a test.
  const auto isColoured = [&](const VisualStateGroup& group) {
    const VisualStateItem* item = group.In(drawn->displayState);
    return item && item->look && !item->look->IsOfMaterial() &&
           (group.kind == VisualStateGroup::Face ||
            (group.kind == VisualStateGroup::Body && list.Body(configId, group.id)));
  };
  return std::ranges::all_of(drawn->bodies, isPlain) &&
         std::ranges::any_of(root.Get<CVisualState>().States().groups, isColoured);
}

}  // namespace

bool IsDisplayListCurrent(CSolidWorksDoc& root, std::int32_t configId) {
  const auto stamp = root.Streams().First(StreamKind::DisplayListUpdateStamp).Parser().Read<std::uint32_t>();
  // The stamps are compared first, so the drawn bodies matter only where these agree.
  return stamp == root.Get<CHeader>(configId).Record().updateStamp &&
         !root.Get<Kept<HasDrawnAnother>>(configId).value;
}

bool IsDrawnWithoutLooks(CSolidWorksDoc& root, std::int32_t configId) {
  return root.Get<Kept<LacksLooks>>(configId).value;
}
