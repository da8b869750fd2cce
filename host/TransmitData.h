#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

struct TransmittedBody {
  enum Kind : std::uint8_t { Solid = 1, Curve = 2, Sheet = 3 };
  Kind kind;
  std::int32_t atomId = 0;  // by which documents know it; 0 when it has none
};

// The bodies in a kernel's transmit data. What they look like, only a kernel can tell.
std::vector<TransmittedBody> FindBodies(std::string_view data);
