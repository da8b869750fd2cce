#pragma once

#include "api/ReaderResult.h"

struct IAppearance;
struct ITessellation;

// What a part has imported as triangles or points; none of it needs a kernel. Coordinates are x, y, z of each
// point in turn.

// A graphics body or a mesh feature, piece by piece. A piece that stands in several places comes once for
// each.
struct IFacetedBody {
  virtual READER_RES GetTessellationCount(std::uint32_t* count) = 0;
  virtual READER_RES GetTessellation(std::int32_t index, ITessellation** tessellation) = 0;
  // 16 numbers, as those of a component; -1033 for a piece that nothing places.
  virtual READER_RES GetTransform(std::int32_t index, double** transform) = 0;
};

// A scanned surface. Each facet of its tessellation is one triangle.
struct IMesh {
  virtual READER_RES GetTessellation(ITessellation** tessellation) = 0;
  virtual READER_RES GetGroupCount(std::uint32_t* count) = 0;
  virtual READER_RES GetGroupData(std::int32_t index, std::int32_t* count, std::uint32_t** facets) = 0;
  virtual READER_RES GetGroupAppearance(std::int32_t index, IAppearance** appearance) = 0;  // or null
};

struct IPointCloud {
  virtual READER_RES GetPointCount(std::uint32_t* count) = 0;
  virtual READER_RES GetPoints(float** coordinates) = 0;
};

// Mesh entities show all of these, and the bodies, in one form: lists of vertices and normals, and shapes
// that point into them.
enum MeshEntityKind : std::uint32_t {
  kMeshEntityScan = 1,      // a mesh or a point cloud
  kMeshEntityGroup = 2,     // a group of a mesh
  kMeshEntityImported = 4,  // a graphics body, or a piece of a mesh feature
  kMeshEntityBody = 8,      // a body as it was last drawn
};

// A strip of triangles, as a facet of a tessellation is.
struct IMeshEntityShape {
  virtual READER_RES GetVertexIndexCount(std::uint32_t* count) = 0;
  virtual READER_RES GetVertexIndices(std::uint32_t** indices) = 0;
  virtual READER_RES GetNormalIndexCount(std::uint32_t* count) = 0;
  virtual READER_RES GetNormalIndices(std::uint32_t** indices) = 0;
  virtual READER_RES GetShapeType(std::uint32_t* type) = 0;        // as ITessellation::GetDataKind
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // or null
};

// A face or a piece.
struct IMeshEntityData {
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // or null
  virtual READER_RES GetBoundingBox(double** box) = 0;             // as that of a document; -1033 without one
  virtual READER_RES GetTransform(double** transform) = 0;         // as that of a faceted body
  virtual READER_RES GetShapeCount(std::uint32_t* count) = 0;
  virtual READER_RES GetShape(std::int32_t index, IMeshEntityShape** shape) = 0;
};

struct IMeshEntity {
  virtual READER_RES GetEntityKind(std::uint32_t* kind) = 0;  // a MeshEntityKind
  virtual READER_RES GetName(WideChar** name) = 0;            // or null; that of a body needs the kernel
  virtual READER_RES GetId(std::uint32_t* id) = 0;  // of its feature; of a body as IBody::GetAttributeAtomId
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // or null
  virtual READER_RES GetFlag1(std::uint8_t* flag) = 0;             // as its feature stores it
  virtual READER_RES GetFlag2(std::uint8_t* suppressed) = 0;
  // Only groups have the id of their mesh, and which facets of that are theirs; else -1033.
  virtual READER_RES GetGroupId(std::uint32_t* id) = 0;
  virtual READER_RES GetGroupIndices(std::int32_t* count, std::uint32_t** facets) = 0;
  virtual READER_RES GetVertexCount(std::uint32_t* count) = 0;
  virtual READER_RES GetVertices(float** coordinates) = 0;
  virtual READER_RES GetNormalCount(std::uint32_t* count) = 0;
  virtual READER_RES GetNormals(float** coordinates) = 0;
  // The vertex of a part's body alone, with its colour; null for a vertex without one. Else -1033.
  virtual READER_RES GetShape(std::int32_t vertex, IMeshEntityShape** shape) = 0;
  virtual READER_RES GetEntityDataCount(std::uint32_t* count) = 0;
  virtual READER_RES GetEntityData(std::int32_t index, IMeshEntityData** data) = 0;
};
