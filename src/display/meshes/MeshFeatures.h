#pragma once

#include <map>
#include <optional>

#include "display/meshes/MeshContainer.h"
#include "display/meshes/TriangleMesh.h"

class CSolidWorksDoc;

// The colours of triangles, which come in runs that may cover each other.
class FacetColours {
 public:
  void Paint(std::int64_t first, std::int64_t count, std::uint32_t colour);
  std::optional<std::uint32_t> Of(std::int64_t facet) const;

 private:
  std::map<std::int64_t, std::optional<std::uint32_t>> from_;
};

// One body of a mesh feature.
struct MeshItem {
  std::uint32_t number = 0;  // in the feature
  std::int32_t id = 0;
  MeshFlags flags;
  Bytes box;
  TriangleMesh mesh;  // the normals of vertices come before those of triangles
  std::size_t vertexNormals = 0;
  std::vector<std::uint32_t> facetsWithNormal;
  bool isIndexList = false;  // its triangles have no records of their own
  FacetColours colours;
};

// A stream of the storage "MeshData". An item that is cut short or points outside its vertices is left out.
std::vector<MeshItem> ReadMeshItems(CDataParser& in, std::int32_t featureId);

struct MeshFeature {
  std::int32_t id = 0;
  std::vector<MeshItem> items;
};

std::vector<MeshFeature> ReadMeshFeatures(CSolidWorksDoc& root, std::int32_t configId);
