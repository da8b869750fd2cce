/*
 * Declares the part document that the host talks to, with its bodies, faces, looks, materials and
 * mesh entities. The larger results are made when they are first needed and then kept in the
 * members at the end. The face table and the drawn bodies build on each other, so a request for
 * mesh entities can set off several of these steps.
 */
#pragma once

#include "document/Listed.h"
#include "objects/display/FaceTable.h"
#include "objects/documents/ModelDoc.h"

// Declarations are enough here because the members hold these types by shared_ptr, which needs the
// full type only where the object is made. A unique_ptr would need it wherever the document is
// destroyed.
class CConfig;
class PartBodies;
struct MeshEntities;

class CPartDoc final : public CModelDoc<IPartDoc> {
 public:
  using CModelDoc::CModelDoc;

  READER_RES GetPartitionData(std::uint32_t* size, std::uint8_t** bytes, std::uint32_t* companionSize,
                              std::uint8_t** companion) override;
  READER_RES GetPartitionTransmitData(std::uint32_t* size, std::uint8_t** bytes) override;
  READER_RES GetBodyFileCount(std::uint32_t* count) override;
  READER_RES GetBodyFileCompanionData(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes,
                                      std::uint32_t* companionSize, std::uint8_t** companion,
                                      std::uint8_t* flag) override;
  READER_RES GetBodyFileDataEx(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes,
                               std::uint8_t* flag) override;
  READER_RES GetBodyFileData(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes) override;
  READER_RES GetLegacyBodyFileCount(std::uint32_t* count) override;
  READER_RES GetLegacyBodyFileData(std::int32_t index, std::uint32_t* size, std::uint8_t** bytes) override;
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES GetMaterialProperty(IMaterialProperty** material) override;
  READER_RES GetBodyCount(std::uint32_t* count) override;
  READER_RES GetBody(std::int32_t index, IBody** body) override;
  READER_RES GetBodyInTreeOrder(std::int32_t index, IBody** body) override;
  READER_RES GetFacetedBodyCount(std::uint32_t* count) override;
  READER_RES GetFacetedBody(std::int32_t index, IFacetedBody** body) override;
  READER_RES GetMeshCount(std::uint32_t* count) override;
  READER_RES GetMesh(std::int32_t index, IMesh** mesh) override;
  READER_RES GetPointCloudCount(std::uint32_t* count) override;
  READER_RES GetPointCloud(std::int32_t index, IPointCloud** cloud) override;
  READER_RES GetFaceCount(std::uint32_t* count) override;
  // These offsets are the first face of each body in the list that GetFaceTessellation indexes.
  READER_RES GetFaceBodyOffsets(std::int32_t* count, std::uint32_t** offsets) override;
  READER_RES GetFaceBodyTable(std::int32_t* count, std::uint32_t** offsets, std::uint32_t** atomIds) override;
  READER_RES GetFaceTessellation(std::int32_t index, ITessellation** tessellation) override;
  READER_RES GetToolboxPartType(std::uint32_t* type) override;
  READER_RES GetMeshEntityCount(std::uint32_t kinds, std::uint32_t* count) override;
  // The index counts through the chosen kinds together, so it fits only a count that was asked for
  // with the same kinds.
  READER_RES GetMeshEntity(std::int32_t index, std::uint32_t kinds, IMeshEntity** entity) override;
  READER_RES GetAtomIdGroup(std::int32_t key, std::uint32_t* count, std::uint32_t** ids) override;
  READER_RES GetMaterial(MaterialInfo* material) override;

  std::vector<CBody*> BodiesAt(const std::u16string&) override;

 private:
  CConfig& Config() const;
  PartBodies& Bodies();
  // Looks at the records of the configurations alone and does not load bodies.
  bool IsOutdated() const;
  // Parts that it was made from lie elsewhere, and the host has not accepted its bodies as they are.
  bool HasNewSources() const { return !relocated_.empty() && !relocationAccepted_; }
  const FaceTable& Faces();
  // Defined in PartDisplay.cpp, so it can be used only there.
  template <class Use>
  READER_RES WithFaces(Use use);
  // Meant for the end of a call: it takes the code so far and replaces only a success.
  READER_RES UnlessStale(READER_RES result) const;
  Listed<MeshEntities*> MeshEntitiesOf(std::uint32_t kinds);

  // Empty until Bodies is first called; go through that method instead of reading this.
  std::shared_ptr<PartBodies> bodies_;
  // Holds the table together with the code of filling it, so a failure is kept as well.
  Once<FaceTable> faces_;
  // Made from the table in faces_, and only if that one could be filled.
  std::shared_ptr<MeshEntities> drawnBodies_;
};
