#pragma once

#include "archive/DataParser.h"

// The triangles of one face. The arrays are views, mostly of a stream, and so not aligned; each is as long as
// the counts say.
struct FacetRecord {
  enum NormalKind : std::uint32_t { NoNormals, PerVertex, PerFacet };
  static constexpr std::size_t kPointSize = 3 * sizeof(float);

  std::size_t FacetCount() const { return facets.size() / sizeof(std::uint32_t); }
  std::size_t VertexCount() const { return vertices.size() / kPointSize; }

  NormalKind normalKind = NoNormals;
  Bytes facets{};    // a u32 for each: how many of the vertices are its own
  Bytes vertices{};  // three floats each
  Bytes normals{};
  Bytes codes{};    // u32, for the sides of the triangles
  Bytes colours{};  // none, or a u32 for each vertex
  Bytes box{};      // none, or ten doubles
};

// A record whose arrays are shorter than its counts gets none. Those of drawings have no list of points.
FacetRecord ReadFacetRecord(CDataParser& in, bool hasPoints = true);
// The same behind its first word, which tells a display list whether the arrays count.
FacetRecord ReadFacetArrays(CDataParser& in, bool hasPoints = true);
