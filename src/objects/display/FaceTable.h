#pragma once

#include <vector>

#include "api/Display.h"

// The tessellations of all faces of a part, body after body.
struct FaceTable {
  // One for each place in the list of bodies; an empty one has the id 0.
  std::vector<std::uint32_t> bodyIds;
  std::vector<std::uint32_t> firstFaces;
  std::vector<ITessellation*> faces;
};
