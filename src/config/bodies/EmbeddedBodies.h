#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "archive/DataParser.h"

// A body whose data lie in a feature's record: a curve, or a body that the feature has stored.
struct EmbeddedBody {
  Bytes data;  // packed
  std::int64_t position = 0;
  std::uint32_t state = 0;
  // Since version 11001 the first of several curves that belong together tells their number.
  std::int32_t groupCount = 1;
  bool isGroupHidden = false;
};

// Reads a configuration's resolved features.
std::vector<EmbeddedBody> FindEmbeddedBodies(CDataParser in);

// Whether the fields around a body hide it: a curve, or a sheet of a version below 2500.
std::optional<bool> IsCurveHidden(CDataParser in, const EmbeddedBody& curve);  // they may not tell
bool IsSheetHidden(CDataParser in, const EmbeddedBody& sheet);
