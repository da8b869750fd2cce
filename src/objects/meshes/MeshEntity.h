/*
 * Holds what a mesh entity consists of and the objects through which the host sees it. A
 * MeshEntityRecord is filled first, with its points and with data records that point to shapes;
 * CMeshEntity then takes it over and makes a CMeshEntityData for each data record. The indices in
 * a shape count through all the points of the entity, so points are appended before the shapes
 * that use them are made.
 */
#pragma once

#include <deque>
#include <functional>

#include "api/Meshes.h"
#include "archive/Coordinates.h"
#include "display/Facets.h"
#include "display/meshes/MeshContainer.h"
#include "display/meshes/TriangleMesh.h"
#include "objects/Host.h"

// One facet or strip. Its indices refer to the vertex and normal lists of the entity, and its
// appearance is null if it has none of its own.
struct MeshShape {
  std::vector<std::uint32_t> vertices{};
  std::vector<std::uint32_t> normals{};
  FacetRecord::NormalKind type = FacetRecord::NoNormals;
  IAppearance* appearance = nullptr;
};

// There can be one for each triangle of a scan: so none is stored, but made from its index when asked for.
class MeshShapes {
 public:
  // The function is called again for each question about a shape, with an index below count, so it
  // must give the same answer each time and own or outlive all that it refers to.
  MeshShapes(std::recursive_mutex& lock, std::size_t count, std::function<MeshShape(std::uint32_t)> make);
  // The shape objects refer back to this one, so a copy would hold objects that answer from the
  // original.
  MeshShapes(const MeshShapes&) = delete;
  // Defined where CMeshEntityShape is complete, which destroying the vector needs.
  ~MeshShapes();

  std::size_t size() const { return count_; }
  IMeshEntityShape* operator[](std::size_t index);

 private:
  class CMeshEntityShape;

  std::recursive_mutex& lock_;
  std::size_t count_;
  std::function<MeshShape(std::uint32_t)> make_;
  // Empty until a shape is first asked for, then count_ long.
  std::vector<CMeshEntityShape> objects_;
};

struct MeshEntityDataRecord {
  // Shared by the data records of an item that is shown in several places.
  std::shared_ptr<MeshShapes> shapes;
  Bytes box{};
  IAppearance* appearance = nullptr;
  // Not owned; null if the data has no place of its own.
  const Transform* transform = nullptr;
};

// Lists of points that count as one.
class MeshPoints {
 public:
  std::size_t size() const { return size_; }
  // Gives the index of the first.
  std::uint32_t Append(const Strided<MeshPoint>& points);
  READER_RES HandTo(float** coordinates) const;

 private:
  std::vector<Strided<MeshPoint>> lists_;
  std::size_t size_ = 0;
};

// Callers fill the leading members by position, from kind to flags, so their order matters.
struct MeshEntityRecord {
  // Appends the vertices and normals of a face, and gives its shapes.
  std::shared_ptr<MeshShapes> AddStrips(std::recursive_mutex& lock, const FacetRecord& face);

  MeshEntityKind kind = kMeshEntityBody;
  std::int32_t id = -1;
  // Must be set before the host asks for the name, as calling an empty function throws.
  std::function<std::optional<std::u16string>()> name{};
  IAppearance* appearance = nullptr;
  MeshFlags flags{};
  MeshPoints vertices{};
  MeshPoints normals{};
  std::vector<MeshEntityDataRecord> data{};
  std::shared_ptr<MeshShapes> vertexShapes{};
  // The id of the scan that a group belongs to, or -1.
  std::int32_t groupId = -1;
  std::vector<std::uint32_t> groupIndices{};
};

class CMeshEntityData final : public IMeshEntityData, private HostObject {
 public:
  CMeshEntityData(std::recursive_mutex& lock, const MeshEntityDataRecord& record)
      : HostObject(lock), record_(record) {}

  READER_RES GetAppearance(IAppearance** it) override { return HandOut(it, record_.appearance); }
  READER_RES GetBoundingBox(double** box) override;
  READER_RES GetTransform(double** transform) override;
  READER_RES GetShapeCount(std::uint32_t* count) override { return HandOut(count, record_.shapes->size()); }
  READER_RES GetShape(std::int32_t index, IMeshEntityShape** shape) override;

 private:
  const MeshEntityDataRecord& record_;
};

class CMeshEntity final : public IMeshEntity, private HostObject {
 public:
  CMeshEntity(std::recursive_mutex& lock, MeshEntityRecord record);
  // A copy would have data objects that still refer to the records of the original.
  CMeshEntity(const CMeshEntity&) = delete;

  READER_RES GetEntityKind(std::uint32_t* kind) override { return HandOut(kind, record_.kind); }
  READER_RES GetName(WideChar** name) override;
  READER_RES GetId(std::uint32_t* id) override { return HandOut(id, record_.id); }
  READER_RES GetAppearance(IAppearance** it) override { return HandOut(it, record_.appearance); }
  READER_RES GetFlag1(std::uint8_t* flag) override { return HandOut(flag, record_.flags.flag); }
  READER_RES GetFlag2(std::uint8_t* flag) override { return HandOut(flag, record_.flags.isSuppressed); }
  READER_RES GetGroupId(std::uint32_t* id) override;
  READER_RES GetGroupIndices(std::int32_t* count, std::uint32_t** facets) override;
  READER_RES GetVertexCount(std::uint32_t* count) override { return HandOut(count, record_.vertices.size()); }
  READER_RES GetVertices(float** coordinates) override;
  READER_RES GetNormalCount(std::uint32_t* count) override { return HandOut(count, record_.normals.size()); }
  READER_RES GetNormals(float** coordinates) override;
  READER_RES GetShape(std::int32_t vertex, IMeshEntityShape** shape) override;
  READER_RES GetEntityDataCount(std::uint32_t* count) override { return HandOut(count, data_.size()); }
  READER_RES GetEntityData(std::int32_t index, IMeshEntityData** data) override;

 private:
  MeshEntityRecord record_;
  // Refers to elements of record_, and so is declared after it and destroyed before it.
  std::vector<CMeshEntityData> data_;
};

// A deque can add entities at its end without moving those there, which CMeshEntity needs because
// it can be neither copied nor moved.
struct MeshEntities : std::deque<CMeshEntity> {};
