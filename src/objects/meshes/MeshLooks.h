#pragma once

#include "config/looks/ModelLooks.h"
#include "document/Kept.h"
#include "document/SolidWorksDoc.h"
#include "objects/appearance/Appearances.h"

// How a configuration shows what a part has imported. Nothing is read before it is asked for.
class MeshLooks {
 public:
  MeshLooks(CSolidWorksDoc& root, std::int32_t configId) : root_(root), configId_(configId) {}

  Look Find(std::int32_t featureId) const { return root_.Get<FeatureLooks>(configId_).Find(featureId); }
  CAppearance* OfFeature(std::int32_t featureId) const {
    return root_.Get<Appearances>().Of(Find(featureId));
  }
  // Lit as the part is.
  CAppearance* OfColour(std::uint32_t colour) const {
    return root_.Get<Appearances>().OfColour(colour, root_.Get<Kept<ReadPartLook>>(configId_).value);
  }
  // The feature gives only its colour and its lighting, and these count before the item's own colour.
  CAppearance* OfGraphics(std::int32_t featureId, std::uint32_t colour) const {
    const Look look = Find(featureId);
    if (!look) return OfColour(colour);
    return root_.Get<Appearances>().OfColour(look->appearance ? look->appearance->colour : look->colour,
                                             look);
  }

 private:
  CSolidWorksDoc& root_;
  std::int32_t configId_;
};
