#include "host/sections/Sketches.h"

#include <array>

#include "api/Sketches.h"
#include "host/Ask.h"

namespace {

template <class Entity>
Json Point(Entity& entity, READER_RES (Entity::*get)(double*)) {
  std::array<double, 3> point{};
  return (entity.*get)(point.data()) == READER_RES_OK ? Json(point) : Json();
}

template <class Entity>
Json Points(Entity& entity, READER_RES (Entity::*count)(std::uint32_t*),
            READER_RES (Entity::*get)(std::int32_t, double*)) {
  const std::uint32_t size = Ask(entity, count);
  std::vector<std::array<double, 3>> points(size);
  for (std::uint32_t i = 0; i < size; ++i) (entity.*get)(static_cast<std::int32_t>(i), points[i].data());
  return points;
}

Json DescribePoint(IPoint& point) { return Point(point, &IPoint::GetCoordinates); }

Json DescribeLine(ILine& line) {
  return {{"start", Point(line, &ILine::GetStartPoint)},
          {"end", Point(line, &ILine::GetEndPoint)},
          {"construction", Flag(line, &ILine::GetEntityFlag2)}};
}

Json DescribeArc(IArc& arc) {
  Json it = {{"start", Point(arc, &IArc::GetStartPoint)},
             {"end", Point(arc, &IArc::GetEndPoint)},
             {"centre", Point(arc, &IArc::GetCenterPoint)},
             {"clockwise", Flag(arc, &IArc::IsReversed)},
             {"construction", Flag(arc, &IArc::GetEntityFlag)}};
  Add(it, "normal", Point(arc, &IArc::GetNormal));
  return it;
}

template <class Curve>
Json DescribeCurve(Curve& curve) {
  Json points = Json::array();
  for (const auto get : {&Curve::GetPoint1, &Curve::GetPoint2, &Curve::GetPoint3, &Curve::GetPoint4})
    points.push_back(Point(curve, get));
  return {{"points", points}, {"construction", Flag(curve, &Curve::GetEntityFlag)}};
}

Json DescribeEllipse(IEllipse& ellipse) {
  Json it = DescribeCurve(ellipse);
  it["points"].push_back(Point(ellipse, &IEllipse::GetPoint5));
  it["clockwise"] = Flag(ellipse, &IEllipse::IsReversed);
  return it;
}

Json DescribeSpline(ISpline& spline) {
  Json it = {{"order", Get(spline, &ISpline::GetOrder)},
             {"controlPoints", Points(spline, &ISpline::GetControlPointCount, &ISpline::GetControlPoint)},
             {"closed", Flag(spline, &ISpline::GetSplineFlag)},
             {"construction", Flag(spline, &ISpline::GetEntityFlag)}};
  Add(it, "knots", Block(spline, &ISpline::GetKnots));
  Add(it, "weights", Block(Ask(spline, &ISpline::GetControlPointCount), spline, &ISpline::GetWeights));
  return it;
}

Json DescribeText(IText& text) {
  const auto describe = [](ITextPolyline& outline) {
    return Points(outline, &ITextPolyline::GetPointCount, &ITextPolyline::GetPoint);
  };
  return {{"text", Get(text, &IText::GetString)},
          {"position", Point(text, &IText::GetPosition)},
          {"outlines", List(text, &IText::GetPolylineCount, &IText::GetPolyline, describe)}};
}

void AddEntities(Json& it, ISketch& sketch) {
  it["points"] = List(sketch, &ISketch::GetPointCount, &ISketch::GetPoint, DescribePoint);
  it["lines"] = List(sketch, &ISketch::GetLineCount, &ISketch::GetLine, DescribeLine);
  it["arcs"] = List(sketch, &ISketch::GetArcCount, &ISketch::GetArc, DescribeArc);
  const auto addAny = [&](const char* name, auto... how) {
    Add(it, name, UnlessEmpty(List(sketch, how...)));
  };
  addAny("ellipses", &ISketch::GetEllipseCount, &ISketch::GetEllipse, DescribeEllipse);
  addAny("parabolas", &ISketch::GetParabolaCount, &ISketch::GetParabola, DescribeCurve<IParabola>);
  addAny("conics", &ISketch::GetConicCount, &ISketch::GetConic, DescribeCurve<IConic>);
  addAny("splines", &ISketch::GetSplineCount, &ISketch::GetSpline, DescribeSpline);
  addAny("texts", &ISketch::GetTextCount, &ISketch::GetText, DescribeText);
}

Json DescribeSketch(ISketch& sketch, bool withBulk) {
  Json it = {{"name", Get(sketch, &ISketch::GetName)},
             {"id", Get(sketch, &ISketch::GetFeatureId)},
             {"inSpace", Flag(sketch, &ISketch::HasStoredTransform)},
             {"suppressed", Flag(sketch, &ISketch::GetFeatureFlag)},
             {"transform", Block(16, sketch, &ISketch::GetTransform)}};
  if (withBulk) AddEntities(it, sketch);
  return it;
}

}  // namespace

// Where one sketch cannot be read, the others are still counted.
Json ReadSketches(const Document& document) {
  return UnlessEmpty(List(*document.model, &IModelDoc::GetSketchCount, &IModelDoc::GetSketch,
                          [&](ISketch& sketch) { return DescribeSketch(sketch, document.withBulk); }));
}
