#pragma once

#include <cstdint>
#include <string>

#include "archive/DataParser.h"

struct HeaderObject;

// What the record of every feature begins with.
struct FeatureHead {
  std::u16string name;
  std::int32_t id = 0;
  bool isSuppressed = false;
};

// Moves to the head of a feature's record, whatever else bears its name.
bool FindFeature(CDataParser& in, const HeaderObject& feature);

// Leaves the place behind the head.
FeatureHead ReadFeatureHead(CDataParser& in);
