#pragma once

#include <array>

#include "archive/Coordinates.h"
#include "archive/DataParser.h"

// Where something lies, as records of all kinds hold it. Layouts call it `placement`; most records have one
// more byte behind it, and that is `transform`.
struct Placement {
  std::array<double, 9> rotation{1, 0, 0, 0, 1, 0, 0, 0, 1};  // row by row, for points that are rows
  Vector translation{};                                       // in metres
  double scale = 1;

  // As hosts get it: the three axes, the translation and last the scale.
  Transform Matrix() const {
    const auto& r = rotation;
    const auto& t = translation;
    return {r[0], r[1], r[2], 0, r[3], r[4], r[5], 0, r[6], r[7], r[8], 0, t[0], t[1], t[2], scale};
  }
};

inline Placement ReadPlacement(CDataParser& in) {
  Placement placement;
  if (in.Read<std::uint8_t>() != 0) in.Read(&placement.rotation);
  in.Read(&placement.translation);
  in.Read(&placement.scale);
  return placement;
}

inline Placement ReadTransform(CDataParser& in) {
  const Placement placement = ReadPlacement(in);
  in.Skip(1);
  return placement;
}
