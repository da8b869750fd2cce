#include "config/scene/CoordSystems.h"

#include <gtest/gtest.h>

#include <numbers>

#include "kit/writers/features/SceneWriter.h"

namespace {

constexpr Vector kX{1, 0, 0}, kY{0, 1, 0}, kZ{0, 0, 1}, kMinusX{-1, 0, 0}, kMinusY{0, -1, 0},
    kMinusZ{0, 0, -1};
constexpr Vector kOrigin{7, 8, 9};

void ExpectFrame(const SceneWriter& out, bool inAssembly, const std::array<Vector, 3>& axes) {
  CDataParser in = out.Parser();
  in.FindBytes(kTextMarker);
  const Transform frame = ReadCoordSystem(in, inAssembly).value().frame;
  EXPECT_EQ(frame * Vector{}, kOrigin);
  for (int i = 0; i < 3; ++i)
    EXPECT_TRUE(IsSamePoint({frame[4 * i], frame[4 * i + 1], frame[4 * i + 2]}, axes[i])) << i;
}

}  // namespace

TEST(CoordSystems, HaveTheAxesThatFollowFromTheChoice) {
  constexpr Vector kSlanted{0.6, 0, 0.8};
  const struct {
    AxisChoice choice;
    std::array<Vector, 3> axes;
  } cases[] = {
      {{0, 1}, {kX, kY, kZ}},
      {{1, 1, kZ, kX}, {kX, kY, kZ}},
      {{0, 1, {}, {}, {true, false, false}}, {kMinusX, kY, kMinusZ}},
      {{0, 2, {}, {}, {true, false, false}}, {kMinusX, kMinusY, kZ}},
      {{1, 2, {}, {}, {true, false, false}}, {kX, kY, kZ}},
      // The direction takes the place of the other axis.
      {{1, 0, {}, kX}, {kMinusY, kX, kZ}},
      {{0, 2, kMinusZ}, {kMinusZ, kMinusY, kMinusX}},
      {{1, 2, kZ, {}, {false, false, true}}, {kMinusX, kZ, kY}},
      // Of two directions that are not perpendicular, one gives way.
      {{0, 1, kSlanted, kZ}, {kX, kZ, kMinusY}},
      {{0, 2, kZ, kSlanted}, {kZ, kMinusY, kX}},
      {{1, 2, kSlanted, kZ}, {kMinusY, kX, kZ}},
  };
  for (const auto& it : cases) {
    const std::array<Vector, 3> axes = AxesOf(it.choice);
    for (int i = 0; i < 3; ++i) EXPECT_TRUE(IsSamePoint(axes[i], it.axes[i])) << &it - cases << ' ' << i;
  }
}

TEST(CoordSystems, TakeDirectionsFromPlanesAndFromTwoPoints) {
  for (const int version : {3800, 9000, 16000}) {
    SceneWriter out(version);
    out.ReferenceFeature(u"c", 5, kOrigin)
        .Class("moPointRef_w")
        .Selection()
        .Point(kOrigin)
        .F64(0.5)
        .U32(0)
        .U16(1, 2);
    out.Class("moCSysAxisData_c").U16(1);
    out.SelectedPlane({}, kY).Point(kY).Class("moCSysAxisData_c").U16(2);
    out.Selection().Point({}).Selection().Point({0, 0, 3}).Point(kZ).U8(0, 1, 0);
    out.Point(kOrigin).U32(0, 0);
    ExpectFrame(out, false, {kY, kMinusZ, kMinusX});
  }
}

TEST(CoordSystems, AreTurnedByAngles) {
  SceneWriter out(15000);
  out.ReferenceFeature(u"c", 5, kOrigin).Null().U16(1, 2).Null().Null().U8(0, 0, 0);
  out.Point(kOrigin).U32(0, 1).F64(0, 0, std::numbers::pi / 2);
  ExpectFrame(out, false, {kY, kMinusX, kZ});
}

TEST(CoordSystems, AreLeftOutWhenTheyEndWithAnotherOrigin) {
  SceneWriter out(9000);
  out.ReferenceFeature(u"c", 5, kOrigin).Null().U16(1, 2).Null().Null().U8(0, 0, 0).F64(7, 8, 0);
  CDataParser in = out.Parser();
  in.FindBytes(kTextMarker);
  EXPECT_FALSE(ReadCoordSystem(in, false));
}
