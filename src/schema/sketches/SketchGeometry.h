#pragma once

#include <map>

#include "document/geometry/Geometry.h"
#include "schema/sketches/SketchSearch.h"

// What a host sees of a sketch, in the sketch's own coordinates. Ids are places in the stored lists.

struct SketchPoint {
  std::uint32_t id;
  Vector at;
  bool isReferenced = false;  // by a curve or a text
};

struct SketchCurve {
  std::uint32_t id;
  std::array<Vector, 5> points{};  // start and end; then the centre, and what else the kind needs
  bool isConstruction = false;
  bool isReversed = false;
  bool hasHiddenEnds = false;      // neither is among the points
  std::optional<Vector> normal{};  // of an arc in space
};

struct SketchSpline : SplineRecord {
  std::uint32_t id;
  bool isConstruction = false;
};

struct SketchText : TextRecord {
  std::uint32_t id;
};

struct SketchGeometry {
  std::vector<SketchPoint> points;
  std::vector<SketchCurve> lines, arcs, ellipses, parabolas, conics;
  std::vector<SketchSpline> splines;
  std::vector<SketchText> texts;
};

// Which list a class of handles names: the one whose curves end in the points that hold such handles.
class HandleClasses {
 public:
  enum List { Lines, Arcs, Ellipses, Parabolas, Splines, None };

  explicit HandleClasses(const std::vector<const SketchRecord*>& records);
  List Of(const StoredTag& type) const;

 private:
  std::map<std::uint32_t, List> byNumber_;
};

// Leaves out what was deleted or is hidden. Nothing when the record cannot be right: a curve names a point
// that is not there, an arc has two radii, or knots fall.
std::optional<SketchGeometry> BuildGeometry(const SketchRecord& record, const HandleClasses& handles);
