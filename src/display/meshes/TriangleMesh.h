#pragma once

#include <algorithm>
#include <array>

#include "display/Strided.h"

using MeshPoint = std::array<float, 3>;
using MeshTriangle = std::array<std::uint32_t, 3>;  // indices of vertices

// Triangles that share their vertices.
struct TriangleMesh {
  // How many vertices the triangles need.
  std::uint64_t UsedVertices() const {
    std::uint64_t used = 0;
    for (std::size_t i = 0; i < triangles.size(); ++i)
      used = std::max(used, std::uint64_t{1} + std::ranges::max(triangles[i]));
    return used;
  }

  Strided<MeshPoint> vertices;
  Strided<MeshTriangle> triangles;
  Strided<MeshPoint> normals;
};
