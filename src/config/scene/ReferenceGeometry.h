#pragma once

#include <optional>

#include "archive/DataParser.h"
#include "document/Listed.h"
#include "document/geometry/Geometry.h"

class CSolidWorksDoc;

// What planes, axes, points and coordinate systems begin with. All lengths are metres.
struct ReferenceFeature {
  std::u16string name;
  std::int32_t id = -1;
  bool isSuppressed = false;
  bool isHidden = false;
  bool isCopy = false;  // some documents have the standard planes twice
  Vector position{};    // of a point or a coordinate system
};

// Where a record has no geometry, all of that is 0.
struct RefPlane : ReferenceFeature {
  Transform transform{};
  std::array<double, 6> extent{};  // two corners of the rectangle that shows it
  std::optional<Vector> offset{};  // by which that of a standard plane is moved
};

struct RefAxis : ReferenceFeature {
  Vector start{};
  Vector end{};
};

struct Origin {
  std::u16string name;
  std::int32_t id = 0;
  Vector point{};
};

// These read from the name of the feature on. Only the records of standard planes have an offset.
ReferenceFeature ReadReferenceFeature(CDataParser& in);
RefPlane ReadRefPlane(CDataParser& in, bool isStandard);
RefAxis ReadRefAxis(CDataParser& in);

std::optional<Origin> ReadOrigin(CSolidWorksDoc& root, std::int32_t configId);
Listed<RefPlane> ReadRefPlanes(CSolidWorksDoc& root, std::int32_t configId);
Listed<RefAxis> ReadRefAxes(CSolidWorksDoc& root, std::int32_t configId);
Listed<ReferenceFeature> ReadRefPoints(CSolidWorksDoc& root, std::int32_t configId);
