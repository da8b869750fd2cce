#pragma once

#include <cstdint>
#include <map>

#include "Features/Feature.h"

class CHeader;
class Keywords;

// Where the heads of the features lie, by id. Other records bear the names of features as well. A header
// may lack some, such as the lights that came with another scene: the KeyWords have those.
std::map<std::int32_t, std::int64_t> FindFeatures(CDataParser in, const CHeader& header,
                                                  const Keywords* keywords = nullptr);

// Reads a head in mid-stream, from its name on and over all that it holds. The place is left where the
// readers of reference geometry, lights and holes count from: above version 4400 that is 6 or 10 bytes behind
// the end of the block `feature`.
FeatureHead ReadFeatureHead(CDataParser& in);

// Passes over the comments of a feature or a configuration, if it has any.
void PassComments(CDataParser& in, ClassNames& names);
