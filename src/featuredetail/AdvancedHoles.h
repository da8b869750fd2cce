#pragma once

#include "Features/Feature.h"
#include "Features/annotations/TextFormat.h"
#include "archive/Coordinates.h"
#include "document/Listed.h"

class CSolidWorksDoc;

// One stretch of an advanced hole. The letters are those by which the host asks; -1 is a value that it lacks.
struct HoleElement {
  enum Type : std::uint32_t { Counterbore, Countersink, Straight, StraightThreaded, TaperThreaded };

  Type type = Counterbore;
  std::int32_t codeA = -1, codeB = -1;
  std::int32_t codeC = 2, codeD = 2, codeE = 0, codeF = 0, codeG = 0, codeH = -1, codeI = 0, codeJ = 0,
               codeK = 0;
  std::optional<bool> isFarSide;  // straight ones have no side
  OptionalText textA, textB, textC, textD;
  double valueA = -1, valueB = -1, valueC = -1, valueD = -1, valueE = -1, valueF = -1, valueG = -1;
};

// No real document has shown one yet.
struct AdvancedHole : FeatureHead {
  std::vector<Vector> positions;
  std::vector<HoleElement> elements;
  std::vector<HoleElement> nestedElements;  // those that the others hold
};

// The advanced holes of a part. The result is -1018 when one had to be left out.
Listed<AdvancedHole> ReadAdvancedHoles(CSolidWorksDoc& root, std::int32_t configId);
