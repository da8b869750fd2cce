#pragma once

#include "display/meshes/GraphicsBodies.h"
#include "display/meshes/MeshFeatures.h"
#include "objects/meshes/MeshEntity.h"
#include "objects/meshes/MeshLooks.h"
#include "objects/meshes/Meshes.h"

// The graphics bodies and mesh features of a configuration, in both forms that a host can have them in.
class ImportedObjects {
 public:
  ImportedObjects(CSolidWorksDoc& root, std::int32_t configId);

  READER_RES result = READER_RES_OK;  // -1 without resolved features, -1018 where some are missing
  std::deque<CFacetedBody> bodies;
  MeshEntities entities;

 private:
  void Add(const GraphicsBody& body);
  void Add(const MeshFeature& feature);
  MeshEntityRecord Record(std::int32_t id) const;

  CSolidWorksDoc& root_;
  std::int32_t configId_;
  std::recursive_mutex& lock_;
  MeshLooks looks_;
  std::vector<GraphicsBody> graphics_;
  std::vector<MeshFeature> features_;
};
