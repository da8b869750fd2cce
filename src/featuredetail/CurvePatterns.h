#pragma once

#include "Features/references/EntityReference.h"
#include "featuredetail/Patterns.h"

struct ScannedFeature;

// Repeats features along one curve or two. No real document has shown one yet, but up to its curves its
// record is that of a linear pattern. What is optional is missing where it cannot be read.
struct CurvePattern : Pattern {
  struct Direction {
    std::uint32_t count = 0;
    double spacing = 0;
    bool hasCurve = false;
    std::optional<EntityReferenceRecord> curve = EntityReferenceRecord();
  };

  std::array<Direction, 2> directions;
  std::optional<std::uint8_t> flagC, flagD, flagE;
  std::optional<std::uint32_t> codeA, codeB;
};

// The curve patterns of a part, in the order of their records. The result is -1018 when one had to be left
// out.
Listed<CurvePattern> ReadCurvePatterns(CSolidWorksDoc& root, std::int32_t configId);
// One record; whether it can be handed out.
bool ReadCurvePattern(DetailScan& scan, const ScannedFeature& feature, CurvePattern& pattern);
