/*
 * Turns stored sketch geometry into objects that the host can query. A chain of templates supplies
 * what they share: PointsObject copies coordinates into an array of the caller, EntityObject adds
 * the id, and CFourPointCurve adds points read by position. The concrete classes mostly pair an
 * interface method with a field of block_. What a position in points means depends on the class,
 * so the same index can be an end in one and something else in another.
 */
#pragma once

#include <algorithm>

#include "api/Sketches.h"
#include "objects/annotations/TextFormat.h"
#include "schema/sketches/SketchGeometry.h"

// Shows what has points, which go into arrays of the host.
template <class Interface, class Block>
class PointsObject : public BlockObject<Interface, Block> {
 public:
  using BlockObject<Interface, Block>::BlockObject;

 protected:
  // The caller owns the array. It must have room for all components of a Vector, since the copy
  // checks no bounds.
  READER_RES GivePoint(double* out, const Vector& point) const {
    return this->Fill(out, [&] { std::ranges::copy(point, out); });
  }
  // At finds the point for the index, and the overload above then does the copying.
  READER_RES GivePoint(double* out, const std::vector<Vector>& points, std::int32_t index) const {
    return At(points, index, [&](const Vector& point) { return GivePoint(out, point); });
  }
};

// Needs a block with an id. CTextPolyline has only a bare list of points, so it derives from
// PointsObject directly.
template <class Interface, class Block>
class EntityObject : public PointsObject<Interface, Block> {
 public:
  using PointsObject<Interface, Block>::PointsObject;

  // The base depends on the template parameters, so Give and block_ would not be found without
  // this->.
  READER_RES GetId(std::uint32_t* id) override { return this->Give(id, this->block_.id); }
};

class CPoint final : public EntityObject<IPoint, SketchPoint> {
 public:
  using EntityObject::EntityObject;

  READER_RES GetCoordinates(double* point) override { return GivePoint(point, block_.at); }
  READER_RES IsReferenced(std::uint8_t* flag) override { return Give(flag, block_.isReferenced); }
};

class CLine final : public EntityObject<ILine, SketchCurve> {
 public:
  using EntityObject::EntityObject;

  // A line reads its start from points[0] and its end from points[1]; neither access is checked.
  READER_RES GetStartPoint(double* point) override { return GivePoint(point, block_.points[0]); }
  READER_RES GetEndPoint(double* point) override { return GivePoint(point, block_.points[1]); }
  // For a line this flag tells of hidden ends, and the second one of construction geometry. Arcs,
  // splines and four-point curves give isConstruction under this name, and texts give
  // followsCurves.
  READER_RES GetEntityFlag(std::uint8_t* flag) override { return Give(flag, block_.hasHiddenEnds); }
  READER_RES GetEntityFlag2(std::uint8_t* flag) override { return Give(flag, block_.isConstruction); }
};

class CArc final : public EntityObject<IArc, SketchCurve> {
 public:
  using EntityObject::EntityObject;

  READER_RES GetStartPoint(double* point) override { return GivePoint(point, block_.points[0]); }
  READER_RES GetEndPoint(double* point) override { return GivePoint(point, block_.points[1]); }
  // The centre comes after both ends, so an arc needs three points.
  READER_RES GetCenterPoint(double* point) override { return GivePoint(point, block_.points[2]); }
  READER_RES IsReversed(std::uint8_t* flag) override { return Give(flag, block_.isReversed); }
  READER_RES GetNormal(double* direction) override {
    // The normal is optional. Without one the caller gets a result of its own, NOT_LOADED, and
    // direction is left as it was.
    return block_.normal ? GivePoint(direction, *block_.normal) : READER_RES_NOT_LOADED;
  }
  READER_RES GetEntityFlag(std::uint8_t* flag) override { return Give(flag, block_.isConstruction); }
};

// A parabola, a conic, or most of an ellipse.
template <class Interface>
class CFourPointCurve : public EntityObject<Interface, SketchCurve> {
 public:
  using EntityObject<Interface, SketchCurve>::EntityObject;

  READER_RES GetPoint1(double* point) override { return Point(0, point); }
  READER_RES GetPoint2(double* point) override { return Point(1, point); }
  READER_RES GetPoint3(double* point) override { return Point(2, point); }
  READER_RES GetPoint4(double* point) override { return Point(3, point); }
  READER_RES GetEntityFlag(std::uint8_t* flag) override {
    return this->Give(flag, this->block_.isConstruction);
  }

 protected:
  // The index is not checked here, so the block must have four points, and five for CEllipse,
  // which also reads points[4].
  READER_RES Point(int index, double* out) const { return this->GivePoint(out, this->block_.points[index]); }
};

using CParabola = CFourPointCurve<IParabola>;
using CConic = CFourPointCurve<IConic>;

class CEllipse final : public CFourPointCurve<IEllipse> {
 public:
  using CFourPointCurve::CFourPointCurve;

  READER_RES GetPoint5(double* point) override { return Point(4, point); }
  READER_RES IsReversed(std::uint8_t* flag) override { return Give(flag, block_.isReversed); }
};

class CSpline final : public EntityObject<ISpline, SketchSpline> {
 public:
  using EntityObject::EntityObject;

  READER_RES GetOrder(std::uint32_t* order) override { return Give(order, block_.order); }
  READER_RES GetKnots(std::uint32_t* count, double** knots) override {
    // The count and the knots go out in one call, so this uses HandOut under Guarded rather than
    // Give with its single place and value.
    return Guarded([&] { return HandOut(count, knots, block_.knots); });
  }
  READER_RES GetControlPointCount(std::uint32_t* count) override {
    return Give(count, block_.controlPoints.size());
  }
  READER_RES GetControlPoint(std::int32_t index, double* point) override {
    return GivePoint(point, block_.controlPoints, index);
  }
  // A spline counts as rational when it has weights at all; their values are not looked at.
  READER_RES IsRational(std::uint8_t* flag) override { return Give(flag, block_.weights.has_value()); }
  READER_RES GetWeights(double** weights) override { return Give(weights, block_.weights); }
  READER_RES GetSplineFlag(std::uint8_t* flag) override { return Give(flag, block_.isClosed); }
  READER_RES GetEntityFlag(std::uint8_t* flag) override { return Give(flag, block_.isConstruction); }
};

class CTextPolyline final : public PointsObject<ITextPolyline, std::vector<Vector>> {
 public:
  using PointsObject::PointsObject;

  READER_RES GetPointCount(std::uint32_t* count) override { return Give(count, block_.size()); }
  READER_RES GetPoint(std::int32_t index, double* point) override { return GivePoint(point, block_, index); }
};

class CText final : public EntityObject<IText, SketchText> {
 public:
  // Members are initialised in the order of their declaration, and format_ is built from font_, so
  // font_ must stay declared before it. The outlines become objects here, once, and not at each
  // request.
  CText(std::recursive_mutex& lock, const SketchText& text, TextFormatBlock font)
      : EntityObject(lock, text),
        font_(std::move(font)),
        format_(lock, font_),
        outlines_(ObjectsFor<CTextPolyline>(lock, text.outlines)) {}

  READER_RES GetPosition(double* point) override { return GivePoint(point, block_.position); }
  READER_RES GetString(WideChar** text) override { return Give(text, block_.text); }
  // The format is a member, and its address is what is given, so it lives no longer than this
  // text.
  READER_RES GetTextFormat(ITextFormat** format) override { return Give(format, &format_); }
  READER_RES GetPolylineCount(std::uint32_t* count) override { return Give(count, outlines_.size()); }
  READER_RES GetPolyline(std::int32_t index, ITextPolyline** outline) override {
    return Item(outlines_, index, outline);
  }
  READER_RES GetEntityFlag(std::uint8_t* flag) override { return Give(flag, block_.followsCurves); }

 private:
  const std::optional<TextFormatBlock> font_;
  CSWTextFormat format_;
  std::deque<CTextPolyline> outlines_;
};
