#pragma once

#include <variant>
#include <vector>

#include "Features/annotations/Style.h"
#include "archive/Coordinates.h"

struct ToleranceBlock {
  struct Display {
    double a = 0;
    double b = 0;
    bool flag = false;
    OptionalText text;
  };

  std::uint32_t kind = 0;
  std::uint32_t word = 0;
  double max = 0;
  double min = 0;
  Display first, second;
  std::uint32_t code = 0;
  bool flag = false;
};

struct CalloutVariable {
  enum Kind : std::uint32_t { Length, Angle, String };

  Kind kind = Length;
  std::u16string_view name;
  double value = 0;
  std::u16string text;
  ToleranceBlock tolerance;
};

// What is measured. Points and vectors lie in the frame of the dimension.
struct DimensionBlock {
  OptionalText name;
  double value = 0;
  std::optional<ToleranceBlock> tolerance;
  std::array<Vector, 3> points{};
  std::array<Vector, 2> vectors{};
  Vector direction{};
  DimensionLine a, b;
};

enum class DisplayDimKind : std::uint32_t { Other, Ordinate, Distance, Angular, ArcLength, Radial, Revolve };

// How a dimension is shown.
struct DisplayDimBlock {
  DisplayDimKind kind = DisplayDimKind::Other;
  DimensionBlock dimension;
  Vector position{};
  Transform transformA = kIdentity;
  Transform transformB = kIdentity;  // its inverse
  std::array<OptionalText, 9> textParts;
  OptionalText text;
  std::array<std::uint32_t, 2> wordPair{};
  std::array<std::uint32_t, 2> select{};
  std::uint32_t style = 0;
  bool styleUnset = false;
  double size = -1;
  bool sizeUnset = false;
  std::uint32_t unit = 0xFFFFFFFF;
  bool unitFromDocument = true;
  bool isOfScheme = false;

  std::int32_t codeA = 0, codeB = 0, codeC = 0, codeD = 0;
  std::int32_t wordE = 0, wordF = 0, wordG = 0;
  std::int16_t shortH = 1;
  bool flagBit2 = false, flagBit4 = false, flagBit5 = false, flagBit7 = false;
  bool notFlag2Bit6 = false, flag4Bit2 = false;
  bool flagH = false, flagI = false, flagJ = false;

  std::uint32_t radialStyle = 0;
  bool radialFlagA = false, radialFlagB = false, radialFlagC = false;
  std::vector<CalloutVariable> calloutVariables;
};
