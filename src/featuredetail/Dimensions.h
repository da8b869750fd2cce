#pragma once

#include <functional>
#include <map>
#include <optional>
#include <vector>

#include "Features/dimensions/DimensionBlocks.h"
#include "archive/StoredTag.h"

// A value that drives a feature or a sketch, found in mid-stream by its name.
struct Dimension {
  std::u16string name;
  double value = 0;
  bool isCount = false;
  bool isInEquation = false;
  ToleranceBlock tolerance;
  std::int32_t key = 0;  // they rise in the order in which dimensions are made
  CDataParser rest;      // behind the key: what its class adds
};
using Dimensions = std::vector<Dimension>;

// A value and its tolerance, as holes have them.
struct Size {
  double value = 0;
  std::optional<ToleranceBlock> tolerance{};
};
inline Size SizeOf(const Dimension& dimension) { return {dimension.value, dimension.tolerance}; }

// -1 for what does not fit.
inline std::int32_t WholePart(double value) {
  return value > -2e9 && value < 2e9 ? static_cast<std::int32_t>(value) : -1;
}

// The class that a tag means.
using ClassFinder = std::function<std::string_view(const StoredTag& tag)>;

// All from here to the end of the data.
Dimensions FindDimensions(CDataParser in, const ClassFinder& classOf);

// Above version 7000, one that an equation names is written there first and not again with its feature. These
// are those of the main stream, by the name of the feature, but for sketches.
std::map<std::u16string, Dimensions> FindDimensionsOfEquations(
    CDataParser in, const ClassFinder& classOf,
    const std::function<bool(std::u16string_view name)>& isSketch);

struct SketchDimension : Dimension {
  // Others are distances and radii too.
  enum Type : std::uint32_t { Distance = 1, Angle = 2, Diameter = 15, AcrossAxis = 41, AngleAcrossAxis = 43 };

  Type type = Distance;
  bool isRadial = false;     // of an arc
  std::int32_t place = 0;    // among the radial ones or the others, also those that were deleted
  std::int32_t entity = -1;  // the place of the first that it measures, in the list of its kind
};

// The dimensions that follow the lists of a sketch's entities, but for the ones that were deleted.
std::vector<SketchDimension> ReadSketchDimensions(CDataParser in);
