// The record of a pattern or a mirror has lists of the features and faces that it repeats and of the
// instances that it leaves out. Its dimensions follow, and what was selected as direction, axis, sketch or
// plane.

#include "featuredetail/Patterns.h"

#include <algorithm>
#include <functional>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "document/SolidWorksDoc.h"
#include "featuredetail/DetailScan.h"

namespace {

bool PassListTag(CDataParser& in, const StoredTag& list) { return ReadStoredTag(in) == list; }

// Moves to the count of the faces and gives that of the features: these were written sooner, so that their
// list holds only numbers, and another list follows it at once.
std::optional<int> FindSeeds(CDataParser& in, const StoredTag& list) {
  if (!list) return std::nullopt;
  // Each of those in a hostile list looks like the start of another.
  std::int64_t numbersLeft = 8 * in.Left();
  for (CDataParser at = in; at.Left() > 0 && numbersLeft > 0; at.Skip(1)) {
    CDataParser seeds = at;
    if (!PassListTag(seeds, list)) continue;
    const int count = seeds.Read<std::uint16_t>();
    int left = count;
    while (left > 0 && ReadStoredTag(seeds).IsReference()) --left;
    numbersLeft -= count - left;
    if (left > 0 || !PassListTag(seeds, list)) continue;
    in = seeds;
    return count;
  }
  return std::nullopt;
}

// An instance has one number in the circular patterns of older documents.
std::vector<Pattern::Place> ReadLeftOut(CDataParser& in, bool hasTwoNumbers) {
  std::vector<Pattern::Place> places;
  in.Times(in.Read<std::uint16_t>(), [&] {
    Pattern::Place& place = places.emplace_back();
    if (!PassTag(in)) return;
    in.Read(&place[0]);
    if (hasTwoNumbers) in.Read(&place[1]);
    in.Pass("[>5000 skip9]");
  });
  return places;
}

// Gives the place behind the lists, or behind as much of them as can be read.
CDataParser ReadLists(DetailScan& scan, const ScannedFeature& feature, Pattern& pattern,
                      bool hasTwoNumbers = true) {
  CDataParser in = feature.data;
  if (!PassSeeds(scan, in, pattern)) return in;
  CDataParser rest = in;
  if (!PassTag(rest)) return in;
  std::vector<Pattern::Place> leftOut = ReadLeftOut(rest, hasTwoNumbers);
  if (rest) pattern.leftOut = std::move(leftOut);
  return rest ? rest : in;
}

// Moves from selection to selection until `read` gives a value. Those of an assembly may have the id of the
// feature in place of the marker.
template <class Read>
auto FindSelection(CDataParser& in, const ScannedFeature& feature, Read read) -> decltype(read(in)) {
  const Bytes id = BytesOf(feature.head->id);
  for (const Bytes marker : {Bytes(kSelectionMarker), feature.isInAssembly ? id : Bytes()}) {
    for (CDataParser at = in; !marker.empty() && at.FindBytes(marker); at.Skip(marker.size())) {
      CDataParser geometry = at;
      PassSelectionMarker(geometry);
      if (const auto found = read(geometry); found && geometry) {
        in = geometry;
        return found;
      }
    }
  }
  return std::nullopt;
}

std::optional<CircularPattern::Axis> ReadLine(CDataParser& in) {
  in.Pass("[>3800 f64*2]");  // its ends
  CircularPattern::Axis line{in.Read<Vector>(), in.Read<Vector>(), false};
  in.Pass("u8 [=3800 f64*2]");
  return IsUnitVector(line.direction) ? std::optional(line) : std::nullopt;
}

std::optional<SelectedPlane> ReadPlane(CDataParser& in) {
  const SelectedPlane plane = ReadSelectedPlane(in);
  return IsUnitVector(plane.normal) ? std::optional(plane) : std::nullopt;
}

// A mirror of bodies has its plane by itself too, before a zero word and the list of the bodies.
std::optional<SelectedPlane> FindPlaneOfBodies(CDataParser in) {
  for (; in.Left() > 0 && !in.StartsWith(kSelectionMarker); in.Skip(1)) {
    CDataParser at = in;
    const SelectedPlane plane{at.Read<Vector>(), at.Read<Vector>()};
    if (at.Read<std::uint16_t>() == 0 && at.Read<std::uint16_t>() != 0 && IsUnitVector(plane.normal) &&
        ReadStoredTag(at))
      return plane;
  }
  return std::nullopt;
}

// Whether it has a direction.
bool ReadSpacing(const Dimension& dimension, PatternStep& step) {
  step.spacing = dimension.value;
  CDataParser in = dimension.rest;
  in.Pass("u32*3 [>3800 u16] [>9000 u16] skip72");  // the points that it measures
  if (in.Read<std::uint16_t>() == 0) return false;
  if (const auto direction = in.Read<Vector>(); IsUnitVector(direction)) step.direction = direction;
  return true;
}

// Each count is followed by its spacing. One that is linked to the dimension of another feature is missing.
void ReadLinearSteps(const Dimensions& dimensions, LinearPattern& pattern) {
  auto next = dimensions.begin();
  for (PatternStep& step : pattern.steps) {
    if (next != dimensions.end() && next->isCount) step.count = WholePart(next++->value);
    pattern.hasSecondDirection = next != dimensions.end() && !next->isCount && ReadSpacing(*next++, step);
  }
}

std::optional<bool> ReadFlagBehindDirections(CDataParser in, const ScannedFeature& feature) {
  if (!FindSelection(in, feature, ReadLine)) return std::nullopt;
  if (PassTag(in) && !FindSelection(in, feature, ReadLine)) return std::nullopt;
  const auto flag = in.Read<std::uint8_t>();
  return in && flag <= 1 ? std::optional(flag == 1) : std::nullopt;
}

// The record has count and spacing of each direction, the axis, and then the total angles. Of the two angles
// of a direction the KeyWords list the one that holds.
void ReadCircularSteps(const Dimensions& dimensions, const ScannedFeature& feature,
                       const CDataParser& behindAxis, CircularPattern& pattern) {
  // The place tells nothing without the axis, nor that of an angle which an equation has taken away. The
  // spacing is made right after its count, or else gets the name that was left free.
  const auto isTotal = [&](const Dimension& angle, const Dimension& count) {
    if (pattern.axis && !angle.isInEquation) return angle.rest.Position() > behindAxis.Position();
    return angle.key != std::int64_t{count.key} + 1 && angle.name != u"D2";
  };
  std::size_t counts = 0;
  std::vector<const Dimension*> angles;
  for (auto it = dimensions.begin(); it != dimensions.end(); ++it) {
    const bool followsSecondCount =
        counts == 2 && it[-1].isCount && (it->isInEquation || !isTotal(*it, it[-1]));
    if (it->isCount) {
      if (counts < 2) pattern.steps[counts++].count = WholePart(it->value);
    } else if (followsSecondCount) {
      pattern.steps[1].spacing = it->value;
    } else if (feature.Shown(*it)) {
      angles.push_back(&*it);
    }
  }
  for (std::size_t i = 0; i < angles.size() && i < 2; ++i) pattern.steps[i].spacing = angles[i]->value;
  pattern.isTotalAngle = !angles.empty() && isTotal(*angles[0], dimensions[0]);
}

std::vector<Vector> PointsIn(const Sketch& sketch) {
  std::vector<Vector> points;
  for (const PointRecord& point : sketch.record->lists.points) {
    const bool isAuthors = point.use == PointRecord::kPutByAuthor || point.role == PointRecord::kPutByAuthor;
    if (isAuthors && point.secondUse == 0 && !point.isExcluded && (point.kind & 0xFF) == EntityRecord::kDrawn)
      points.push_back(sketch.toModel * point.at);
  }
  return points;
}

// A vertex or the point of a sketch: either has its place twice.
std::optional<Vector> ReadPoint(CDataParser& in) {
  CDataParser ofSketch = in;
  if (const auto at = in.Read<Vector>(); IsSamePoint(at, in.Read<Vector>())) return at;
  ofSketch.Skip(31);
  const auto at = ofSketch.Read<Vector>();
  ofSketch.Skip(38);
  return IsSamePoint(at, ofSketch.Read<Vector>()) && ofSketch ? std::optional(at) : std::nullopt;
}

void ReadSketchPattern(DetailScan& scan, const ScannedFeature& feature, SketchPattern& pattern) {
  constexpr std::int64_t kSketchBeforeMarker = 32;
  CDataParser in = ReadLists(scan, feature, pattern);
  if (!in.FindBytes(kSelectionMarker)) return;
  CDataParser id = in;
  id.Back(kSketchBeforeMarker);
  if (const Sketch* sketch = scan.SketchOf(id.Read<std::int32_t>())) pattern.points = PointsIn(*sketch);
  PassSelectionMarker(in);
  in.Skip(4);
  pattern.isBaseCentroid = !PassTag(in);
  if (!pattern.isBaseCentroid) {
    pattern.base = FindSelection(in, feature, ReadPoint);
  } else if (const auto centroid = in.Read<Vector>(); in) {
    pattern.base = centroid;
  }
}

}  // namespace

bool PassSeeds(DetailScan& scan, CDataParser& in, Pattern& pattern) {
  const std::optional<int> features = FindSeeds(in, scan.ListTag());
  if (!features) return false;
  const int faces = in.Read<std::uint16_t>();
  pattern.isOfBodies = *features == 0 && faces == 0;
  CDataParser rest = in;
  rest.Times(faces, [&] { FindSelectedGeometry(rest); });
  if (faces > 0) rest.Skip(44);  // the rest of the last one
  rest.Skip(4);
  if (!rest) return false;
  in = rest;
  return true;
}

Listed<LinearPattern> ReadLinearPatterns(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  const auto read = [&](const ScannedFeature& feature, LinearPattern& pattern) {
    const CDataParser in = ReadLists(scan, feature, pattern);
    ReadLinearSteps(scan.DimensionsOf(feature), pattern);
    pattern.flag = ReadFlagBehindDirections(in, feature);
  };
  return ReadDetails<LinearPattern>(scan.OfClass("moLPattern_c"), read);
}

Listed<CircularPattern> ReadCircularPatterns(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  const auto read = [&](const ScannedFeature& feature, CircularPattern& pattern) {
    pattern.hasSecondPlaces = root.Version() > 9000;
    CDataParser in = ReadLists(scan, feature, pattern, pattern.hasSecondPlaces);
    pattern.axis = FindSelection(in, feature, ReadLine);
    if (pattern.axis) pattern.axis->flag = in.Read<std::uint8_t>() != 0;
    ReadCircularSteps(scan.DimensionsOf(feature), feature, in, pattern);
  };
  return ReadDetails<CircularPattern>(scan.OfClass("moCirPattern_c"), read);
}

Listed<SketchPattern> ReadSketchPatterns(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  return ReadDetails<SketchPattern>(
      Unsuppressed(scan.OfClass("moSketchPattern_c")),
      [&](const ScannedFeature& it, SketchPattern& to) { ReadSketchPattern(scan, it, to); });
}

// The KeyWords give both classes one type.
Listed<Mirror> ReadMirrorFeatures(CSolidWorksDoc& root, std::int32_t configId) {
  DetailScan scan(root, configId);
  constexpr std::string_view kOfBodies = "moMirrorSolid_c", kOfFeatures = "moMirrorPattern_c";
  const bool hasOfBodies = scan.HasClass(kOfBodies), hasOfFeatures = scan.HasClass(kOfFeatures);
  const auto isOfBodies = [&](const ScannedFeature& it) {
    if (!hasOfBodies || !hasOfFeatures) return hasOfBodies;
    const StoredTag& type = it.head->type;  // the first of each class names it
    return (type.className.empty() ? scan.Objects().ClassOf(type) : type.className) == kOfBodies;
  };
  const auto read = [&](const ScannedFeature& feature, Mirror& mirror) {
    CDataParser in = isOfBodies(feature) ? feature.data : ReadLists(scan, feature, mirror);
    mirror.isOfBodies = isOfBodies(feature);
    if (mirror.isOfBodies) mirror.plane = FindPlaneOfBodies(in);
    if (!mirror.plane) mirror.plane = FindSelection(in, feature, ReadPlane);
  };
  Listed<Mirror> mirrors = ReadDetails<Mirror>(scan.OfClasses({kOfBodies, kOfFeatures}), read);
  std::stable_partition(mirrors.items.begin(), mirrors.items.end(), std::mem_fn(&Mirror::isOfBodies));
  return mirrors;
}
