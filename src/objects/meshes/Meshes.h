/*
 * Declares the objects that show triangle meshes, faceted bodies and point clouds to the host.
 * CMeshTessellation is the common part: it reads a TriangleMesh that someone else keeps and
 * presents it as facets. CFacetedBody places tessellations by transforms, and CMesh holds one
 * tessellation and adds groups of facets to it.
 */
#pragma once

#include "api/Display.h"
#include "api/Meshes.h"
#include "archive/Coordinates.h"
#include "display/Facets.h"
#include "display/meshes/TriangleMesh.h"
#include "objects/Host.h"

// Each triangle is a facet with three vertices of its own, which exist only in the host's blocks.
class CMeshTessellation final : public ITessellation, private HostObject {
 public:
  // What the normals of the mesh belong to, and what the host gets them for.
  enum class Normals { None, OfVertices, OfFacets, OfFacetsAtCorners };

  // The mesh is kept by reference and must outlive this object. It needs a normal for each
  // triangle if they belong to facets, and for each vertex in use if they belong to vertices. The
  // box may be empty and the appearance null.
  CMeshTessellation(std::recursive_mutex& lock, const TriangleMesh& mesh, Normals normals, Bytes box,
                    IAppearance* appearance)
      : HostObject(lock), mesh_(mesh), normals_(normals), box_(box), appearance_(appearance) {}

  READER_RES GetFacetCount(std::uint32_t* count) override { return HandOut(count, mesh_.triangles.size()); }
  READER_RES GetFacetValue(std::int32_t facet, std::uint32_t* vertexCount) override;
  READER_RES GetDataKind(std::uint32_t* kind) override;
  READER_RES GetVertexCount(std::uint32_t* count) override { return HandOut(count, CornerCount()); }
  READER_RES GetVertices(float** coordinates) override;
  READER_RES GetNormalCount(std::uint32_t* count) override { return HandOut(count, NormalCount()); }
  READER_RES GetNormals(float** coordinates) override;
  READER_RES GetBoundingBox(double** box) override;
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES GetVertexAppearance(std::int32_t vertex, IAppearance** appearance) override;
  READER_RES GetFacetTriangles(std::int32_t facet, std::int32_t* count, std::uint32_t** codes) override;

 private:
  std::size_t CornerCount() const { return 3 * mesh_.triangles.size(); }
  std::size_t NormalCount() const;
  // Corners are numbered through all triangles: corner 7 is in triangle 2, at position 1.
  std::uint32_t VertexAt(std::size_t corner) const { return mesh_.triangles[corner / 3][corner % 3]; }

  const TriangleMesh& mesh_;
  Normals normals_;
  Bytes box_;
  IAppearance* appearance_;
};

// A body as a list of pieces. The tessellation and the transform of a piece are found under the
// same index.
class CFacetedBody final : public IFacetedBody, private HostObject {
 public:
  struct Piece {
    // Shared, because one tessellation can be in several pieces with different transforms.
    std::shared_ptr<ITessellation> tessellation;
    // Not owned, and must outlive the body; null if the piece has no transform.
    const Transform* transform = nullptr;
  };

  CFacetedBody(std::recursive_mutex& lock, std::vector<Piece> pieces)
      : HostObject(lock), pieces_(std::move(pieces)) {}

  READER_RES GetTessellationCount(std::uint32_t* count) override { return HandOut(count, pieces_.size()); }
  READER_RES GetTessellation(std::int32_t index, ITessellation** tessellation) override;
  READER_RES GetTransform(std::int32_t index, double** transform) override;

 private:
  std::vector<Piece> pieces_;
};

class CMesh final : public IMesh, private HostObject {
 public:
  // Some of the mesh's triangles, by index, with the appearance they have as a group, which may be
  // null.
  struct Group {
    Strided<std::uint32_t> facets;
    IAppearance* appearance;
  };

  // It has a normal for each triangle.
  CMesh(std::recursive_mutex& lock, const TriangleMesh& mesh, IAppearance* appearance,
        std::vector<Group> groups)
      : HostObject(lock),
        tessellation_(lock, mesh, CMeshTessellation::Normals::OfFacetsAtCorners, {}, appearance),
        groups_(std::move(groups)) {}

  // Points to a member, so it is valid only as long as this mesh.
  READER_RES GetTessellation(ITessellation** it) override { return HandOut(it, &tessellation_); }
  READER_RES GetGroupCount(std::uint32_t* count) override { return HandOut(count, groups_.size()); }
  READER_RES GetGroupData(std::int32_t index, std::int32_t* count, std::uint32_t** facets) override;
  READER_RES GetGroupAppearance(std::int32_t index, IAppearance** appearance) override;

 private:
  // Made without a box, so its GetBoundingBox fails. Its normals belong to triangles but are
  // handed out at each corner.
  CMeshTessellation tessellation_;
  std::vector<Group> groups_;
};

// Points alone, with neither triangles nor normals.
class CPointCloud final : public IPointCloud, private HostObject {
 public:
  CPointCloud(std::recursive_mutex& lock, Strided<MeshPoint> points)
      : HostObject(lock), points_(std::move(points)) {}

  READER_RES GetPointCount(std::uint32_t* count) override { return HandOut(count, points_.size()); }
  READER_RES GetPoints(float** coordinates) override;

 private:
  Strided<MeshPoint> points_;
};
