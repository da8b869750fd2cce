#pragma once

#include <set>

#include "schema/FoundFeatures.h"

// A part has a template of its flat patterns, and writes each pattern once for every atom that its body has
// been. These are the features in the template and in the patterns of past atoms, which hosts do not get.
std::set<const FoundFeature*> FindFlatLeftovers(CSolidWorksDoc& root, std::int32_t configId);
