#include "schema/sketches/SketchGeometry.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <utility>

#include "platform/Lookup.h"

namespace {

using List = HandleClasses::List;

struct CurveList {
  std::vector<CurveRecord> EntityLists::*stored;
  std::vector<SketchCurve> SketchGeometry::*shown;
  std::size_t points;
};
// In the order of HandleClasses::List.
constexpr CurveList kCurveLists[] = {
    {&EntityLists::lines, &SketchGeometry::lines, 2},
    {&EntityLists::arcs, &SketchGeometry::arcs, 3},
    {&EntityLists::ellipses, &SketchGeometry::ellipses, 5},
    {&EntityLists::parabolas, &SketchGeometry::parabolas, 4},
};

constexpr std::pair<std::string_view, List> kHandleNames[] = {
    {"sgLineHandle", List::Lines},       {"sgArcHandle", List::Arcs},
    {"sgEllipseHandle", List::Ellipses}, {"sgParabolaHandle", List::Parabolas},
    {"sgConicHandle", List::Parabolas},  {"sgSplineHandle", List::Splines},
};

constexpr std::uint16_t kConstruction = 12;  // a kind

bool StandsAlone(const PointRecord& point) {
  return point.id != -1 && IsAmong(point.kind, {4, 260}) && IsAmong(point.use, {0, 1, 3, 4, 12, 14});
}

// For each number of a class: how often it fits each list, and last how often it occurs.
using Votes = std::map<std::uint32_t, std::array<std::int64_t, List::None + 1>>;

void Vote(const EntityLists& lists, Votes& votes) {
  const auto forCurve = [&](int list, std::size_t curve, const auto& points) {
    for (const std::size_t point : points) {
      if (point >= lists.points.size()) continue;
      for (const SketchHandle& handle : lists.points[point].curves) {
        if (std::cmp_equal(handle.number, curve)) ++votes[handle.type.number][list];
      }
    }
  };
  for (int list = 0; list < List::Splines; ++list) {
    const std::vector<CurveRecord>& curves = lists.*kCurveLists[list].stored;
    for (std::size_t i = 0; i < curves.size(); ++i) {
      const bool isClosed = curves[i].points[0] == curves[i].points[1];
      forCurve(list, i, std::span(curves[i].points).first(kCurveLists[list].points).subspan(isClosed));
    }
  }
  for (std::size_t i = 0; i < lists.splines.size(); ++i) forCurve(List::Splines, i, lists.splines[i].points);
  for (const PointRecord& point : lists.points) {
    for (const SketchHandle& handle : point.curves) ++votes[handle.type.number][List::None];
  }
}

// With the order, as many of them as begin and end it.
std::vector<double> UniformKnots(std::int64_t points, std::int64_t order) {
  std::vector<double> knots;
  const auto pieces = static_cast<double>(points - order + 1);
  for (std::int64_t i = 0; i < points + order; ++i)
    knots.push_back(std::clamp(static_cast<double>(i - order + 1) / pieces, 0.0, 1.0));
  return knots;
}

class Builder {
 public:
  Builder(const SketchRecord& record, const HandleClasses& handles)
      : lists_(record.lists), isUsed_(lists_.points.size()) {
    for (const PointRecord& point : lists_.points) {
      for (const SketchHandle& handle : point.curves) {
        if (handle.type) named_.emplace_back(handles.Of(handle.type), handle.number);
      }
    }
    std::ranges::sort(named_);
    for (const std::int32_t point : lists_.usedPoints) Use(point);
    for (const SketchHandle& handle : record.ofSlots) {
      if (handles.Of(handle.type) == List::None) Use(handle.number);
    }
  }

  std::optional<SketchGeometry> Build() {
    for (const List list : {List::Lines, List::Arcs, List::Ellipses, List::Parabolas}) {
      const std::vector<CurveRecord>& curves = lists_.*kCurveLists[list].stored;
      for (std::uint32_t id = 0; id < curves.size(); ++id) {
        if (IsShown(curves[id], list, id) && !AddCurve(curves[id], list, id)) return std::nullopt;
      }
    }
    for (std::uint32_t id = 0; id < lists_.splines.size(); ++id) {
      const SplineRecord& spline = lists_.splines[id];
      if (!IsShown(spline, List::Splines, id)) continue;
      if (!std::ranges::is_sorted(spline.knots)) return std::nullopt;
      AddSpline({spline, id, spline.kind == kConstruction});
    }
    for (std::uint32_t id = 0; id < lists_.texts.size(); ++id) built_.texts.push_back({lists_.texts[id], id});
    for (std::uint32_t id = 0; id < lists_.points.size(); ++id) {
      if (StandsAlone(lists_.points[id])) built_.points.push_back({id, lists_.points[id].at, isUsed_[id]});
    }
    return std::move(built_);
  }

 private:
  bool Has(std::int64_t point) const { return point >= 0 && point < std::ssize(lists_.points); }
  void Use(std::int64_t point) {
    if (Has(point)) isUsed_[point] = true;
  }

  // Curves that no point names were deleted, or are hidden images of the model's edges.
  bool IsShown(const EntityRecord& entity, List list, std::uint32_t id) const {
    if (entity.id == -1 || IsAmong(entity.kind, {0, 1, 8})) return false;
    return IsAmong(entity.kind, {kConstruction, 76, 140}) ||
           std::ranges::binary_search(named_, std::pair(list, static_cast<std::int32_t>(id)));
  }

  bool AddCurve(const CurveRecord& record, List list, std::uint32_t id) {
    SketchCurve curve{
        .id = id, .isConstruction = record.kind == kConstruction, .isReversed = record.isReversed};
    for (std::size_t i = 0; i < kCurveLists[list].points; ++i) {
      if (!Has(record.points[i])) return false;
      curve.points[i] = lists_.points[record.points[i]].at;
      Use(record.points[i]);
    }
    curve.hasHiddenEnds =
        !StandsAlone(lists_.points[record.points[0]]) && !StandsAlone(lists_.points[record.points[1]]);
    if (list == List::Arcs) {
      const Vector& centre = curve.points[2];
      if (!(std::abs(Distance(curve.points[0], centre) - Distance(curve.points[1], centre)) <= 1e-7))
        return false;
      if (Has(record.normal)) curve.normal = Normalized(lists_.points[record.normal].at - centre);
    }
    (record.isConic ? built_.conics : built_.*kCurveLists[list].shown).push_back(curve);
    return true;
  }

  // One that a host could not evaluate is left out.
  void AddSpline(SketchSpline spline) {
    if (spline.controlPoints.empty()) {
      for (const std::int32_t point : spline.points) {
        if (!Has(point)) return;
        spline.controlPoints.push_back(lists_.points[point].at);
      }
    }
    const std::int64_t points = std::ssize(spline.controlPoints);
    if (!spline.order) spline.order = std::ssize(spline.points);
    if (spline.order < 1 || spline.order > points) return;
    if (spline.weights) {
      if (std::ssize(*spline.weights) < points) return;
      spline.weights->resize(points);
    }
    if (spline.knots.empty()) spline.knots = UniformKnots(points, *spline.order);
    built_.splines.push_back(std::move(spline));
  }

  const EntityLists& lists_;
  std::vector<std::pair<List, std::int32_t>> named_;  // sorted
  std::vector<bool> isUsed_;
  SketchGeometry built_;
};

}  // namespace

// The best fits come first, and a list has one class; that of the parabolas has the conics' too.
HandleClasses::HandleClasses(const std::vector<const SketchRecord*>& records) {
  Votes votes;
  for (const SketchRecord* record : records) Vote(record->lists, votes);
  votes.erase(0);
  std::vector<std::tuple<std::int64_t, int, std::uint32_t>> fits;
  for (const auto& [number, counts] : votes) {
    for (int list = 0; list < None; ++list) {
      if (2 * counts[list] > counts[None]) fits.emplace_back(-counts[list], list, number);
    }
  }
  std::ranges::sort(fits);
  int free[] = {1, 1, 1, 2, 1};
  for (const auto& [score, list, number] : fits) {
    if (free[list] > 0 && byNumber_.emplace(number, static_cast<List>(list)).second) --free[list];
  }
}

List HandleClasses::Of(const StoredTag& type) const {
  if (const auto found = byNumber_.find(type.number); found != byNumber_.end()) return found->second;
  for (const auto& [name, list] : kHandleNames) {
    if (name == type.className) return list;
  }
  return None;
}

std::optional<SketchGeometry> BuildGeometry(const SketchRecord& record, const HandleClasses& handles) {
  return Builder(record, handles).Build();
}
