#include "host/sections/Meshes.h"

#include "api/Meshes.h"
#include "host/sections/Appearance.h"
#include "host/sections/Bodies.h"
#include "host/sections/Triangles.h"

namespace {

template <class Object>
std::uint32_t Count(Object& object, READER_RES (Object::*getCount)(std::uint32_t*)) {
  std::uint32_t count = 0;
  (object.*getCount)(&count);
  return count;
}

template <class Object, class Item>
std::vector<Item*> Items(Object& object, READER_RES (Object::*getCount)(std::uint32_t*),
                         READER_RES (Object::*get)(std::int32_t, Item**)) {
  std::vector<Item*> items(Count(object, getCount));
  for (std::size_t i = 0; i < items.size(); ++i) (object.*get)(static_cast<std::int32_t>(i), &items[i]);
  return items;
}

template <class Object, class Number>
std::vector<Number> Block(Object& object, READER_RES (Object::*get)(Number**), std::size_t count) {
  Number* block = nullptr;
  if ((object.*get)(&block) != READER_RES_OK) return {};
  std::vector<Number> numbers(block, block + count);
  reader.DeleteMemory(block);
  return numbers;
}

template <class Item>
Json DescribeEach(const Document& document, READER_RES (IPartDoc::*getCount)(std::uint32_t*),
                  READER_RES (IPartDoc::*get)(std::int32_t, Item**), Json (*describe)(Item&, bool withBulk)) {
  IPartDoc* part = PartOf(document);
  if (!part) return nullptr;
  Json list;
  for (Item* item : Items(*part, getCount, get)) list.push_back(describe(*item, document.withBulk));
  return list;
}

Json Describe(const std::vector<ITessellation*>& tessellations, bool withBulk) {
  std::uint64_t vertices = 0, facets = 0;
  for (ITessellation* it : tessellations) {
    vertices += Count(*it, &ITessellation::GetVertexCount);
    facets += Count(*it, &ITessellation::GetFacetCount);
  }
  Json description{{"vertices", vertices}, {"facets", facets}, {"triangles", CountTriangles(tessellations)}};
  if (withBulk) description["tessellations"] = DescribeTessellations(tessellations);
  return description;
}

Json DescribeBody(IFacetedBody& body, bool withBulk) {
  const auto pieces = Items(body, &IFacetedBody::GetTessellationCount, &IFacetedBody::GetTessellation);
  Json description = Describe(pieces, withBulk);
  for (std::int32_t i = 0; withBulk && i < std::ssize(pieces); ++i) {
    Add(description["tessellations"][i], "transform",
        Numbers(16, [&](double** transform) { return body.GetTransform(i, transform); }));
  }
  return description;
}

Json DescribeMesh(IMesh& mesh, bool withBulk) {
  ITessellation* tessellation = nullptr;
  mesh.GetTessellation(&tessellation);
  Json description = Describe({tessellation}, withBulk);
  description["groups"] = Count(mesh, &IMesh::GetGroupCount);
  return description;
}

Json DescribeCloud(IPointCloud& cloud, bool withBulk) {
  const std::size_t count = Count(cloud, &IPointCloud::GetPointCount);
  Json description{{"vertices", count}};
  if (withBulk) description["coordinates"] = Block(cloud, &IPointCloud::GetPoints, 3 * count);
  return description;
}

Json DescribeData(IMeshEntityData& data) {
  std::vector<std::uint32_t> corners;
  for (IMeshEntityShape* shape : Items(data, &IMeshEntityData::GetShapeCount, &IMeshEntityData::GetShape)) {
    const auto strip = Block(*shape, &IMeshEntityShape::GetVertexIndices,
                             Count(*shape, &IMeshEntityShape::GetVertexIndexCount));
    for (std::size_t i = 0; i + 2 < strip.size(); ++i)
      corners.insert(corners.end(), {strip[i + i % 2], strip[i + 1 - i % 2], strip[i + 2]});
  }
  Json description{{"triangles", corners}};
  Add(description, "transform",
      Numbers(16, [&](double** transform) { return data.GetTransform(transform); }));
  Add(description, "colour", ColourOf([&](IAppearance** it) { return data.GetAppearance(it); }));
  return description;
}

Json DescribeMeshEntity(IMeshEntity& entity, bool withBulk) {
  const std::size_t vertices = Count(entity, &IMeshEntity::GetVertexCount);
  std::uint64_t facets = 0;
  Json description, pieces;
  for (IMeshEntityData* data : Items(entity, &IMeshEntity::GetEntityDataCount, &IMeshEntity::GetEntityData)) {
    facets += Count(*data, &IMeshEntityData::GetShapeCount);
    if (withBulk) pieces.push_back(DescribeData(*data));
  }
  Add(description, "name", Text([&](WideChar** name) { return entity.GetName(name); }));
  description["kind"] = Count(entity, &IMeshEntity::GetEntityKind);
  description["vertices"] = vertices;
  description["facets"] = facets;
  Add(description, "colour", ColourOf([&](IAppearance** it) { return entity.GetAppearance(it); }));
  if (withBulk) description["coordinates"] = Block(entity, &IMeshEntity::GetVertices, 3 * vertices);
  Add(description, "pieces", std::move(pieces));
  return description;
}

}  // namespace

Json ReadFacetedBodies(const Document& document) {
  return DescribeEach(document, &IPartDoc::GetFacetedBodyCount, &IPartDoc::GetFacetedBody, DescribeBody);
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
  IPartDoc* part = PartOf(document);
  Json list;
  IMeshEntity* entity = nullptr;
  for (std::int32_t i = 0; part && part->GetMeshEntity(i, kKinds, &entity) == READER_RES_OK; ++i)
    list.push_back(DescribeMeshEntity(*entity, document.withBulk));
  return list;
}

std::vector<std::string> TellMeshes(const Json& list) {
  std::vector<std::string> lines;
  for (const Json& it : list) {
    std::string& line = lines.emplace_back(it.contains("name") ? it.value("name", "") + ": " : "");
    line += it["vertices"].dump() + " vertices";
    if (it.contains("facets")) line += ", " + it["facets"].dump() + " facets";
  }
  return lines;
}
