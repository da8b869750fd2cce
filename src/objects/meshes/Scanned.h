#pragma once

#include "display/meshes/Scans.h"
#include "objects/meshes/MeshEntity.h"
#include "objects/meshes/MeshLooks.h"
#include "objects/meshes/Meshes.h"

// The meshes and point clouds of a part in a configuration, in both forms that a host can have them in.
class ScannedObjects {
 public:
  ScannedObjects(CSolidWorksDoc& root, std::int32_t configId);

  READER_RES Result() const { return stream_.result; }  // -1018 where some cannot be read
  // Each has its own list of the vertices that it uses, so they are made only when asked for.
  MeshEntities& GroupEntities();

  std::deque<CMesh> meshes;
  std::deque<CPointCloud> pointClouds;
  MeshEntities entities;

 private:
  IAppearance* AppearanceOf(const ScanHead& head) const;
  MeshEntityRecord Record(MeshEntityKind kind, const ScanHead& head) const;
  void Join(const ScanGroup& group, const Scan& scan, MeshEntityRecord& record) const;

  std::recursive_mutex& lock_;
  MeshLooks looks_;
  const CSWNGREStream& stream_;
  std::vector<std::vector<std::size_t>> groupsOfScans_;
  std::unique_ptr<MeshEntities> groupEntities_;
};
