/*
 * Does the vector and matrix arithmetic for positions and directions. A Transform is a 4 by 4
 * matrix stored column by column, with the translation in its last column; At is the accessor that
 * hides this layout. Inverse is built from cofactors and these from minors, while the comparisons
 * share fixed, absolute tolerances, a tighter one for unit length than for points.
 */
#include "document/geometry/Geometry.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double kIdentityTolerance = 1e-12;  // of each element
constexpr double kDirectionTolerance = 1e-11;
constexpr double kPointTolerance = 1e-8;

// Column by column: the translation, rows 0 to 2 of column 3, lies at indices 12 to 14.
double& At(Transform& m, int row, int column) { return m[4 * column + row]; }
double At(const Transform& m, int row, int column) { return m[4 * column + row]; }

// The determinant of what is left without a row and a column.
double Minor(const Transform& m, int row, int column) {
  int rows[3], columns[3];
  for (int i = 0; i < 3; ++i) {
    // Steps over the row left out: for row 1 the indices become 0, 2, 3.
    rows[i] = i + (i >= row);
    columns[i] = i + (i >= column);
  }
  const auto at = [&](int r, int c) { return At(m, rows[r], columns[c]); };
  return at(0, 0) * (at(1, 1) * at(2, 2) - at(1, 2) * at(2, 1)) -
         at(0, 1) * (at(1, 0) * at(2, 2) - at(1, 2) * at(2, 0)) +
         at(0, 2) * (at(1, 0) * at(2, 1) - at(1, 1) * at(2, 0));
}

double Cofactor(const Transform& m, int row, int column) {
  return (row + column) % 2 == 0 ? Minor(m, row, column) : -Minor(m, row, column);
}

Vector Column(const Transform& m, int column) {
  return {At(m, 0, column), At(m, 1, column), At(m, 2, column)};
}

}  // namespace

Vector operator-(const Vector& a, const Vector& b) { return {a[0] - b[0], a[1] - b[1], a[2] - b[2]}; }

double Dot(const Vector& a, const Vector& b) { return a[0] * b[0] + a[1] * b[1] + a[2] * b[2]; }

double Length(const Vector& v) { return std::hypot(v[0], v[1], v[2]); }

double Distance(const Vector& a, const Vector& b) { return Length(a - b); }

Vector Cross(const Vector& a, const Vector& b) {
  return {a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]};
}

std::optional<Vector> Normalized(const Vector& v) {
  const double length = Length(v);
  // Only an exact zero is refused; a very short vector is still scaled to length 1.
  if (length == 0) return {};
  return Vector{v[0] / length, v[1] / length, v[2] / length};
}

bool IsUnitVector(const Vector& v) { return std::abs(Length(v) - 1) <= kDirectionTolerance; }

// The tolerance is absolute and does not grow with the values.
bool IsSameValue(double a, double b) { return std::abs(a - b) <= kPointTolerance; }

bool IsSamePoint(const Vector& a, const Vector& b) { return Distance(a, b) <= kPointTolerance; }

// Compares coordinate by coordinate without signs, so (0.6, 0.8, 0) equals (0.6, -0.8, 0) as well
// as its opposite. Lengths are not evened out first, so both should be unit vectors.
bool IsSameAbsDirection(const Vector& a, const Vector& b) {
  const auto absolute = [](const Vector& v) {
    return Vector{std::abs(v[0]), std::abs(v[1]), std::abs(v[2])};
  };
  return IsSamePoint(absolute(a), absolute(b));
}

bool IsIdentity(const Transform& m) {
  return std::equal(m.begin(), m.end(), kIdentity.begin(),
                    [](double a, double b) { return std::abs(a - b) <= kIdentityTolerance; });
}

Transform operator*(const Transform& a, const Transform& b) {
  // Has to start at zero, since the loops add to it. Applied to a point, the product a * b works
  // as b first and then a.
  Transform product{};
  for (int column = 0; column < 4; ++column) {
    for (int row = 0; row < 4; ++row) {
      for (int k = 0; k < 4; ++k) At(product, row, column) += At(a, row, k) * At(b, k, column);
    }
  }
  return product;
}

Vector operator*(const Transform& m, const Vector& point) {
  // Starts from the translation and adds the rotated and scaled point. The bottom row is not used,
  // so there is no division for perspective.
  Vector result = Column(m, 3);
  for (int row = 0; row < 3; ++row) {
    for (int k = 0; k < 3; ++k) result[row] += At(m, row, k) * point[k];
  }
  return result;
}

std::optional<Transform> Inverse(const Transform& m) {
  double determinant = 0;
  // Expansion along the first row. The result is compared with exactly 0, so a nearly singular
  // matrix still gets an inverse, with large elements.
  for (int column = 0; column < 4; ++column) determinant += At(m, 0, column) * Cofactor(m, 0, column);
  if (determinant == 0) return {};
  Transform inverse;
  for (int row = 0; row < 4; ++row) {
    // Row and column are swapped in the call, as the inverse needs the transposed cofactors. With
    // a scale of 2 on the three axes the determinant is 8 and the first cofactor 4, which gives
    // 0.5.
    for (int column = 0; column < 4; ++column)
      At(inverse, row, column) = Cofactor(m, column, row) / determinant;
  }
  return inverse;
}

// The axis must have length 1, or the result is no pure rotation. Each line of the list below is a
// column of the matrix. About (0, 0, 1) by a quarter turn the first column becomes (0, 1, 0), so x
// turns to y.
Transform RotationAbout(const Vector& unitAxis, double angle) {
  const auto [x, y, z] = unitAxis;
  const double c = std::cos(angle), s = std::sin(angle), k = 1 - c;
  // clang-format off
  return {x * x * k + c,     x * y * k + z * s, x * z * k - y * s, 0,
          x * y * k - z * s, y * y * k + c,     y * z * k + x * s, 0,
          x * z * k + y * s, y * z * k - x * s, z * z * k + c,     0,
          0,                 0,                 0,                 1};
  // clang-format on
}
