#include "host/sections/Meshes.h"

#include "api/Meshes.h"
#include "host/sections/Appearance.h"
#include "host/sections/Triangles.h"

namespace {

Json DescribeEach(const Document& document, auto getCount, auto get, auto describe) {
  if (!document.part) return nullptr;
  return UnlessEmpty(
      List(*document.part, getCount, get, [&](auto& it) { return describe(it, document.withBulk); }));
}

Json Describe(const std::vector<ITessellation*>& tessellations, bool withBulk) {
  std::uint64_t vertices = 0, facets = 0;
  for (ITessellation* it : tessellations) {
    vertices += Ask(*it, &ITessellation::GetVertexCount);
    facets += Ask(*it, &ITessellation::GetFacetCount);
  }
  Json description{{"vertices", vertices}, {"facets", facets}, {"triangles", CountTriangles(tessellations)}};
  if (withBulk) description["tessellations"] = DescribeTessellations(tessellations);
  return description;
}

Json DescribeFacetedBody(IFacetedBody& body, bool withBulk) {
  const auto pieces = Items(body, &IFacetedBody::GetTessellationCount, &IFacetedBody::GetTessellation);
  Json description = Describe(pieces, withBulk);
  for (std::int32_t i = 0; withBulk && i < std::ssize(pieces); ++i) {
    Add(description["tessellations"][i], "transform", Block(16, body, &IFacetedBody::GetTransform, i));
  }
  return description;
}

Json DescribeMesh(IMesh& mesh, bool withBulk) {
  Json description = Describe({Ask(mesh, &IMesh::GetTessellation)}, withBulk);
  description["groups"] = Ask(mesh, &IMesh::GetGroupCount);
  return description;
}

Json DescribeCloud(IPointCloud& cloud, bool withBulk) {
  const std::uint32_t count = Ask(cloud, &IPointCloud::GetPointCount);
  Json description{{"vertices", count}};
  if (withBulk) description["coordinates"] = Block(3 * count, cloud, &IPointCloud::GetPoints);
  return description;
}

Json DescribeData(IMeshEntityData& data) {
  Json corners = Json::array();
  for (IMeshEntityShape* shape : Items(data, &IMeshEntityData::GetShapeCount, &IMeshEntityData::GetShape)) {
    const Json strip = Block(Ask(*shape, &IMeshEntityShape::GetVertexIndexCount), *shape,
                             &IMeshEntityShape::GetVertexIndices);
    for (std::size_t i = 0; i + 2 < strip.size(); ++i)
      corners.insert(corners.end(), {strip[i + i % 2], strip[i + 1 - i % 2], strip[i + 2]});
  }
  Json description{{"triangles", corners}};
  Add(description, "transform", Block(16, data, &IMeshEntityData::GetTransform));
  Add(description, "colour", ColourOf(data));
  return description;
}

Json DescribeMeshEntity(IMeshEntity& entity, bool withBulk) {
  const std::uint32_t vertices = Ask(entity, &IMeshEntity::GetVertexCount);
  std::uint64_t facets = 0;
  Json description, pieces;
  for (IMeshEntityData* data : Items(entity, &IMeshEntity::GetEntityDataCount, &IMeshEntity::GetEntityData)) {
    facets += Ask(*data, &IMeshEntityData::GetShapeCount);
    if (withBulk) pieces.push_back(DescribeData(*data));
  }
  Add(description, "name", Get(entity, &IMeshEntity::GetName));
  description["kind"] = Ask(entity, &IMeshEntity::GetEntityKind);
  description["vertices"] = vertices;
  description["facets"] = facets;
  Add(description, "colour", ColourOf(entity));
  if (withBulk) description["coordinates"] = Block(3 * vertices, entity, &IMeshEntity::GetVertices);
  Add(description, "pieces", std::move(pieces));
  return description;
}

}  // namespace

Json ReadFacetedBodies(const Document& document) {
  return DescribeEach(document, &IPartDoc::GetFacetedBodyCount, &IPartDoc::GetFacetedBody,
                      DescribeFacetedBody);
}

Json ReadMeshes(const Document& document) {
  return DescribeEach(document, &IPartDoc::GetMeshCount, &IPartDoc::GetMesh, DescribeMesh);
}

Json ReadPointClouds(const Document& document) {
  return DescribeEach(document, &IPartDoc::GetPointCloudCount, &IPartDoc::GetPointCloud, DescribeCloud);
}

// Without those of the bodies, which are the part's tessellations again.
Json ReadMeshEntities(const Document& document) {
  constexpr std::uint32_t kKinds = kMeshEntityScan | kMeshEntityGroup | kMeshEntityImported;
  IPartDoc* part = document.part;
  Json list;
  IMeshEntity* entity = nullptr;
  for (std::int32_t i = 0; part && part->GetMeshEntity(i, kKinds, &entity) == READER_RES_OK; ++i)
    list.push_back(DescribeMeshEntity(*entity, document.withBulk));
  return list;
}

Lines TellMeshes(const Json& list) {
  Lines lines;
  for (const Json& it : list) {
    std::string& line = lines.emplace_back(it.contains("name") ? it.value("name", "") + ": " : "");
    line += it["vertices"].dump() + " vertices";
    if (it.contains("facets")) line += ", " + it["facets"].dump() + " facets";
  }
  return lines;
}
