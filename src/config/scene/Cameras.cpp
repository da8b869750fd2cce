#include "config/scene/Cameras.h"

#include <cmath>

#include "Features/Placement.h"
#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "config/features/FeatureHead.h"
#include "config/features/FeatureSearch.h"
#include "config/scene/Selection.h"
#include "document/SolidWorksDoc.h"

namespace {

// The position, the target, the way up and the focus of a camera may each hold on to a point, a line or a
// plane. The geometry does not say which it is, so it is told by where vectors of length 1 stand.
class SelectionSkipper {
 public:
  // The point is the one that the camera took from the selection. More follows that for the way up.
  SelectionSkipper(CDataParser& in, const Vector& point, bool isWayUp, bool inAssembly)
      : in_(in), point_(point), isWayUp_(isWayUp), inAssembly_(inAssembly) {}

  void Pass() {
    FindSelectedGeometry(in_);
    if (in_.Version() <= 3800) return PassOld();
    if (PassGeometry() && isWayUp_) in_.Pass("[>4700 ?u32(u32*2 f64*5) str]");
  }

 private:
  bool IsAt(int ahead, double value) const { return IsSameValue(in_.Peek<double>(ahead), value); }
  bool IsUnitAt(int ahead) const { return IsUnitVector(in_.Peek<Vector>(ahead)); }
  bool HasNoIdsAt(int ahead) const { return in_.Peek<std::int64_t>(ahead) == -1; }

  // Whether the selection of the way up goes on behind it.
  bool PassGeometry() {
    if (IsAt(0, -1) && IsAt(8, 1) && IsAt(16, 1) && IsAt(24, -1)) {  // the rectangle of an empty plane
      in_.Skip(32);
      if (isWayUp_ && inAssembly_) in_.Pass("skip5 {u16: u8}");
      if (isWayUp_) in_.Skip(12);
      return true;
    }
    const bool isFromZeroToOne = IsAt(0, 0) && IsAt(8, 1);
    if (isFromZeroToOne && HasNoIdsAt(17)) {
      in_.Skip(31);
      return true;
    }
    if (isFromZeroToOne) {
      in_.Skip(25);
    } else if (HasNoIdsAt(17)) {
      in_.Skip(55);
      const bool isLine = IsUnitVector(in_.Read<Vector>());
      if (isLine) in_.Pass("f64 u32 [>4100 u16]");
      if (isLine) return false;
    }
    if (IsAt(0, 0) && IsUnitAt(40)) {  // a line
      in_.Pass("f64*8 u8");
      return true;
    }
    if (IsUnitAt(56)) {  // a plane
      in_.Pass("f64*10 transform f64*2 u16");
      if (isWayUp_) in_.Skip(6);
      return true;
    }
    if (!IsSamePoint(in_.Read<Vector>(), point_) && inAssembly_) PassPointOfComponent();
    return false;
  }

  // It has its place twice.
  void PassPointOfComponent() {
    in_.Back(in_.Version() > 8000 ? 90 : 82);
    const auto kind = in_.Read<std::uint8_t>();
    kind == 1 ? in_.Skip(182) : in_.Back(kind == 0 ? 39 : 183);
    in_.Skip(2);
    const Vector first = ReadPlacement(in_).translation;
    in_.Skip(3);
    if (IsSamePoint(first, ReadPlacement(in_).translation)) in_.Pass("skip49 [>8000 skip8]");
  }

  void PassOld() {
    const bool isPoint = IsSamePoint(in_.Peek<Vector>(), point_);
    if ((isPoint || isWayUp_) && IsUnitAt(24)) {
      const bool isLine = isWayUp_ && IsAt(48, 0) && in_.Peek<std::uint8_t>(56) == 0;
      return isLine ? PassOldLine() : in_.Pass("f64*10 transform");
    }
    if (isPoint) return in_.Skip(26);
    if (HasNoIdsAt(1)) {
      if (IsUnitAt(39)) return in_.Skip(isWayUp_ ? 71 : 73);
      if (IsAt(9, 0)) return in_.Skip(17);
      in_.Skip(8);
    }
    if (IsUnitAt(24) && IsAt(48, 0) && in_.Peek<std::uint8_t>(56) == 0) return PassOldLine();
    in_.Skip(2);
    if (!isWayUp_) return;
    if (!inAssembly_) return in_.Skip(10);
    const auto length = in_.Peek<std::uint16_t>(8);
    length + 5u == in_.Peek<std::uint32_t>(3) ? in_.Skip(10 + length + 12) : in_.Back(2);
  }

  void PassOldLine() { in_.Skip(isWayUp_ ? 65 : 67); }

  CDataParser& in_;
  Vector point_;
  bool isWayUp_, inAssembly_;
};

std::uint32_t ReadKind(CDataParser& in) { return in.Read<std::uint32_t>() == 1 ? 1 : 2; }

std::uint8_t ReadOption(CDataParser& in) { return static_cast<std::uint8_t>(in.Read<std::uint32_t>()); }

}  // namespace

Camera ReadCamera(CDataParser in, bool inAssembly) {
  Vector selected{};
  const auto passSelection = [&] {
    if (!PassTag(in)) return;
    in.Read(&selected);
    SelectionSkipper(in, selected, false, inAssembly).Pass();
    in.Pass("[>3800 skip6]");
  };

  Camera camera{ReadFeatureHead(in).name};
  in.Pass("featuretail [>4400 u32]");
  camera.kind2 = ReadKind(in);
  in.Skip(8);
  camera.option2 = ReadOption(in);
  in.Pass("[>3800 u32*2]");
  const auto [longitude, latitude, distance] = in.Read<Vector>();
  in.Skip(4);
  passSelection();

  in.Skip(8);
  camera.kind1 = ReadKind(in);
  in.Read(&camera.target);
  camera.position = {camera.target[0] + distance * std::cos(latitude) * std::sin(longitude),
                     camera.target[1] + distance * std::sin(latitude),
                     camera.target[2] + distance * std::cos(latitude) * std::cos(longitude)};
  in.Skip(4);
  passSelection();

  in.Skip(8);
  for (double* angle : {&camera.yaw, &camera.pitch, &camera.roll}) in.Read(angle);
  const bool isWayUpSelected = in.Read<std::uint32_t>() != 0;
  in.Skip(4);
  if (PassTag(in) || isWayUpSelected) {
    SelectionSkipper(in, selected, true, inAssembly).Pass();
  } else {
    in.Pass("[>4700 u32 str]");
  }

  camera.option3 = ReadOption(in);
  for (double* value : {&camera.viewHeight, &camera.viewDistance, &camera.viewAngle, &camera.aspectRatio}) {
    in.Read(value);
  }
  if (in.Version() > 3800) camera.aspectRatio /= in.Read<double>();  // a width and a height
  in.Pass("[>3800 u32]");
  camera.option1 = ReadOption(in);
  in.Read(&camera.focalDistance);
  in.Skip(4);
  passSelection();
  in.Skip(8);
  in.Read(&camera.parameter2);
  return camera;
}

Listed<Camera> ReadCameras(CSolidWorksDoc& root, std::int32_t configId) {
  const auto records = FeatureSearch(root, configId, StreamKind::Config).OfClass("moCameraFeature_c");
  if (!records) return {READER_RES_FAILED};
  Listed<Camera> cameras;
  for (const FeatureRecord& in : *records) {
    cameras.items.push_back(ReadCamera(in, root.Info().type == DocumentType::Assembly));
    cameras.items.back().index = in.ordinal;
  }
  return cameras;
}
