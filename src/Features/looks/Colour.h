#pragma once

#include <array>

#include "archive/DataParser.h"

using Colour = std::array<std::uint8_t, 3>;  // red, green, blue

// Documents store one as a word, with red in the lowest byte.
inline Colour ToColour(std::uint32_t word) {
  return {static_cast<std::uint8_t>(word), static_cast<std::uint8_t>(word >> 8),
          static_cast<std::uint8_t>(word >> 16)};
}

inline Colour ReadColour(CDataParser& in) { return ToColour(in.Read<std::uint32_t>()); }

// As hosts get it: from 0 to 1.
inline std::array<double, 3> Fractions(const Colour& colour) {
  return {colour[0] / 255.0, colour[1] / 255.0, colour[2] / 255.0};
}
