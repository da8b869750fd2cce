#pragma once

#include "api/ReaderResult.h"

struct IAppearance;
struct ITextFormat;

// The entities of a sketch lie in its own coordinates, in metres; z is 0 unless it is a sketch in space. For
// a point the host gives an array of three doubles. An id is the entity's number among those of its kind, by
// which mates and annotations name it. The "entity flag" is 1 for construction geometry, unless said
// otherwise.

struct IPoint {
  virtual READER_RES GetCoordinates(double* point) = 0;
  virtual READER_RES IsReferenced(std::uint8_t* referenced) = 0;  // by a curve, a text or a slot
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

struct ILine {
  virtual READER_RES GetStartPoint(double* point) = 0;
  virtual READER_RES GetEndPoint(double* point) = 0;
  virtual READER_RES GetEntityFlag(std::uint8_t* flag) = 0;  // neither end is among the sketch's points
  virtual READER_RES GetEntityFlag2(std::uint8_t* isConstruction) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// A circle ends where it starts.
struct IArc {
  virtual READER_RES GetStartPoint(double* point) = 0;
  virtual READER_RES GetEndPoint(double* point) = 0;
  virtual READER_RES GetCenterPoint(double* point) = 0;
  virtual READER_RES IsReversed(std::uint8_t* isClockwise) = 0;
  virtual READER_RES GetNormal(double* direction) = 0;  // in space; else -1038
  virtual READER_RES GetEntityFlag(std::uint8_t* flag) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// Start, end, centre, and an end of the longer and of the shorter axis.
struct IEllipse {
  virtual READER_RES GetPoint1(double* point) = 0;
  virtual READER_RES GetPoint2(double* point) = 0;
  virtual READER_RES GetPoint3(double* point) = 0;
  virtual READER_RES GetPoint4(double* point) = 0;
  virtual READER_RES GetPoint5(double* point) = 0;
  virtual READER_RES IsReversed(std::uint8_t* isClockwise) = 0;
  virtual READER_RES GetEntityFlag(std::uint8_t* flag) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// Start, end, focus and apex.
struct IParabola {
  virtual READER_RES GetPoint1(double* point) = 0;
  virtual READER_RES GetPoint2(double* point) = 0;
  virtual READER_RES GetPoint3(double* point) = 0;
  virtual READER_RES GetPoint4(double* point) = 0;
  virtual READER_RES GetEntityFlag(std::uint8_t* flag) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// Start, end, and the two points that give it its shape.
struct IConic {
  virtual READER_RES GetPoint1(double* point) = 0;
  virtual READER_RES GetPoint2(double* point) = 0;
  virtual READER_RES GetPoint3(double* point) = 0;
  virtual READER_RES GetPoint4(double* point) = 0;
  virtual READER_RES GetEntityFlag(std::uint8_t* flag) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// A B-spline. The knots of a closed one may be periodic, and begin below 0.
struct ISpline {
  virtual READER_RES GetOrder(std::uint32_t* order) = 0;  // the degree and 1
  virtual READER_RES GetKnots(std::uint32_t* count, double** knots) = 0;
  virtual READER_RES GetControlPointCount(std::uint32_t* count) = 0;
  virtual READER_RES GetControlPoint(std::int32_t index, double* point) = 0;
  virtual READER_RES IsRational(std::uint8_t* isRational) = 0;
  virtual READER_RES GetWeights(double** weights) = 0;  // one for each control point; -1033 unless rational
  virtual READER_RES GetSplineFlag(std::uint8_t* isClosed) = 0;
  virtual READER_RES GetEntityFlag(std::uint8_t* flag) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// A piece of a letter's outline: the next one begins where it ends, until the outline is closed.
struct ITextPolyline {
  virtual READER_RES GetPointCount(std::uint32_t* count) = 0;
  virtual READER_RES GetPoint(std::int32_t index, double* point) = 0;
};

// The outlines lie in the sketch where the text follows curves; else add the position to their points.
struct IText {
  virtual READER_RES GetPosition(double* point) = 0;
  virtual READER_RES GetString(WideChar** text) = 0;  // may hold marks, such as "<b>" and "</b>"
  virtual READER_RES GetTextFormat(ITextFormat** format) = 0;
  virtual READER_RES GetPolylineCount(std::uint32_t* count) = 0;
  virtual READER_RES GetPolyline(std::int32_t index, ITextPolyline** outline) = 0;
  virtual READER_RES GetEntityFlag(std::uint8_t* followsCurves) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
};

// Without relations and dimensions, and without the blocks that stand in it. The bend lines and the bounding
// box of a flat pattern are sketches too; the lines of explosions, belts and layouts are none.
struct ISketch {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetFeatureId(std::uint32_t* id) = 0;
  virtual READER_RES HasStoredTransform(std::uint8_t* isInSpace) = 0;
  virtual READER_RES GetKindFlag(std::uint8_t* isHidden) = 0;  // mostly, once a feature has absorbed it
  virtual READER_RES GetFeatureFlag(std::uint8_t* isSuppressed) = 0;
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // null unless a part has given it one
  // From the model to the sketch, and back.
  virtual READER_RES GetTransform(double** matrix) = 0;
  virtual READER_RES GetInverseTransform(double** matrix) = 0;
  virtual READER_RES GetPointCount(std::uint32_t* count) = 0;  // most ends and centres of curves among them
  virtual READER_RES GetPoint(std::int32_t index, IPoint** point) = 0;
  virtual READER_RES GetLineCount(std::uint32_t* count) = 0;
  virtual READER_RES GetLine(std::int32_t index, ILine** line) = 0;
  virtual READER_RES GetArcCount(std::uint32_t* count) = 0;
  virtual READER_RES GetArc(std::int32_t index, IArc** arc) = 0;
  virtual READER_RES GetEllipseCount(std::uint32_t* count) = 0;
  virtual READER_RES GetEllipse(std::int32_t index, IEllipse** ellipse) = 0;
  virtual READER_RES GetParabolaCount(std::uint32_t* count) = 0;
  virtual READER_RES GetParabola(std::int32_t index, IParabola** parabola) = 0;
  virtual READER_RES GetTextCount(std::uint32_t* count) = 0;
  virtual READER_RES GetText(std::int32_t index, IText** text) = 0;
  virtual READER_RES GetSplineCount(std::uint32_t* count) = 0;
  virtual READER_RES GetSpline(std::int32_t index, ISpline** spline) = 0;
  virtual READER_RES GetConicCount(std::uint32_t* count) = 0;
  virtual READER_RES GetConic(std::int32_t index, IConic** conic) = 0;
};
