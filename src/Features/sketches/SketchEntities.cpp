/*
 * Reads the entities of a sketch list by list, in the fixed order that Read sets out. A list
 * begins with a count but with no length in bytes, so each reader must consume its entity exactly
 * or all later ones are misread. Points come first because they set lists_.isInSpace, on which
 * widths in splines depend. Texts, ellipses and newer splines also add the points that they use to
 * lists_.usedPoints. For splines, the form and the kind of their point list choose between several
 * layouts.
 */
#include "Features/sketches/SketchEntities.h"

#include <algorithm>
#include <numeric>

#include "archive/LayoutText.h"
#include "platform/Lookup.h"

namespace {

constexpr int kInBlock = 0x40;  // in the type of a point

std::int16_t I16(CDataParser& in) { return in.Read<std::int16_t>(); }
std::int32_t I32(CDataParser& in) { return in.Read<std::int32_t>(); }

// The product is taken in 64 bits, so a large 32-bit count can't overflow it. A negative count
// skips nothing: -1 with a size of 24 gives 0 bytes.
void Skip(CDataParser& in, std::int64_t count, int size) { in.Skip(std::max<std::int64_t>(count, 0) * size); }

template <class Value>
std::vector<Value> ReadValues(CDataParser& in, std::int64_t count) {
  // A value takes at least one byte, so a count above the bytes left can't be right. Failing here
  // comes before the multiplication and the allocation, and the caller then gets an empty list.
  if (count > in.Left()) in.Fail();
  const Bytes bytes = in.ReadBytes(in ? count * std::int64_t{sizeof(Value)} : 0);
  std::vector<Value> values(bytes.size() / sizeof(Value));
  if (!values.empty()) std::memcpy(values.data(), bytes.data(), bytes.size());
  return values;
}

std::vector<double> ReadWeights(CDataParser& in, std::int32_t count) {
  in.Skip(20);
  return ReadValues<double>(in, count);
}

}  // namespace

EntityLists EntityReader::Read() {
  ReadList(lists_.points, &EntityReader::ReadPoint);
  ReadList(lists_.lines, &EntityReader::ReadLine);
  ReadList(lists_.texts, &EntityReader::ReadText);
  // The word is read before the version is tested, so older documents consume it too.
  if (I32(in_) != 0 && in_.Version() > 4400) in_.Fail();  // a list that no document fills
  ReadList(lists_.arcs, &EntityReader::ReadArc);
  ReadList(lists_.ellipses, &EntityReader::ReadEllipse);
  ReadList(lists_.parabolas, &EntityReader::ReadParabola);
  // Peeked, because ReadList reads the same word as its count. ReadSpline lowers the number on
  // entry, so within a spline it tells how many are still to come.
  splinesLeft_ = in_.Peek<std::int32_t>();
  ReadList(lists_.splines, in_.Version() > 4400 ? &EntityReader::ReadSpline : &EntityReader::PassOldSpline);
  // Moves the lists out, so one reader serves for one call.
  return std::move(lists_);
}

template <class Record>
void EntityReader::ReadList(std::vector<Record>& list, void (EntityReader::*read)(Record&)) {
  const std::int32_t count = I32(in_);
  if (count < 0) in_.Fail();
  // The entity is appended first and filled in place, so a read that fails midway leaves a partly
  // filled entity at the end.
  in_.Times(count, [&] { (this->*read)(list.emplace_back()); });
}

// Gives the form of the entity.
std::uint16_t EntityReader::ReadHead(EntityRecord& entity) {
  entity.id = in_.Peek<std::int32_t>(4);
  in_.Pass("entityhead");
  PassExtension();
  in_.Read(&entity.kind);
  const auto form = in_.Read<std::uint16_t>();
  in_.Read(&entity.role);
  in_.Pass("skip4 entityend");
  return form;
}

// What all curves begin with. Gives the form as well.
std::uint16_t EntityReader::ReadEnds(CurveRecord& curve) {
  in_.Skip(2);
  const std::uint16_t form = ReadHead(curve);
  in_.Read(&curve.points[0]);
  in_.Read(&curve.points[1]);
  in_.Skip(curve.points[1] == 0xFFFF ? 16 : 12);
  return form;
}

// Its type tells how many coordinates it has, and so whether the sketch lies in space.
void EntityReader::ReadPoint(PointRecord& point) {
  in_.Skip(2);
  ReadHead(point);
  // A stored 0x42 is type 2 with the block bit, a stored 2 the same type without it. One point
  // with the bit is enough to mark the whole sketch.
  const int stored = I16(in_), type = stored & ~kInBlock;
  lists_.isOfBlock |= stored != type;
  const bool isInSpace = IsAmong(type, {2, 6, 10, 14});
  // Up to version 4400, a point of a type not listed here has no coordinates. It also leaves
  // lists_.isInSpace as the points before it have set it.
  if (isInSpace || in_.Version() > 4400 || IsAmong(type, {18, 22, 26, 30, 31})) {
    lists_.isInSpace = isInSpace;
    for (int i = 0; i < (isInSpace ? 3 : 2); ++i) in_.Read(&point.at[i]);
  }
  in_.Read(&point.use);
  in_.Read(&point.secondUse);
  for (SketchHandle& curve : point.curves) curve = ReadHandle();
  // Peeked, since the skip below covers this word. That skip goes by the state of the sketch, so a
  // point without coordinates takes the width of those before it.
  point.isExcluded = in_.Peek<std::uint16_t>() != 0;
  in_.Skip(lists_.isInSpace ? 58 : 42);
}

void EntityReader::ReadLine(CurveRecord& line) {
  const int form = ReadEnds(line);
  // A line of form 0x200 takes 2 + 24 = 26 bytes above version 3400 and 24 up to it; one of a form
  // not listed takes 2 or none.
  in_.Skip((in_.Version() > 3400 ? 2 : 0) + (IsAmong(form, {0x200, 0x210, 0x250}) ? 24 : 0));
}

void EntityReader::ReadArc(CurveRecord& arc) {
  ReadEnds(arc);
  arc.isReversed = I32(in_) == -1;
  in_.Read(&arc.points[2]);
  in_.Read(&arc.normal);
  in_.Skip(12);
}

void EntityReader::ReadEllipse(CurveRecord& ellipse) {
  ReadEnds(ellipse);
  ellipse.isReversed = I32(in_) == -1;
  for (const int i : {2, 3, 4}) in_.Read(&ellipse.points[i]);
  in_.Times(2, [&] { lists_.usedPoints.push_back(I16(in_)); });
}

void EntityReader::ReadParabola(CurveRecord& parabola) {
  ReadEnds(parabola);
  // Such old documents give just the two ends here, so points 2 and 3 keep their defaults.
  if (in_.Version() < 3100) return in_.Skip(8);
  // A stored -2 marks a conic. It has 8 bytes before its two points, where a parabola has them
  // behind, and it stores the points in the opposite order; both layouts are equally long.
  parabola.isConic = in_.Peek<std::int32_t>() == -2;
  if (parabola.isConic) in_.Skip(8);
  in_.Read(&parabola.points[parabola.isConic ? 3 : 2]);
  in_.Skip(2);
  in_.Read(&parabola.points[parabola.isConic ? 2 : 3]);
  if (!parabola.isConic) in_.Skip(8);
  in_.Pass("skip12 [>5000 f64]");
}

void EntityReader::ReadText(TextRecord& text) {
  EntityRecord head;
  ReadHead(head);
  lists_.usedPoints.push_back(I16(in_));
  in_.Pass("skip14 [>4400 ?obj<moDimText_c>(str)] [<=4400 obj<moDimText_c> str]", objects_);
  in_.Read(&text.position);
  in_.Skip(4);
  text.font = ReadFont();
  in_.Read(&text.word3);
  in_.Skip(32);
  const std::vector<std::int32_t> letters = ReadOutlines(text);
  text.flag1 = in_.Peek<std::uint8_t>();
  in_.Skip(8);
  // Must be taken before PlaceOutlines, which overwrites the position of a text along curves. The
  // older layout below depends on the stored one.
  const bool liesAtOrigin = text.position == Vector{};
  PlaceOutlines(text, letters);
  in_.Skip(16);
  if (in_.Version() > 4400) {
    in_.Skip(30);
    if (text.followsCurves) PassCurvesOfText();
    text.text = in_.ReadCString();
    return in_.Skip(8);
  }
  const std::int32_t size = I32(in_);
  in_.Pass("[>2200 skip6] [>3400 skip20]");
  // In the older layout, a text with a position other than the origin ends here.
  if (!liesAtOrigin) return;
  in_.Pass("obj<suObArray> u16 [>3400 skip6] [>3100 {u32: u8}]", objects_);
  if (in_.Version() <= 3100) Skip(in_, size, 1);
}

// Gives the number of outlines that each letter has.
std::vector<std::int32_t> EntityReader::ReadOutlines(TextRecord& text) {
  // Letters of {1, 2} make 3 outlines, so 3 numbers follow that are not kept, then 3 counts of
  // points, then 3 runs of points. The sum is taken in 64 bits because damaged counts could
  // overflow 32.
  std::vector<std::int32_t> letters = ReadValues<std::int32_t>(in_, I32(in_));
  const std::int64_t count = std::accumulate(letters.begin(), letters.end(), std::int64_t{0});
  ReadValues<std::int32_t>(in_, count);
  for (const std::int32_t points : ReadValues<std::int32_t>(in_, count))
    text.outlines.push_back(ReadValues<Vector>(in_, points));
  return letters;
}

// Along curves, every few letters have a place of their own.
void EntityReader::PlaceOutlines(TextRecord& text, const std::vector<std::int32_t>& letters) {
  const std::vector<Vector> places = ReadValues<Vector>(in_, I32(in_));
  // A text without places keeps its position, and neither the skipped block nor the second flag is
  // stored for it.
  if (places.empty()) return;
  text.followsCurves = true;
  text.position = places.front();
  auto letter = letters.begin();
  auto outline = text.outlines.begin();
  // Each place has a count of letters, and its coordinates are added to the points of their
  // outlines. Both iterators run on from place to place: with letters of {1, 2} and a count of 2,
  // the first place moves 3 outlines and the next begins at the third letter. The tests against
  // the ends hold when the counts promise more than there is.
  for (const Vector& place : places) {
    for (std::int32_t left = I32(in_); left > 0 && letter != letters.end(); --left, ++letter) {
      for (std::int32_t i = 0; i < *letter && outline != text.outlines.end(); ++i, ++outline) {
        for (Vector& point : *outline) std::ranges::transform(point, place, point.begin(), std::plus());
      }
    }
  }
  Skip(in_, std::ssize(places), 24);
  text.flag2 = in_.Peek<std::uint8_t>();
  in_.Skip(8);
}

void EntityReader::PassCurvesOfText() { in_.Pass("a:obj<suObArray> !a(u8) ?a(skip6 {u32: u8})", objects_); }

void EntityReader::ReadSpline(SplineRecord& spline) {
  --splinesLeft_;
  splineForm_ = I16(in_);
  ReadHead(spline);
  in_.Pass("u16 ?u16=-1(u32) skip18");
  const SplineList list = ReadSplineList(spline);
  lists_.usedPoints.insert(lists_.usedPoints.end(), spline.points.begin(), spline.points.end());
  in_.Skip(86);
  spline.knots = ReadValues<double>(in_, I32(in_));
  spline.controlPoints = ReadValues<Vector>(in_, I32(in_));
  // Control points stored in the spline itself decide first. Without them, the form and the kind
  // of the list tell whether they follow elsewhere, are absent, or give way to points that the
  // spline goes through.
  if (!spline.controlPoints.empty()) {
    // A spline has as many knots as control points plus its order: 8 knots and 4 control points
    // give order 4, a cubic.
    spline.order = std::ssize(spline.knots) - std::ssize(spline.controlPoints);
    ReadFit(spline);
  } else if (IsAmong(splineForm_, {0, 1, 4, 16}) && list == SplineList::Control) {
    in_.Skip(20);
    ReadControlPoints(spline);
  } else if (splineForm_ == 8 && list != SplineList::Fit) {
    in_.Skip(20);
  } else {
    ReadFitWithoutControlPoints(spline);
  }
  in_.Pass("{u16: f64} skip12");
  ReadSplineEnd(spline);
}

// The points that a spline goes through, behind their parameters.
void EntityReader::PassFit(std::int64_t points, std::int64_t more) {
  // The flag counts as 1, so in space there is one parameter fewer. For 3 points and `more` = 2, a
  // flat sketch skips 5 * 8 + 3 * 22 = 106 bytes, one in space 4 * 8 + 3 * 30 = 122.
  Skip(in_, more - lists_.isInSpace + points, 8);
  Skip(in_, points, lists_.isInSpace ? 30 : 22);
}

// A rational spline has its weights in their place.
void EntityReader::ReadFit(SplineRecord& spline) {
  in_.Skip(4);
  const std::int32_t points = I32(in_), more = I32(in_);
  // A count of -1 marks the rational spline; `more` is read all the same but has no use then.
  if (points == -1) {
    in_.Skip(4);
    spline.weights = ReadWeights(in_, I32(in_));
    return in_.Skip(8);
  }
  PassFit(points, more);
  in_.Skip(12);
  // No count or flag announces the equations, so the marker of a string has to tell whether they
  // are there.
  if (in_.StartsWith(kTextMarker)) in_.Pass("str*6 skip128");  // the equations that it follows
  in_.Skip(4);
}

void EntityReader::ReadFitWithoutControlPoints(SplineRecord& spline) {
  in_.Skip(4);
  const std::int32_t points = I32(in_), more = I32(in_);
  if (splineForm_ == 8 && points == 0) return in_.Skip(8);
  if (points != -1) {
    PassFit(points, more);
  } else {
    in_.Skip(4);
    if (const std::int32_t count = I32(in_)) spline.weights = ReadWeights(in_, count);
  }
  // These bytes follow points or weights. They are absent when the spline is marked as rational
  // but its count of weights is 0.
  if (points != -1 || spline.weights) in_.Skip(4);
  in_.Skip(splineForm_ == 8 ? 12 : 2);
}

// The control points that belong to a list of them.
void EntityReader::ReadControlPoints(SplineRecord& spline) {
  // Declarators are evaluated from left to right, so the four numbers are read in stored order.
  const std::int64_t dimension = I16(in_), order = I16(in_), points = I16(in_), isPeriodic = I16(in_);
  spline.order = order;
  spline.controlPoints = ReadValues<Vector>(in_, points);
  // With 6 points of order 4 there are 10 knots, or 7 if the spline is periodic.
  spline.knots = ReadValues<double>(in_, isPeriodic != 0 ? points + 1 : order + points);
  if (dimension >= order) Skip(in_, points, 8);
}

void EntityReader::ReadSplineEnd(SplineRecord& spline) {
  switch (splineForm_) {
    case 8:
      return in_.Skip(6);
    case 16:
      return in_.Skip(8);
    case 32:
      return in_.Skip(15);
    case 40:
      return in_.Pass("skip7 {u32: u8} skip14");
    case 264:
      return PassFacesOfSpline();
    case 128:  // one piece with a polygon of control points
      // A single piece has as many control points as its order, so 4 points make a cubic.
      spline.order = std::ssize(spline.points);
      return in_.Skip(10);
    case 640:  // several pieces of the degrees 3, 5 and 7
    case 1152:
    case 2176:
      // The order is one above the degree: form 1152, of degree 5, gives 6.
      spline.order = splineForm_ == 640 ? 4 : splineForm_ == 1152 ? 6 : 8;
      return in_.Skip(10);
    default:
      return in_.Pass("u16 ?u16(skip6 {u32: u8}) u32");
  }
}

void EntityReader::PassFacesOfSpline() {
  in_.Pass("skip14 obj skip6 {u32: u8} {u32: f64} skip12 {u32: f64} skip8 {u32: skip24}", objects_);
  const std::int32_t points = I32(in_), more = I32(in_);
  if (points == -1) {
    in_.Skip(4);
    const std::int64_t first = I32(in_);
    // The first count has its own variable, which fixes the order of the two reads and makes the
    // sum 64 bits wide. As in PassFit, space takes one value fewer.
    Skip(in_, first + I32(in_) - lists_.isInSpace, 8);
    in_.Skip(4);
  } else {
    PassFit(points, more);
  }
  in_.Pass("skip10 {u32: u8} skip12 {u32: u32 obj}", objects_);
}

// Reads a spline up to version 4400. Most of it is stepped over, but the head is kept, and so are
// control points, order and knots where the list is one of control points.
void EntityReader::PassOldSpline(SplineRecord& spline) {
  const int form = I16(in_);
  ReadHead(spline);
  in_.Pass("skip20 [>3800 u16]");
  const SplineList list = ReadSplineList(spline);
  const bool isRational = I16(in_) != 0;
  in_.Skip(30);
  // Stored inverted, and needed only after the stretches that depend on the version, so it is held
  // until then.
  const bool hasControlPoints = I32(in_) == 0;
  in_.Skip(48);
  if (in_.Version() > 2200) {
    in_.Pass("u16 {u32: f64}");
    const std::int32_t controlPoints = I32(in_);
    Skip(in_, controlPoints, 24);
    in_.Skip(controlPoints == 0 ? 8 : 4);
    if (controlPoints != 0) {
      // Read into a variable first, because C++ doesn't fix the order in which arguments are
      // evaluated.
      const std::int32_t points = I32(in_);
      PassFit(points, I32(in_));
      if (lists_.isInSpace) in_.Pass("[>2500 u32]");
    }
  }
  in_.Pass("[<2500 {u32: f64}] [>=2500 u32]");
  // The read stands first in the condition, so its word is consumed for a rational spline too.
  if (I32(in_) != 0 || isRational) in_.Pass("[>2500 u32]");
  in_.Pass("[>3400 u32]");
  if (list == SplineList::Control) {
    if (hasControlPoints) ReadControlPoints(spline);
    in_.Pass("{u16: f64}");
  }
  in_.Pass("[>2800 skip14]");
  form == 40 ? in_.Pass("[>2500 u16 [>3100 u8] [>3800 u32] {u32: u8} skip14]")
             : in_.Pass("[>3100 ?u16(u8 {u32: u8})] [>3800 u32]");
}
