#pragma once

#include <string>

#include "archive/DataParser.h"
#include "display/meshes/TriangleMesh.h"

class CSolidWorksDoc;

// What the things in the stream "SWNGREStream" begin with.
struct ScanHead {
  std::u16string name;
  std::int32_t id = -1;  // of its feature
  bool flag = false;
};

// A mesh, with a normal for each triangle, or a point cloud.
struct Scan : ScanHead {
  bool isPointCloud = false;
  TriangleMesh mesh;
};

// Some of the triangles of a mesh.
struct ScanGroup : ScanHead {
  Strided<std::uint32_t> facets;
  std::uint64_t usedFacets = 0;  // how many the mesh must have
};

// The meshes and point clouds of a part, which all configurations share. One that is cut short or points
// outside its vertices is left out.
struct CSWNGREStream {
  explicit CSWNGREStream(const CSolidWorksDoc& root);

  // For each scan the indices of its groups, which its record in the resolved features names.
  std::vector<std::vector<std::size_t>> GroupsOfScans(const CDataParser& features) const;

  READER_RES result;  // -1018 where some cannot be read
  std::vector<Scan> scans;
  std::vector<ScanGroup> groups;
  bool endsEarly = false;  // before as many scans as it has announced; these have no appearances then
};
