// What a part has imported as triangles or points, and its mesh entities.

#include "display/DisplayList.h"
#include "objects/meshes/DrawnBodies.h"
#include "objects/meshes/Imported.h"
#include "objects/meshes/Scanned.h"
#include "part/PartDoc.h"

READER_RES CPartDoc::GetFacetedBodyCount(std::uint32_t* count) {
  return Guarded([&] {
    const auto& imported = OfConfig<ImportedObjects>();
    // The count comes together with the code of the import, so damage does not hide the objects
    // that were found.
    return HandOutWith(imported.result, count, imported.bodies.size());
  });
}

READER_RES CPartDoc::GetFacetedBody(std::int32_t index, IFacetedBody** body) {
  // The last argument sets the code for an index that does not fit; the scanned objects below use
  // the same one.
  return Guarded([&] { return Item(OfConfig<ImportedObjects>().bodies, index, body, READER_RES_FAILED); });
}

READER_RES CPartDoc::GetMeshCount(std::uint32_t* count) {
  return Guarded([&] {
    const auto& scanned = OfConfig<ScannedObjects>();
    return HandOutWith(scanned.Result(), count, scanned.meshes.size());
  });
}

READER_RES CPartDoc::GetMesh(std::int32_t index, IMesh** mesh) {
  return Guarded([&] { return Item(OfConfig<ScannedObjects>().meshes, index, mesh, READER_RES_FAILED); });
}

READER_RES CPartDoc::GetPointCloudCount(std::uint32_t* count) {
  return Guarded([&] {
    const auto& scanned = OfConfig<ScannedObjects>();
    return HandOutWith(scanned.Result(), count, scanned.pointClouds.size());
  });
}

READER_RES CPartDoc::GetPointCloud(std::int32_t index, IPointCloud** cloud) {
  return Guarded(
      [&] { return Item(OfConfig<ScannedObjects>().pointClouds, index, cloud, READER_RES_FAILED); });
}

// Those of each kind, with -1018 where something that they come from is damaged.
Listed<MeshEntities*> CPartDoc::MeshEntitiesOf(std::uint32_t kinds) {
  Listed<MeshEntities*> lists;
  // Lets through one code alone. Other failures leave the result as it is, and the kind concerned
  // just adds nothing or less.
  const auto note = [&](READER_RES result) {
    if (result == READER_RES_READ_FAILED) lists.result = result;
  };
  // Scans and groups come from the same object, so its result is noted once for both.
  if (kinds & (kMeshEntityScan | kMeshEntityGroup)) {
    auto& scanned = OfConfig<ScannedObjects>();
    note(scanned.Result());
    // The order in which lists are added here is the order of the indexes in GetMeshEntity: scans,
    // groups, imported, bodies.
    if (kinds & kMeshEntityScan) lists.items.push_back(&scanned.entities);
    if (kinds & kMeshEntityGroup) lists.items.push_back(&scanned.GroupEntities());
  }
  if (kinds & kMeshEntityImported) {
    auto& imported = OfConfig<ImportedObjects>();
    note(imported.result);
    lists.items.push_back(&imported.entities);
  }
  if (!(kinds & kMeshEntityBody)) return lists;
  const FaceTable& table = Faces();
  // Without a table the drawn bodies are left out, but the lists gathered so far are still
  // returned. The streams are asked as well, as the damage may lie there.
  if (faces_.Result() != READER_RES_OK) {
    note(faces_.Result());
    note(root_->Get<CDisplayList>().StreamsResult());
    return lists;
  }
  // Built at the first request and kept, so that entities handed out earlier stay the same
  // objects.
  if (!drawnBodies_) drawnBodies_ = DrawnBodies(root_->GetSession().lock, table, KernelBodiesOf(*this), true);
  lists.items.push_back(drawnBodies_.get());
  return lists;
}

READER_RES CPartDoc::GetMeshEntityCount(std::uint32_t kinds, std::uint32_t* count) {
  HandOut(count, 0);
  return Guarded([&] {
    const Listed<MeshEntities*> lists = MeshEntitiesOf(kinds);
    std::size_t sum = 0;
    // Adds up the chosen kinds; the sum goes out even when one of them is damaged.
    for (const MeshEntities* list : lists.items) sum += list->size();
    return HandOutWith(lists.result, count, sum);
  });
}

READER_RES CPartDoc::GetMeshEntity(std::int32_t index, std::uint32_t kinds, IMeshEntity** entity) {
  HandOut(entity, nullptr);
  return Guarded([&] {
    // A negative index becomes a huge number, which no list reaches, so it ends as a bad index.
    auto left = static_cast<std::size_t>(index);
    for (MeshEntities* list : MeshEntitiesOf(kinds).items) {
      // With lists of 3 and 5, index 4 is past the first; 3 is taken off and entry 1 of the second
      // is handed out. Empty lists take nothing off.
      if (left < list->size()) return HandOut(entity, &(*list)[left]);
      left -= list->size();
    }
    return READER_RES_BAD_INDEX;
  });
}
