#pragma once

#include <cstdint>
#include <string>

// What the nodes of SheetData may be made to say in place of the truth.
struct SheetDamage {
  std::uint32_t nextFace = 0;
  std::uint32_t nextAttribute = 0;
  std::uint32_t lastIndex = 20;
};

// Transmit data of a sheet with one face, whose identifier is 7 and whose id is {74, 37, 5, 0, 26}, inside
// one edge with one vertex. The face belongs to a group too. With a schema of their own, they change the
// layout of faces and describe that of the surface.
std::string SheetData(bool hasOwnSchema, const SheetDamage& damage = {});
