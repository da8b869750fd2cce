#pragma once

#include <array>
#include <functional>
#include <optional>

#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"

struct TestLook {
  std::uint32_t colour = 0;
  std::u16string material{};
  bool isAvailable = true;
  std::optional<std::u16string> texture{};
  std::uint32_t lastWord = 0;
};
// Without its tag, for versions above 4400.
void WriteLook(ArchiveWriter& out, const TestLook& look);
// A room whose floor lies on a face, for versions above 4400.
void WriteRenderScene(ArchiveWriter& out);

struct TestEntry {
  std::int32_t displayState;
  std::optional<TestLook> look;
  std::int32_t origin = -1;
};

struct TestFace {
  std::vector<TestEntry> entries{};
  std::vector<std::uint32_t> strips{3};
  int vertices = 3;  // x is the number of each
  int normals = 3;
  std::optional<int> facetCount{};  // where it is not that of the strips
  std::vector<std::uint32_t> codes{};
  std::vector<std::uint32_t> colours{};
  std::vector<std::array<float, 3>> points{};  // the vertices and then the normals, where they matter
};

struct TestDisplayBody {
  std::uint32_t id;  // 0: an empty place
  std::vector<TestFace> faces{};
  std::vector<TestEntry> entries{};
};

// Writes display lists of the versions from 13000 on; their display state is 1.
class DisplayWriter : public ArchiveWriter {
 public:
  using ArchiveWriter::ArchiveWriter;

  DisplayWriter& Begin();
  DisplayWriter& Facets(const TestFace& face);
  DisplayWriter& Bodies(const std::vector<TestDisplayBody>& bodies, bool withFacets = true);
  // Between them stand the tag and the list of its bodies; the second takes the components inside.
  DisplayWriter& BeginComponent(std::u16string_view name);
  DisplayWriter& EndComponent(
      int count = 0, const std::function<void()>& inside = [] {});
  // The lists of the further configurations are to follow. A rich model shows a picture in a sketch, and has
  // a scene for rendering whose floor lies on an object.
  DisplayWriter& End(const std::vector<std::u16string>& names = {}, bool isRich = false);

 private:
  void Look(const std::optional<TestLook>& look);
  void Words(const std::vector<std::uint32_t>& words);
  void Face(const TestFace& face, bool withFacets);
};

// A document with the configurations "a" (id 0, the active one), "b" (2) and "c" (3).
DocumentWriter WithList(const DisplayWriter& list, DocumentType type = DocumentType::Part,
                        std::uint8_t stamp = 0);
