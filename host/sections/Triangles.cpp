#include "host/sections/Triangles.h"

#include <optional>

#include "host/sections/Appearance.h"
#include "host/sections/Bodies.h"

namespace {

std::vector<std::uint32_t> ReadCorners(ITessellation& tessellation) {
  std::vector<std::uint32_t> corners;
  std::uint32_t facets = 0;
  tessellation.GetFacetCount(&facets);
  for (std::uint32_t facet = 0, first = 0, length = 0; facet < facets; ++facet, first += length) {
    tessellation.GetFacetValue(static_cast<std::int32_t>(facet), &length);
    for (std::uint32_t i = 0; i + 2 < length; ++i) {
      const std::uint32_t odd = i % 2;
      corners.insert(corners.end(), {first + i + odd, first + i + 1 - odd, first + i + 2});
    }
  }
  return corners;
}

std::optional<std::vector<ITessellation*>> FacesOf(const Document& document) {
  IPartDoc* part = PartOf(document);
  if (!part) return {};
  part->SetRelocatedReferencesAccepted(1);  // else they are those of the bodies, which need a kernel
  std::uint32_t count = 0;
  const READER_RES result = part->GetFaceCount(&count);
  if (result != READER_RES_OK && result != READER_RES_DATA_UNAVAILABLE) return {};
  std::vector<ITessellation*> faces(count);
  for (std::int32_t i = 0; ITessellation * &face : faces) part->GetFaceTessellation(i++, &face);
  return faces;
}

}  // namespace

Triangles ReadTriangles(ITessellation& tessellation) {
  std::uint32_t count = 0;
  float* vertices = nullptr;
  tessellation.GetVertexCount(&count);
  if (tessellation.GetVertices(&vertices) != READER_RES_OK) return {};
  Triangles triangles{{vertices, vertices + std::size_t{3} * count}, ReadCorners(tessellation)};
  reader.DeleteMemory(vertices);
  return triangles;
}

std::size_t CountTriangles(const std::vector<ITessellation*>& faces) {
  std::size_t count = 0;
  for (ITessellation* face : faces) count += ReadCorners(*face).size() / 3;
  return count;
}

Json DescribeTessellations(const std::vector<ITessellation*>& faces) {
  Json tessellations = Json::array();
  for (ITessellation* face : faces) {
    const Triangles triangles = ReadTriangles(*face);
    Json& it =
        tessellations.emplace_back(Json{{"vertices", triangles.vertices}, {"triangles", triangles.corners}});
    Add(it, "colour", ColourOf([&](IAppearance** appearance) { return face->GetAppearance(appearance); }));
  }
  return tessellations;
}

Json ReadFaceCount(const Document& document) {
  const auto faces = FacesOf(document);
  return faces ? Json(faces->size()) : Json();
}

Json ReadTriangleCount(const Document& document) {
  const auto faces = FacesOf(document);
  return faces ? Json(CountTriangles(*faces)) : Json();
}

Json ReadTessellations(const Document& document) {
  const auto faces = document.withBulk ? FacesOf(document) : std::nullopt;
  return faces ? DescribeTessellations(*faces) : Json();
}

std::vector<std::string> TellCount(const Json& count) { return {count.dump()}; }

std::vector<std::string> TellTessellations(const Json& tessellations) {
  std::vector<std::string> lines;
  for (const Json& it : tessellations)
    lines.push_back(std::to_string(it["triangles"].size() / 3) + " triangles");
  return lines;
}
