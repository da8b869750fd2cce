#pragma once

#include <string>
#include <vector>

#include "archive/DataParser.h"

// A body that a part stores by itself, mostly one that was imported. Its data are packed.
struct FeatureBody {
  std::u16string name;  // of the feature, with a number behind "_" for one of several surfaces
  Bytes data;
  Bytes companion;          // its mesh, mostly none
  bool isExcluded = false;  // the partition holds what became of it
  bool isOneOfSeveral = false;
};

// Reads the list of them; nothing when one is not found. One that is cut short is left out.
std::vector<FeatureBody> ReadFeatureBodies(CDataParser in);
