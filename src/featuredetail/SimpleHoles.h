#pragma once

#include "Features/Feature.h"
#include "document/Listed.h"
#include "document/geometry/Geometry.h"
#include "featuredetail/Dimensions.h"

class CSolidWorksDoc;
class DetailScan;

// A simple hole, or another cut.
struct SimpleHole : FeatureHead {
  struct Circle {
    std::array<double, 2> centre;
    Size diameter;
  };

  std::vector<Circle> circles;  // of its sketch
  std::optional<Transform> toModel;
  std::optional<Size> depth, draft;
};

// In the order of the KeyWords; none where no cut is a simple hole.
Listed<SimpleHole> ReadSimpleHoles(CSolidWorksDoc& root, std::int32_t configId);
Listed<SimpleHole> ReadCuts(DetailScan& scan);  // the same in any model
