#pragma once

#include <optional>

#include "kit/writers/display/DisplayWriter.h"

// Meshes of two triangles, (0, 1, 2) and (2, 1, corner), over four vertices whose x is their index. The x of
// a vertex's normal is 10 more, that of a triangle's 20 more than its index.
struct TestMesh {
  std::uint32_t corner = 3;
  bool hasVertexNormals = false;
  std::array<std::uint8_t, 2> facetFlags{};  // 2 a normal, 8 the colour 128, 1, 2
  bool isIndexList = false;
  std::optional<std::int32_t> redFrom{};  // a run of two triangles
};

struct TestGroup {
  double x = 0;  // how far it moves
  std::vector<std::uint32_t> groups{};
  std::vector<std::uint32_t> items{};
};

struct TestMeshFlags {
  int id;
  int suppressed = 0;
  int last = 1;
};

class MeshWriter : public DisplayWriter {
 public:
  using DisplayWriter::DisplayWriter;

  // Records of the resolved features. Item i of a graphics body has the colour i.
  MeshWriter& Graphics(int id, const std::vector<TestFace>& items, const std::vector<TestGroup>& groups = {});
  MeshWriter& Container(const TestMeshFlags& feature, const std::vector<TestMeshFlags>& bodies);
  MeshWriter& Macro(std::u16string_view name, const std::vector<std::u16string>& groups);

  // A stream of "MeshData".
  MeshWriter& Items(const std::vector<TestMesh>& items);

  // The stream "SWNGREStream".
  MeshWriter& BeginScans(int count);
  MeshWriter& ScannedMesh(std::u16string_view name, int id, std::uint32_t corner = 3);
  MeshWriter& PointCloud(std::u16string_view name, int id);
  MeshWriter& Group(std::u16string_view name, int id, const std::vector<std::uint32_t>& facets);
  MeshWriter& Text(std::u16string_view text);

 private:
  void Item(const TestMesh& mesh, int number);
  void Facet(const TestMesh& mesh, int index);
  void ScanHead(std::u16string_view name, int id);
  void Float(float x);
};

// A part with the features "F1" to "F9".
DocumentWriter WithFeatures(const MeshWriter& features);
