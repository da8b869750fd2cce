#pragma once

#include <optional>

#include "Features/Feature.h"
#include "archive/Coordinates.h"

// What planes, axes, points and coordinate systems begin with. All lengths are metres.
struct ReferenceFeature : FeatureHead {
  bool isHidden = false;
  bool isCopy = false;  // some documents have the standard planes twice
  Vector position{};    // of a point or a coordinate system
};

// From behind the head. Layouts call both together `referencegeometry`.
ReferenceFeature ReadReferenceFeature(CDataParser& in, FeatureHead head);

struct PlaneData {
  Transform transform{};
  std::array<double, 6> extent{};  // two corners of the rectangle that shows it
  std::optional<Vector> offset{};  // by which that of a standard plane is moved
};

// What the data of planes of all classes begin with; layouts call it `planedata`.
PlaneData ReadPlaneData(CDataParser& in, bool isStandard);
