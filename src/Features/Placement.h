#pragma once

#include <array>

#include "archive/DataParser.h"

// Where something lies, as records of all kinds hold it. Layouts call it `placement`; most records have one
// more byte behind it, and that is `transform`.
struct Placement {
  std::array<double, 9> rotation{1, 0, 0, 0, 1, 0, 0, 0, 1};  // row by row, for points that are rows
  std::array<double, 3> translation{};                        // in metres
  double scale = 1;
};

inline Placement ReadPlacement(CDataParser& in) {
  Placement placement;
  if (in.Read<std::uint8_t>() != 0) in.Read(&placement.rotation);
  in.Read(&placement.translation);
  in.Read(&placement.scale);
  return placement;
}
