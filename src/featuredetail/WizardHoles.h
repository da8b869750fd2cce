#pragma once

#include <map>

#include "Features/Feature.h"
#include "document/Listed.h"
#include "document/geometry/Geometry.h"
#include "featuredetail/Dimensions.h"

class CSolidWorksDoc;

struct WizardHole : FeatureHead {
  struct Block {
    std::uint32_t code = 0;
    OptionalText first, second;
  };

  bool isRead = false;  // else only the head holds
  std::int32_t category = -1;
  std::int32_t type = -1;
  std::int32_t standard = -1;
  std::int32_t fastener = -1;
  OptionalText size, threadClass;
  std::int32_t fit = -1;  // of a counterbore or a countersink
  std::int32_t tapValue = -1;
  double headClearance = 0;
  std::int32_t clearanceCode = -1;
  std::optional<Block> block;
  double slotLength = 0;
  std::optional<bool> assemblyFlag;

  std::optional<std::vector<Vector>> positions;  // nothing where their sketch cannot be read
  std::optional<Vector> axis, slotDirection;
  // By the numbers by which hosts ask. One that cannot be told from the others is missing.
  std::map<int, Size> sizes;
};

// In the order of their records.
Listed<WizardHole> ReadWizardHoles(CSolidWorksDoc& root, std::int32_t configId);
