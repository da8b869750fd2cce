#pragma once

#include "api/ReaderResult.h"

struct IAppearance;
struct IEdge;
struct IFace;
struct IMaterialProperty;
struct ITessellation;
struct IVertex;

// A persistent id of a face or an edge. The values belong to the host.
struct PersistentIdGroup {
  std::int32_t count;
  std::uint32_t* values;
};

struct IBody {
  virtual READER_RES GetTag(std::uint32_t* tag) = 0;  // of the host's kernel
  // What the kernel transmits the body as, in blocks. Bodies of the types 5 and 6 have a companion with their
  // meshes.
  virtual READER_RES GetTransmitData(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers,
                                     std::uint32_t* companionSize, std::uint8_t** companion) = 0;
  virtual READER_RES GetTransmitChunks(std::int32_t* count, std::uint32_t** sizes,
                                       std::uint8_t*** buffers) = 0;
  // 1 solid, 2 sheet, 4 other, 5 solid of a partition, 6 sheet of a partition.
  virtual READER_RES GetBodyType(std::uint32_t* type) = 0;
  // Each feature that changes a body makes a new atom of it. These are the atom that the kernel's attribute
  // names, all that the body has been, the last one first, and the one that stands for it in other places.
  virtual READER_RES GetAttributeAtomId(std::uint32_t* id) = 0;
  virtual READER_RES GetAtomIds(std::int32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetAtomId(std::uint32_t* id) = 0;
  // A body without a name gives -1 and the text "NONAME", which the host frees all the same.
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES IsHidden(std::uint8_t* hidden) = 0;
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // leaves the pointer alone without one
  virtual READER_RES GetMaterialProperty(IMaterialProperty** material) = 0;
  virtual READER_RES GetOwnAppearance(IAppearance** appearance) = 0;
  virtual READER_RES HasOwnAppearance(std::uint8_t* own) = 0;
  virtual READER_RES GetFaceCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFace(std::int32_t index, IFace** face) = 0;
  virtual READER_RES GetEdgeCount(std::uint32_t* count) = 0;
  virtual READER_RES GetEdge(std::int32_t index, IEdge** edge) = 0;
  virtual READER_RES GetVertexCount(std::uint32_t* count) = 0;
  virtual READER_RES GetVertex(std::int32_t index, IVertex** vertex) = 0;
};

struct IFace {
  virtual READER_RES GetIdentifier(std::uint32_t* id) = 0;
  virtual READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  virtual READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;
  virtual READER_RES HasOwnAppearance(std::uint8_t* own) = 0;
  virtual READER_RES GetOwnAppearance(IAppearance** appearance, std::uint8_t* kind) = 0;
  virtual READER_RES GetTessellation(ITessellation** tessellation) = 0;
  virtual READER_RES GetEdgeCount(std::uint32_t* count) = 0;
  virtual READER_RES GetEdge(std::int32_t index, IEdge** edge) = 0;
  virtual READER_RES GetName(WideChar** name) = 0;
};

struct IEdge {
  virtual READER_RES GetIdentifier(std::uint32_t* id) = 0;
  virtual READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  virtual READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  virtual READER_RES GetStartVertex(IVertex** vertex) = 0;
  virtual READER_RES GetEndVertex(IVertex** vertex) = 0;
  virtual READER_RES GetFaceCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFace(std::int32_t index, IFace** face) = 0;
  virtual READER_RES FacesShareSurface(std::uint8_t* share) = 0;
};

struct IVertex {
  virtual READER_RES GetIdentifier(std::uint32_t* id) = 0;
  virtual READER_RES GetFaceCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFace(std::int32_t index, IFace** face) = 0;
  virtual READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
};
