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
Json Flag(Entity& entity, READER_RES (Entity::*get)(std::uint8_t*)) {
  std::uint8_t flag = 0;
  (entity.*get)(&flag);
  return flag != 0;
}

template <class Entity>
Json Points(Entity& entity, READER_RES (Entity::*count)(std::uint32_t*),
            READER_RES (Entity::*get)(std::int32_t, double*)) {
  std::uint32_t size = 0;
  (entity.*count)(&size);
  std::vector<std::array<double, 3>> points(size);
  for (std::uint32_t i = 0; i < size; ++i) (entity.*get)(static_cast<std::int32_t>(i), points[i].data());
  return points;
}

template <class Owner, class Item, class Describe>
Json List(Owner& owner, READER_RES (Owner::*count)(std::uint32_t*),
          READER_RES (Owner::*get)(std::int32_t, Item**), Describe describe) {
  std::uint32_t size = 0;
  (owner.*count)(&size);
  Json list = Json::array();
  for (std::uint32_t i = 0; i < size; ++i) {
    Item* item = nullptr;
    if ((owner.*get)(static_cast<std::int32_t>(i), &item) == READER_RES_OK) list.push_back(describe(*item));
  }
  return list;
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
  Json it = {{"order", Number<std::uint32_t>([&](auto* order) { return spline.GetOrder(order); })},
             {"controlPoints", Points(spline, &ISpline::GetControlPointCount, &ISpline::GetControlPoint)},
             {"closed", Flag(spline, &ISpline::GetSplineFlag)},
             {"construction", Flag(spline, &ISpline::GetEntityFlag)}};
  std::uint32_t count = 0;
  double* knots = nullptr;
  if (spline.GetKnots(&count, &knots) == READER_RES_OK) it["knots"] = std::vector(knots, knots + count);
  reader.DeleteMemory(knots);
  const auto points = static_cast<int>(it["controlPoints"].size());
  Add(it, "weights", Numbers(points, [&](double** weights) { return spline.GetWeights(weights); }));
  return it;
}

Json DescribeText(IText& text) {
  const auto describe = [](ITextPolyline& outline) {
    return Points(outline, &ITextPolyline::GetPointCount, &ITextPolyline::GetPoint);
  };
  return {{"text", Text([&](WideChar** string) { return text.GetString(string); })},
          {"position", Point(text, &IText::GetPosition)},
          {"outlines", List(text, &IText::GetPolylineCount, &IText::GetPolyline, describe)}};
}

void AddEntities(Json& it, ISketch& sketch) {
  it["points"] = List(sketch, &ISketch::GetPointCount, &ISketch::GetPoint, DescribePoint);
  it["lines"] = List(sketch, &ISketch::GetLineCount, &ISketch::GetLine, DescribeLine);
  it["arcs"] = List(sketch, &ISketch::GetArcCount, &ISketch::GetArc, DescribeArc);
  const auto addAny = [&](const char* name, auto... how) {
    if (Json list = List(sketch, how...); !list.empty()) it[name] = std::move(list);
  };
  addAny("ellipses", &ISketch::GetEllipseCount, &ISketch::GetEllipse, DescribeEllipse);
  addAny("parabolas", &ISketch::GetParabolaCount, &ISketch::GetParabola, DescribeCurve<IParabola>);
  addAny("conics", &ISketch::GetConicCount, &ISketch::GetConic, DescribeCurve<IConic>);
  addAny("splines", &ISketch::GetSplineCount, &ISketch::GetSpline, DescribeSpline);
  addAny("texts", &ISketch::GetTextCount, &ISketch::GetText, DescribeText);
}

}  // namespace

// Where one sketch cannot be read, the others are still counted.
Json ReadSketches(const Document& document) {
  Json sketches =
      List(*document.model, &IModelDoc::GetSketchCount, &IModelDoc::GetSketch, [&](ISketch& sketch) {
        Json it = {{"name", Text([&](WideChar** name) { return sketch.GetName(name); })},
                   {"id", Number<std::uint32_t>([&](auto* id) { return sketch.GetFeatureId(id); })},
                   {"inSpace", Flag(sketch, &ISketch::HasStoredTransform)},
                   {"suppressed", Flag(sketch, &ISketch::GetFeatureFlag)},
                   {"transform", Numbers(16, [&](double** matrix) { return sketch.GetTransform(matrix); })}};
        if (document.withBulk) AddEntities(it, sketch);
        return it;
      });
  return sketches.empty() ? Json() : std::move(sketches);
}
