#pragma once

#include <optional>

#include "archive/Coordinates.h"

Vector operator-(const Vector& a, const Vector& b);
double Dot(const Vector& a, const Vector& b);
double Length(const Vector& v);
double Distance(const Vector& a, const Vector& b);
Vector Cross(const Vector& a, const Vector& b);
std::optional<Vector> Normalized(const Vector& v);  // nothing for a vector without length

bool IsUnitVector(const Vector& v);
bool IsSameValue(double a, double b);
bool IsSamePoint(const Vector& a, const Vector& b);
bool IsSameAbsDirection(const Vector& a, const Vector& b);  // but for the signs of the coordinates

bool IsIdentity(const Transform& m);
Transform operator*(const Transform& a, const Transform& b);
Vector operator*(const Transform& m, const Vector& point);
std::optional<Transform> Inverse(const Transform& m);  // nothing for a determinant of 0
Transform RotationAbout(const Vector& unitAxis, double angle);
