#pragma once

#include <array>
#include <optional>

#include "archive/DataParser.h"

struct MassProperties {
  std::array<double, 3> centre{};
  double volume = 0;
  double area = 0;
  double mass = 0;
  std::array<double, 9> inertia{};
  std::array<bool, 3> flags{};
};

// Nothing when they were never computed.
std::optional<MassProperties> ReadMassProperties(CDataParser& in);
