#pragma once

#include <array>
#include <optional>

#include "Features/references/EntityReference.h"
#include "document/Listed.h"

class CSolidWorksDoc;

// Repeats features along one curve or two. No real document has shown one yet.
struct CurvePattern {
  struct Direction {
    std::uint32_t count = 0;
    double spacing = 0;
    std::optional<EntityReferenceRecord> curve;
  };

  std::int32_t id = 0;
  std::u16string name;
  std::array<Direction, 2> directions;
  std::vector<std::array<std::uint32_t, 2>> instances;  // that are left out; zeros for a null entry
  bool hasNoGeometry = false;                           // it repeats neither features nor faces
  std::uint8_t flagC = 0, flagD = 0, flagE = 0;
  std::uint32_t codeA = 0, codeB = 0;
};

// Of a part of version 4700 or above. The result is -1018 when one had to be left out.
Listed<CurvePattern> ReadCurvePatterns(CSolidWorksDoc& root, std::int32_t configId);
