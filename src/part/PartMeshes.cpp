// What a part has imported as triangles or points, and its mesh entities.

#include "objects/meshes/DrawnBodies.h"
#include "objects/meshes/Imported.h"
#include "objects/meshes/Scanned.h"
#include "part/PartDoc.h"

READER_RES CPartDoc::GetFacetedBodyCount(std::uint32_t* count) {
  return Guarded([&] {
    const auto& imported = OfConfig<ImportedObjects>();
    return HandOutWith(imported.result, count, imported.bodies.size());
  });
}

READER_RES CPartDoc::GetFacetedBody(std::int32_t index, IFacetedBody** body) {
  return Guarded([&] { return Item(OfConfig<ImportedObjects>().bodies, index, body, READER_RES_FAILED); });
}

READER_RES CPartDoc::GetMeshCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, OfConfig<ScannedObjects>().meshes.size()); });
}

READER_RES CPartDoc::GetMesh(std::int32_t index, IMesh** mesh) {
  return Guarded([&] { return Item(OfConfig<ScannedObjects>().meshes, index, mesh, READER_RES_FAILED); });
}

READER_RES CPartDoc::GetPointCloudCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, OfConfig<ScannedObjects>().pointClouds.size()); });
}

READER_RES CPartDoc::GetPointCloud(std::int32_t index, IPointCloud** cloud) {
  return Guarded(
      [&] { return Item(OfConfig<ScannedObjects>().pointClouds, index, cloud, READER_RES_FAILED); });
}

std::vector<MeshEntities*> CPartDoc::MeshEntitiesOf(std::uint32_t kinds) {
  std::vector<MeshEntities*> lists;
  if (kinds & kMeshEntityScan) lists.push_back(&OfConfig<ScannedObjects>().entities);
  if (kinds & kMeshEntityGroup) lists.push_back(&OfConfig<ScannedObjects>().GroupEntities());
  if (kinds & kMeshEntityImported) lists.push_back(&OfConfig<ImportedObjects>().entities);
  if (!(kinds & kMeshEntityBody)) return lists;
  if (const FaceTable& table = Faces(); !drawnBodies_ && faces_.Result() == READER_RES_OK) {
    drawnBodies_ = DrawnBodies(root_->GetSession().lock, table, KernelBodiesOf(*this), true);
  }
  if (drawnBodies_) lists.push_back(drawnBodies_.get());
  return lists;
}

READER_RES CPartDoc::GetMeshEntityCount(std::uint32_t kinds, std::uint32_t* count) {
  HandOut(count, 0);
  return Guarded([&] {
    std::size_t sum = 0;
    for (const MeshEntities* list : MeshEntitiesOf(kinds)) sum += list->size();
    return HandOut(count, sum);
  });
}

READER_RES CPartDoc::GetMeshEntity(std::int32_t index, std::uint32_t kinds, IMeshEntity** entity) {
  HandOut(entity, nullptr);
  return Guarded([&] {
    auto left = static_cast<std::size_t>(index);
    for (MeshEntities* list : MeshEntitiesOf(kinds)) {
      if (left < list->size()) return HandOut(entity, &(*list)[left]);
      left -= list->size();
    }
    return READER_RES_BAD_INDEX;
  });
}
