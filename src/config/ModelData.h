#pragma once

#include "Features/Model.h"

class CSolidWorksDoc;

// What a configuration's main stream holds of the model as a whole, since version 3400.
std::optional<BoundingBox> ReadBoundingBox(CSolidWorksDoc& root, std::int32_t configId);
StoredLooks ReadStoredLooks(CSolidWorksDoc& root, std::int32_t configId);

std::optional<double> ReadDensity(CDataParser in);
