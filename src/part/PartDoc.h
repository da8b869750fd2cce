#pragma once

#include "objects/ModelDoc.h"

inline constexpr Holds kPartMaterial{.since = {2201}};
inline constexpr Holds kAtomIdGroups{.since = {4700}};

class CPartDoc final : public CModelDoc<IPartDoc> {
 public:
  using CModelDoc::CModelDoc;

  READER_RES GetPartitionData(std::uint32_t*, std::uint8_t**, std::uint32_t*, std::uint8_t**) override {
    return Unread();
  }
  READER_RES GetPartitionTransmitData(std::uint32_t*, std::uint8_t**) override { return Unread(); }
  READER_RES GetBodyFileCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetBodyFileCompanionData(std::int32_t, std::uint32_t*, std::uint8_t**, std::uint32_t*,
                                      std::uint8_t**, std::uint8_t*) override {
    return Unread();
  }
  READER_RES GetBodyFileDataEx(std::int32_t, std::uint32_t*, std::uint8_t**, std::uint8_t*) override {
    return Unread();
  }
  READER_RES GetBodyFileData(std::int32_t, std::uint32_t*, std::uint8_t**) override { return Unread(); }
  READER_RES GetLegacyBodyFileCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetLegacyBodyFileData(std::int32_t, std::uint32_t*, std::uint8_t**) override { return Unread(); }
  READER_RES GetAppearance(IAppearance**) override { return Unread(); }
  READER_RES GetMaterialProperty(IMaterialProperty**) override { return Unread(kPartMaterial); }
  READER_RES GetBodyCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetBody(std::int32_t, IBody**) override { return Unread(); }
  READER_RES GetBodyInTreeOrder(std::int32_t, IBody**) override { return Unread(); }
  READER_RES GetFacetedBodyCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetFacetedBody(std::int32_t, IFacetedBody**) override { return Unread(); }
  READER_RES GetMeshCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetMesh(std::int32_t, IMesh**) override { return Unread(); }
  READER_RES GetPointCloudCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetPointCloud(std::int32_t, IPointCloud**) override { return Unread(); }
  READER_RES GetFaceCount(std::uint32_t*) override { return Unread(); }
  READER_RES GetFaceBodyOffsets(std::int32_t*, std::uint32_t**) override { return Unread(); }
  READER_RES GetFaceBodyTable(std::int32_t*, std::uint32_t**, std::uint32_t**) override { return Unread(); }
  READER_RES GetFaceTessellation(std::int32_t, ITessellation**) override { return Unread(); }
  READER_RES GetToolboxPartType(std::uint32_t*) override { return Unread(); }
  READER_RES GetMeshEntityCount(std::uint32_t, std::uint32_t*) override { return Unread(); }
  READER_RES GetMeshEntity(std::int32_t, std::uint32_t, IMeshEntity**) override { return Unread(); }
  READER_RES GetAtomIdGroup(std::int32_t, std::uint32_t*, std::uint32_t**) override {
    return Unread(kAtomIdGroups);
  }
  READER_RES GetMaterial(MaterialInfo*) override { return Unread(); }
};
