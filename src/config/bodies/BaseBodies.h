#pragma once

#include <vector>

#include "streams/FeatureBodies.h"

class CHeader;

// Up to version 2800 the list of feature bodies does not say which of them became something else: the atom of
// their feature does, in the configuration's main stream. Sets that in the bodies whose feature is found
// there.
void ReadBaseBodies(CDataParser in, const CHeader& header, std::vector<FeatureBody>& bodies);
