#pragma once

#include <limits>

#include "display/Lists.h"
#include "document/geometry/Geometry.h"
#include "kit/real/RealDocuments.h"

// What the author of a real document has measured or exported of it.
struct Twin {
  double volume;
  double area;
  std::optional<Vector> edges;  // of its box, from short to long
};
const Twin* FindTwin(const RealDocument& document);

Vector ReadPoint(CDataParser& in);  // of three floats

// The size of what triangles enclose.
struct FacetMeasure {
  void Add(const FacetRecord& face, const Transform& placement = kIdentity);
  void Add(const BodyList& bodies, const Transform& placement = kIdentity);
  // Triangles cut the corners of round faces.
  void Expect(const Twin& twin) const;

  static constexpr double kFar = std::numeric_limits<double>::infinity();
  double volume = 0;
  double area = 0;
  Vector low{kFar, kFar, kFar};
  Vector high{-kFar, -kFar, -kFar};
};
