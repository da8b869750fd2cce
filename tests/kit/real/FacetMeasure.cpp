#include "kit/real/FacetMeasure.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <sstream>
#include <utility>

#include "document/geometry/Geometry.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

std::map<std::u16string, Twin> ReadTwins() {
  const Buffer table = ReadWholeFile(RealDocumentsFolder() + u"TWINS.tsv").value_or(Buffer());
  std::istringstream lines{std::string(AsChars(table))};
  std::map<std::u16string, Twin> twins;
  for (std::string line, path; std::getline(lines, line);) {
    std::istringstream fields(line);
    Twin twin{};
    if (!(std::getline(fields, path, '\t') >> twin.volume >> twin.area)) continue;
    if (Vector edges; fields >> edges[0] >> edges[1] >> edges[2]) twin.edges = edges;
    twins[WithBackslashes(RealDocumentsFolder() + Utf8ToWide(path))] = twin;
  }
  return twins;
}

}  // namespace

const Twin* FindTwin(const RealDocument& document) {
  static const std::map<std::u16string, Twin> twins = ReadTwins();
  const auto found = twins.find(WithBackslashes(document.path));
  return found == twins.end() ? nullptr : &found->second;
}

Vector ReadPoint(CDataParser& in) { return {in.Read<float>(), in.Read<float>(), in.Read<float>()}; }

void FacetMeasure::Add(const FacetRecord& face, const Transform& placement) {
  CDataParser vertices(face.vertices);
  for (CDataParser facets(face.facets); facets.Left() > 0;) {
    Vector a{}, b{};
    for (std::uint32_t i = 0, length = facets.Read<std::uint32_t>(); i < length; ++i) {
      const Vector c = placement * ReadPoint(vertices);
      const Vector normal = i < 2 ? Vector() : Cross(b - a, c - a);
      area += Length(normal) / 2;
      for (int k = 0; k < 3; ++k) {
        volume += (i % 2 == 0 ? 1 : -1) * normal[k] * c[k] / 6;
        low[k] = std::min(low[k], c[k]);
        high[k] = std::max(high[k], c[k]);
      }
      a = std::exchange(b, c);
    }
  }
}

void FacetMeasure::Add(const BodyList& bodies, const Transform& placement) {
  for (const DisplayBody& body : bodies.bodies) {
    for (const DisplayFace& face : body.faces) Add(face.facets, placement);
  }
}

void FacetMeasure::Expect(const Twin& twin) const {
  EXPECT_NEAR(volume, twin.volume, 0.025 * twin.volume);
  EXPECT_NEAR(area, twin.area, 0.012 * twin.area);
  if (!twin.edges) return;
  Vector edges = high - low;
  std::ranges::sort(edges);
  for (int k = 0; k < 3; ++k) EXPECT_NEAR(edges[k], (*twin.edges)[k], 0.007 * Length(edges));
}
