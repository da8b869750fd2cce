#pragma once

#include <map>

#include "archive/DataParser.h"

struct MeshFlags {
  bool flag = false;
  bool isSuppressed = false;
};

// The record "moMeshFeatureContainer_c" of a mesh feature, which holds a feature for each of its bodies.
struct MeshContainer {
  std::int32_t id = 0;
  std::map<std::int32_t, MeshFlags> flags;        // its own and theirs, by id
  std::map<std::uint32_t, std::int32_t> bodyIds;  // by their numbers, which begin with 1
};

// From its name on.
MeshContainer ReadMeshContainer(CDataParser in);
