/*
 * Gives the host meshes as separate triangles, together with faceted bodies, groups of facets and
 * point clouds. The mesh itself has shared vertices; GetVertices and GetNormals spread them out
 * corner by corner while the host's block is filled. GetDataKind, NormalCount and GetNormals each
 * choose by normals_ and must agree, since the host reads the normals by the kind and count it was
 * told.
 */
#include "objects/meshes/Meshes.h"

#include "objects/display/HandOutArrays.h"

READER_RES CMeshTessellation::GetFacetValue(std::int32_t facet, std::uint32_t* vertexCount) {
  return At(mesh_.triangles, facet, [&](const MeshTriangle& it) { return HandOut(vertexCount, it.size()); });
}

READER_RES CMeshTessellation::GetDataKind(std::uint32_t* kind) {
  if (normals_ == Normals::None) return HandOut(kind, FacetRecord::NoNormals);
  // OfFacetsAtCorners counts as PerVertex, because the host gets the facet's normal once for each
  // corner.
  return HandOut(kind, normals_ == Normals::OfFacets ? FacetRecord::PerFacet : FacetRecord::PerVertex);
}

READER_RES CMeshTessellation::GetVertices(float** coordinates) {
  return Guarded([&] {
    return HandOutMade(coordinates, CornerCount(),
                       [&](std::size_t i) { return mesh_.vertices[VertexAt(i)]; });
  });
}

std::size_t CMeshTessellation::NormalCount() const {
  // For 10 triangles this is 0, 10 or 30.
  return normals_ == Normals::None       ? 0
         : normals_ == Normals::OfFacets ? mesh_.triangles.size()
                                         : CornerCount();
}

READER_RES CMeshTessellation::GetNormals(float** coordinates) {
  if (normals_ == Normals::None) return READER_RES_NOT_AVAILABLE;
  const auto normal = [&](std::size_t i) {
    // By corner, a normal is found through the vertex number for OfVertices and through the
    // triangle for OfFacetsAtCorners, where corners 3, 4 and 5 all get normal 1. For OfFacets, i
    // already counts triangles.
    return mesh_.normals[normals_ == Normals::OfVertices ? VertexAt(i)
                         : normals_ == Normals::OfFacets ? i
                                                         : i / 3];
  };
  return Guarded([&] { return HandOutMade(coordinates, NormalCount(), normal); });
}

READER_RES CMeshTessellation::GetBoundingBox(double** box) {
  // A mesh made without a box, as in CMesh, fails here.
  return Guarded([&] { return box_.empty() ? READER_RES_FAILED : HandOutView(box, box_); });
}

READER_RES CMeshTessellation::GetAppearance(IAppearance** appearance) {
  // Without an appearance the call fails and leaves the host's pointer as it was.
  return appearance_ ? HandOut(appearance, appearance_) : READER_RES_FAILED;
}

READER_RES CMeshTessellation::GetVertexAppearance(std::int32_t, IAppearance** appearance) {
  HandOut(appearance, nullptr);
  return READER_RES_NOT_AVAILABLE;
}

READER_RES CMeshTessellation::GetFacetTriangles(std::int32_t facet, std::int32_t*, std::uint32_t**) {
  return At(mesh_.triangles, facet, [](const MeshTriangle&) { return READER_RES_OK; });
}

READER_RES CFacetedBody::GetTessellation(std::int32_t index, ITessellation** tessellation) {
  // The piece still owns the tessellation, so the pointer is good only as long as the body is.
  return At(pieces_, index,
            [&](const Piece& piece) { return HandOut(tessellation, piece.tessellation.get()); });
}

READER_RES CFacetedBody::GetTransform(std::int32_t index, double** transform) {
  return At(pieces_, index, [&](const Piece& piece) {
    // Cleared first, so that a piece without a transform leaves null along with
    // READER_RES_NOT_AVAILABLE.
    HandOut(transform, nullptr);
    return Guarded(
        [&] { return piece.transform ? HandOut(transform, *piece.transform) : READER_RES_NOT_AVAILABLE; });
  });
}

READER_RES CMesh::GetGroupData(std::int32_t index, std::int32_t* count, std::uint32_t** facets) {
  return At(groups_, index, [&](const Group& group) {
    const READER_RES result =
        Guarded([&] { return count ? HandOutView(facets, group.facets) : READER_RES_FAILED; });
    // The count is written only once the facets have been handed out, so a failure does not leave
    // a count without an array.
    return result == READER_RES_OK ? HandOut(count, group.facets.size()) : result;
  });
}

READER_RES CMesh::GetGroupAppearance(std::int32_t index, IAppearance** appearance) {
  return At(groups_, index, [&](const Group& group) { return HandOut(appearance, group.appearance); });
}

READER_RES CPointCloud::GetPoints(float** coordinates) {
  return Guarded([&] { return HandOutView(coordinates, points_); });
}
