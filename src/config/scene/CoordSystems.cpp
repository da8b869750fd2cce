// A document does not hold the frame of a coordinate system, only what it is made from.

#include "config/scene/CoordSystems.h"

#include <algorithm>
#include <cmath>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "config/features/FeatureSearch.h"
#include "config/scene/Selection.h"
#include "document/SolidWorksDoc.h"

namespace {

Vector Axis(int index, bool isFlipped = false) {
  Vector axis{};
  axis[index] = isFlipped ? -1 : 1;
  return axis;
}

Vector Flipped(const Vector& v, bool isFlipped) { return isFlipped ? Vector{-v[0], -v[1], -v[2]} : v; }

Transform FrameOf(const std::array<Vector, 3>& axes) {
  Transform frame = kIdentity;
  for (int i = 0; i < 3; ++i) std::ranges::copy(axes[i], frame.begin() + 4 * i);
  return frame;
}

Transform FrameOf(const Vector& angles) {
  Transform frame = kIdentity;
  for (int i = 0; i < 3; ++i) frame = frame * RotationAbout(frame * Axis(i), angles[i]);
  return frame;
}

// Moves behind the vector, if it is that one.
bool Take(CDataParser& in, const Vector& expected) {
  const bool isThere = IsSamePoint(in.Peek<Vector>(), expected);
  if (isThere) in.Skip(sizeof(Vector));
  return isThere;
}

// What was selected for an axis says nothing of its kind. Each of these reads it as one kind, and succeeds
// when the direction has length 1 and stands there again at the end.
std::optional<Vector> TakePlaneNormal(CDataParser& in, bool mustHaveScale1) {
  CDataParser plane = in;
  plane.Pass("[>3800 f64*4]");
  const auto normal = plane.Read<Vector>();
  plane.Pass("[=3800 f64*4]");
  if (!IsUnitVector(normal) || plane.Peek<std::uint8_t>() > 1) return std::nullopt;
  plane.Pass("?u8(f64*9) f64*3");
  if (!IsSameValue(plane.Read<double>(), 1) && mustHaveScale1) return std::nullopt;
  plane.Pass("u8 [>3800 f64*3]");
  if (!Take(plane, normal)) return std::nullopt;
  in = plane;
  return normal;
}

std::optional<Vector> TakeLineDirection(CDataParser& in) {
  CDataParser line = in;
  line.Pass("[>3800 f64*2]");
  const auto direction = line.Read<Vector>();
  line.Pass("u8 [=3800 f64*2]");
  if (!IsUnitVector(direction) || !Take(line, direction)) return std::nullopt;
  in = line;
  return direction;
}

// Behind a point, which may say where on an edge it lies: at one end or in the middle.
Vector ReadDirectionBehindPoint(CDataParser& in) {
  const CDataParser start = in;
  const auto along = in.Read<double>();
  in.Skip(4);
  const auto direction = in.Read<Vector>();
  const bool isOnEdge = IsSameValue(along, 0) || IsSameValue(along, 0.5) || IsSameValue(along, 1);
  if (isOnEdge && IsUnitVector(direction)) return direction;
  in = start;
  return in.Read<Vector>();
}

class CoordSystemReader {
 public:
  CoordSystemReader(CDataParser in, bool inAssembly)
      : in_(in), system_{ReadReferenceFeature(in_)}, inAssembly_(inAssembly), isIdLeft_(inAssembly) {}

  std::optional<CoordSystem> Read() {
    PassOrigin();
    AxisChoice choice;
    if (!ReadAxes(choice)) {
      in_.Skip(8);  // what stood there was the place of the origin on an edge
      if (!ReadAxes(choice)) return std::nullopt;
    }
    choice.lower = ReadDirection(false);
    choice.higher = ReadDirection(true);
    for (bool& isFlipped : choice.isFlipped) {
      if (in_.Peek<std::uint8_t>() > 1) return std::nullopt;
      isFlipped = in_.Read<std::uint8_t>() != 0;
    }
    if (!Take(in_, system_.position) || in_.Spent()) return std::nullopt;

    const bool isTurnedByAngles = in_.Version() > 14000 && in_.Peek<std::uint32_t>(4) != 0;
    system_.frame = isTurnedByAngles ? FrameOf(in_.Peek<Vector>(8)) : FrameOf(AxesOf(choice));
    std::ranges::copy(system_.position, system_.frame.begin() + 12);
    return system_;
  }

 private:
  // In assemblies the selections are marked by the id of the coordinate system, which may stand elsewhere
  // too.
  void FindMarker() {
    isIdLeft_ = isIdLeft_ && in_.FindBytes(BytesOf(system_.id));
    if (!isIdLeft_ && !in_.FindBytes(kSelectionMarker)) in_.Fail();
  }

  void PassOrigin() {
    if (!PassTag(in_) || (inAssembly_ && !PassTag(in_))) return;
    do {
      FindMarker();
      PassSelectionMarker(in_);
    } while (inAssembly_ && in_ && !IsSamePoint(in_.Peek<Vector>(), system_.position));
    in_.Skip(sizeof(Vector));
  }

  // Moves behind the point with which the geometry of the next selection begins.
  void PassSelectedPoint() {
    const int zero = in_.Version() > 12000 ? 12 : 8;
    for (FindMarker(); inAssembly_ && in_.Peek<std::uint32_t>(zero) != 0; FindMarker()) in_.Skip(zero + 4);
    PassSelectionMarker(in_);
    in_.Skip(sizeof(Vector));
  }

  bool ReadAxes(AxisChoice& choice) {
    choice.first = in_.Read<std::uint16_t>() - 1;
    choice.second = in_.Read<std::uint16_t>() - 1;
    return std::min(choice.first, choice.second) >= 0 && std::max(choice.first, choice.second) < 3;
  }

  std::optional<Vector> ReadDirection(bool isHigher) {
    if (!PassTag(in_)) return std::nullopt;
    const auto selections = in_.Read<std::uint16_t>();
    if (selections != 1 && selections != 2) return Vector{};
    in_.Times(selections, [&] { PassSelectedPoint(); });
    if (selections == 2) return ReadDirectionBehindPoint(in_);
    if (in_.Version() > 3400) {
      if (const auto normal = TakePlaneNormal(in_, isHigher)) return normal;
      if (const auto direction = TakeLineDirection(in_)) return direction;
    }
    const Vector direction = ReadDirectionBehindPoint(in_);
    if (IsSamePoint(in_.Peek<Vector>(1), direction)) in_.Pass("u8 f64*3");
    Take(in_, direction);
    return direction;
  }

  CDataParser in_;
  CoordSystem system_;
  bool inAssembly_;
  bool isIdLeft_;
};

}  // namespace

// One axis is given, a second one is made perpendicular to it, and the third follows.
std::array<Vector, 3> AxesOf(const AxisChoice& choice) {
  std::array<Vector, 3> axes{Axis(0), Axis(1), Axis(2)};
  if (choice.first == choice.second) return axes;
  const int low = std::min(choice.first, choice.second), high = std::max(choice.first, choice.second);
  const bool isLowGiven = !choice.higher || (choice.lower && high - low == 2);
  const int given = isLowGiven ? low : high, fitted = isLowGiven ? high : low, third = 3 - low - high;
  const auto chosen = [&](int axis) { return axis == low ? choice.lower : choice.higher; };

  axes[given] = Flipped(chosen(given).value_or(Axis(given)), choice.isFlipped[given]);
  const bool isTaken = IsSameAbsDirection(axes[given], Axis(fitted));
  const Vector wanted =
      Flipped(chosen(fitted).value_or(isTaken ? Axis(given, true) : Axis(fitted)), choice.isFlipped[fitted]);
  axes[fitted] = Normalized(Cross(Cross(axes[given], wanted), axes[given])).value_or(Vector{});
  axes[third] = Cross(axes[(third + 1) % 3], axes[(third + 2) % 3]);
  return axes;
}

std::optional<CoordSystem> ReadCoordSystem(CDataParser in, bool inAssembly) {
  return CoordSystemReader(in, inAssembly).Read();
}

Listed<CoordSystem> ReadCoordSystems(CSolidWorksDoc& root, std::int32_t configId) {
  const std::optional<FeatureRecords> records = FeatureSearch(root, configId).OfClass("moCoordSys_c");
  if (!records) return {READER_RES_FAILED};
  Listed<CoordSystem> systems;
  for (const CDataParser& in : *records) {
    if (auto system = ReadCoordSystem(in, root.Info().type != DocumentType::Part)) {
      systems.items.push_back(std::move(*system));
    }
  }
  return systems;
}
