#pragma once

#include "config/scene/ReferenceGeometry.h"

struct CoordSystem : ReferenceFeature {
  Transform frame{};
};

// What the author chose: two of the axes, and a direction for none, one or both of them.
struct AxisChoice {
  int first = 0, second = 1;  // 0 is X; their order means nothing
  std::optional<Vector> lower{}, higher{};
  std::array<bool, 3> isFlipped{};
};

// The axes that follow from it, right-handed.
std::array<Vector, 3> AxesOf(const AxisChoice& choice);

// From the name of the feature on; nothing when the record is not what it should be.
std::optional<CoordSystem> ReadCoordSystem(CDataParser in, bool inAssembly);

Listed<CoordSystem> ReadCoordSystems(CSolidWorksDoc& root, std::int32_t configId);
