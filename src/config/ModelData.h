#pragma once

#include <set>

#include "Features/Model.h"
#include "config/numbering/Numbering.h"

// What a configuration's main stream holds of the model as a whole.
std::optional<BoundingBox> ReadBoundingBox(CSolidWorksDoc& root, std::int32_t configId);  // since 3400
StoredLooks ReadStoredLooks(CSolidWorksDoc& root, std::int32_t configId);
// When its features were made.
std::set<std::uint32_t> ReadFeatureStamps(CSolidWorksDoc& root, std::int32_t configId);

// Both, of a stream since version 3400. What stands before them need not be readable.
struct BoxAndLooks {
  std::optional<BoundingBox> box;
  StoredLooks looks;
};
BoxAndLooks ReadBoxAndLooks(const NumberedStreams& streams, bool isPart);

std::optional<double> ReadDensity(CDataParser in);
