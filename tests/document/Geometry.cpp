#include "document/geometry/Geometry.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

namespace {

Transform Translation(double x, double y, double z) {
  Transform m = kIdentity;
  m[12] = x;
  m[13] = y;
  m[14] = z;
  return m;
}

TEST(Geometry, TellsDirectionsApartWithinTheirTolerance) {
  EXPECT_TRUE(IsSameAbsDirection({1, -2, 3}, {-1, 2, 3}));
  EXPECT_FALSE(IsSameAbsDirection({1, -2, 3}, {2, 1, 3}));
  EXPECT_FALSE(Normalized({0, 0, 0}));
  EXPECT_TRUE(IsUnitVector(Normalized({3, -4, 12}).value()));
}

TEST(Geometry, KnowsTheIdentityWithinItsTolerance) {
  Transform m = kIdentity;
  for (double& element : m) element += 1e-13;
  EXPECT_TRUE(IsIdentity(m));
  m[4] += 2e-12;
  EXPECT_FALSE(IsIdentity(m));
}

TEST(Geometry, InvertsWhatIsNotSingular) {
  EXPECT_EQ(Inverse(Translation(1, 2, 3)).value(), Translation(-1, -2, -3));
  Transform m = RotationAbout(Normalized({1, 2, 3}).value(), 0.7) * Translation(5, -6, 7);
  m[3] = 0.25;  // a perspective part as well
  m[0] *= 3;
  EXPECT_TRUE(IsIdentity(m * Inverse(m).value()));
  m[0] = m[1] = m[2] = m[3] = 0;
  EXPECT_FALSE(Inverse(m));
}

TEST(Geometry, TurnsAndThenMovesPoints) {
  const Transform quarterTurn = RotationAbout({0, 0, 1}, std::numbers::pi / 2);
  EXPECT_TRUE(IsSamePoint(quarterTurn * Vector{1, 0, 0}, {0, 1, 0}));
  EXPECT_TRUE(IsSamePoint(Translation(1, 2, 3) * quarterTurn * Vector{1, 0, 0}, {1, 3, 3}));
}

}  // namespace
