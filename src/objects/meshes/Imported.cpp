/*
 * Turns the graphics bodies and mesh features of a configuration into faceted bodies made of
 * tessellations and mesh entities made of shapes. The constructor reads both lists into members
 * before it runs Add over them, because what Add makes keeps references to their meshes and
 * pointers to their transforms. Shapes of mesh features are not stored: ShapeOf makes one when the
 * host asks about its facet.
 */
#include "objects/meshes/Imported.h"

#include "config/Config.h"
#include "config/Header.h"
#include "objects/display/Tessellation.h"

namespace {

// There are none unless there are enough.
CMeshTessellation::Normals NormalsOf(const MeshItem& item) {
  using enum CMeshTessellation::Normals;
  // Normals are looked up by vertex number, so there must be enough for the vertices in use: 8
  // used vertices with 6 normals give None. Facet normals are not considered once there are vertex
  // normals.
  if (item.vertexNormals != 0) return item.mesh.UsedVertices() <= item.vertexNormals ? OfVertices : None;
  const std::size_t count = item.facetsWithNormal.size();
  return count != 0 && count == item.mesh.triangles.size() ? OfFacets : None;
}

MeshShape ShapeOf(const MeshItem& item, const MeshLooks& looks, std::uint32_t facet) {
  const MeshTriangle triangle = item.mesh.triangles[facet];
  MeshShape shape{{triangle.begin(), triangle.end()}};
  // The number of listed facets up to and including this one, which needs the list in ascending
  // order. With {2, 5}, facet 1 gives 0, facet 3 gives 1 and facet 5 gives 2. Facet 3 is then
  // PerFacet without a normal, and facet 5 has the second facet normal, which comes after all the
  // vertex normals.
  const std::size_t upToHere =
      std::ranges::upper_bound(item.facetsWithNormal, facet) - item.facetsWithNormal.begin();
  if (upToHere != 0) {
    shape.type = FacetRecord::PerFacet;
    if (item.facetsWithNormal[upToHere - 1] == facet)
      shape.normals.push_back(static_cast<std::uint32_t>(item.vertexNormals + upToHere - 1));
  }
  // Comes last because it overrides the PerFacet set above.
  if (item.vertexNormals != 0 && !item.isIndexList) shape.type = FacetRecord::PerVertex;
  if (const auto colour = item.colours.Of(facet)) shape.appearance = looks.OfColour(*colour);
  return shape;
}

}  // namespace

ImportedObjects::ImportedObjects(CSolidWorksDoc& root, std::int32_t configId)
    : root_(root), configId_(configId), lock_(root.GetSession().lock), looks_(root, configId) {
  const Stream& resolved = root.Get<CConfig>(configId).DataStream(StreamKind::ResolvedFeatures);
  result = resolved.Result(READER_RES_FAILED);
  if (result != READER_RES_OK) return;
  graphics_ = FindGraphicsBodies(resolved.Parser());
  features_ = ReadMeshFeatures(root, configId);
  // Keeps the first failure among the mesh streams. The loops below run all the same, so the host
  // can have what was read.
  for (const Stream* stream : root.Streams().All(StreamKind::MeshData)) {
    if (result == READER_RES_OK) result = stream->Result();
  }
  for (const GraphicsBody& body : graphics_) Add(body);
  for (const MeshFeature& feature : features_) Add(feature);
}

MeshEntityRecord ImportedObjects::Record(std::int32_t id) const {
  const HeaderObject* named = root_.Get<CHeader>(configId_).Find(id);
  // The object is looked up now, but its name is taken only when the host asks for it.
  return {kMeshEntityImported, id, [named] { return named ? std::optional(named->name) : std::nullopt; }};
}

// The places of an item share its triangles.
void ImportedObjects::Add(const GraphicsBody& body) {
  MeshEntityRecord record = Record(body.featureId);
  std::vector<MeshEntityDataRecord> data;
  std::vector<std::shared_ptr<ITessellation>> tessellations;
  for (const auto& [facets, colour] : body.items) {
    IAppearance* appearance = looks_.OfGraphics(body.featureId, colour);
    data.push_back({record.AddStrips(lock_, facets), facets.box, appearance});
    const FacetRecord plain{facets.normalKind, facets.facets, facets.vertices, facets.normals, {}, {},
                            facets.box};
    tessellations.push_back(std::make_shared<CTessellation>(root_, plain, appearance));
  }
  std::vector<CFacetedBody::Piece> pieces;
  for (const auto& [item, place] : body.pieces) {
    // Points into graphics_, which must not change after this. An item without a place gets null.
    const Transform* transform = place ? &body.transforms[*place] : nullptr;
    pieces.push_back({tessellations[item], transform});
    // An item with three places gives three data records, but its vertices were appended once.
    record.data.emplace_back(data[item]).transform = transform;
  }
  bodies.emplace_back(lock_, std::move(pieces));
  entities.emplace_back(lock_, std::move(record));
}

void ImportedObjects::Add(const MeshFeature& feature) {
  std::vector<CFacetedBody::Piece> pieces;
  for (const MeshItem& item : feature.items) {
    MeshEntityRecord record = Record(item.id);
    record.appearance = looks_.OfFeature(item.id);
    record.flags = item.flags;
    record.vertices.Append(item.mesh.vertices);
    record.normals.Append(item.mesh.normals);
    // The item is bound by reference and so must stay where it is in features_, while looks_ is
    // copied into the function.
    const auto shape = std::bind_front(ShapeOf, std::cref(item), looks_);
    record.data.push_back({std::make_shared<MeshShapes>(lock_, item.mesh.triangles.size(), shape), item.box});
    pieces.push_back({std::make_shared<CMeshTessellation>(lock_, item.mesh, NormalsOf(item), item.box,
                                                          record.appearance)});
    entities.emplace_back(lock_, std::move(record));
  }
  // The items of a feature are pieces of one body, though each has an entity of its own.
  bodies.emplace_back(lock_, std::move(pieces));
}
