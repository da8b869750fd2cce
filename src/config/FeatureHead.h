#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "archive/DataParser.h"

class CHeader;
class ClassNames;

// What the record of every feature begins with.
struct FeatureHead {
  std::u16string name;
  std::int32_t id = 0;
  bool isSuppressed = false;
};

// Where the heads of the features lie, by id. Other records bear the names of features as well.
std::map<std::int32_t, std::int64_t> FindFeatures(CDataParser in, const CHeader& header);

// Leaves the place behind the head.
FeatureHead ReadFeatureHead(CDataParser& in);

// Passes over the comments of a feature or a configuration, if it has any.
void PassComments(CDataParser& in, ClassNames& names);
