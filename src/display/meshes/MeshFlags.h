#pragma once

#include <map>

#include "archive/DataParser.h"

struct MeshFlags {
  bool flag = false;
  bool isSuppressed = false;
};

// Those of a record "moMeshFeatureContainer_c" and of the bodies in it, by id. The place is that of its name.
std::map<std::int32_t, MeshFlags> ReadMeshFlags(CDataParser in);
