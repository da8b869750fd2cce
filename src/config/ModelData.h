#pragma once

#include <set>

#include "Features/Model.h"

class CSolidWorksDoc;

// What a configuration's main stream holds of the model as a whole.
std::optional<BoundingBox> ReadBoundingBox(CSolidWorksDoc& root, std::int32_t configId);  // since 3400
StoredLooks ReadStoredLooks(CSolidWorksDoc& root, std::int32_t configId);
// When its features were made.
std::set<std::uint32_t> ReadFeatureStamps(CSolidWorksDoc& root, std::int32_t configId);

std::optional<double> ReadDensity(CDataParser in);
