#pragma once

#include <array>

// A point or a direction.
using Vector = std::array<double, 3>;

// A 4 by 4 matrix as documents store it: column by column, with the translation at 12 to 14.
using Transform = std::array<double, 16>;
constexpr Transform kIdentity = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};
