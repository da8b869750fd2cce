#pragma once

#include "api/ReaderResult.h"

struct IAppearance;
struct IEdge;
struct IFace;
struct IMaterialProperty;
struct ITessellation;
struct IVertex;

// A persistent id of a face or an edge: the kind, the id and the stamp of the feature that made it, 0, and
// what tells it from the feature's other ones. The host frees the values, and the array that the groups come
// in.
struct PersistentIdGroup {
  std::int32_t count;
  std::uint32_t* values;
};

// Which entity a mate, an annotation or a feature refers to; what its kind does not have is -1 or null.
// Kinds: 0 face, 1 edge, 2 vertex, 3 plane, 4 axis, 5 sketch, 6 origin, 7 sketch point, 8 sketch entity, 9
// body, 10 solid body, 11 surface body, 12 curve, 13 body feature, 14 component, 16 coordinate system, 17
// point, 18 none.
struct ApiEntityReference {
  std::uint32_t bodyId;     // as from IBody::GetAttributeAtomId
  std::uint32_t entityId;   // as from GetIdentifier of a face, an edge or a vertex; else a feature's id
  WideChar* componentPath;  // names from the outside in, joined by '@'; the host frees it
  std::uint32_t handle;     // of an entity in its sketch
  std::uint32_t sketchEntityType;  // point, line, arc, ellipse, spline, text, parabola, conic, from 0
};

// Which entity a reference means that the host has kept.
struct ResolvedEntityReference {
  std::uint32_t kind;  // as above
  // In an assembly: the ids of the components' names from the outside in, which the host frees.
  PersistentIdGroup components;
  std::uint32_t entityId;  // as above; of a body its atom
  std::uint32_t secondId;  // the atom of the body that has the face, edge or vertex; of a point its sketch
};

// A solid, a sheet or a curve. Its geometry is for the host's kernel to tell.
struct IBody {
  virtual READER_RES GetTag(std::uint32_t* tag) = 0;  // of the host's kernel
  // What the kernel transmits the body as, in blocks. Bodies of the types 5 and 6 have a companion with their
  // meshes.
  virtual READER_RES GetTransmitData(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers,
                                     std::uint32_t* companionSize, std::uint8_t** companion) = 0;
  // The same without a companion. The host frees each block and both arrays.
  virtual READER_RES GetTransmitChunks(std::int32_t* count, std::uint32_t** sizes,
                                       std::uint8_t*** buffers) = 0;
  // 1 solid, 2 sheet, 4 curve, 5 solid of meshes, 6 sheet of meshes.
  virtual READER_RES GetBodyType(std::uint32_t* type) = 0;
  // Each feature that changes a body makes a new atom of it. These are the atom that the kernel's attribute
  // names, all that the body has been, the last one first, and the one that stands for it in other places.
  // The second gives -1014 below version 4700, the third below 2500. A curve has no attribute: -1033.
  virtual READER_RES GetAttributeAtomId(std::uint32_t* id) = 0;
  virtual READER_RES GetAtomIds(std::int32_t* count, std::uint32_t** ids) = 0;
  virtual READER_RES GetAtomId(std::uint32_t* id) = 0;
  // A body without a name gives -1 and the text "NONAME", which the host frees all the same.
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES IsHidden(std::uint8_t* hidden) = 0;
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // or the part's; untouched without one
  // Null unless it has one of its own: that of the part then holds. -1033 below version 4400.
  virtual READER_RES GetMaterialProperty(IMaterialProperty** material) = 0;
  virtual READER_RES GetOwnAppearance(IAppearance** appearance) = 0;  // or null
  virtual READER_RES HasOwnAppearance(std::uint8_t* own) = 0;
  virtual READER_RES GetFaceCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFace(std::int32_t index, IFace** face) = 0;
  virtual READER_RES GetEdgeCount(std::uint32_t* count) = 0;
  virtual READER_RES GetEdge(std::int32_t index, IEdge** edge) = 0;
  virtual READER_RES GetVertexCount(std::uint32_t* count) = 0;
  virtual READER_RES GetVertex(std::int32_t index, IVertex** vertex) = 0;
};

struct IFace {
  virtual READER_RES GetIdentifier(std::uint32_t* id) = 0;  // the kernel's, unique within the body
  // One for each feature that made it, the earliest first; -1 without any. Faces can share them.
  virtual READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  // Its own id, then those of its edges or of the faces behind them. Needs the kernel's group A.
  virtual READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;  // null: it looks as its body does
  virtual READER_RES HasOwnAppearance(std::uint8_t* own) = 0;
  // It was given to: 1 the face itself, 0 the feature that made it.
  virtual READER_RES GetOwnAppearance(IAppearance** appearance, std::uint8_t* kind) = 0;
  // -1 when its body was not drawn, or with other faces.
  virtual READER_RES GetTessellation(ITessellation** tessellation) = 0;
  virtual READER_RES GetEdgeCount(std::uint32_t* count) = 0;
  virtual READER_RES GetEdge(std::int32_t index, IEdge** edge) = 0;
  virtual READER_RES GetName(WideChar** name) = 0;  // null unless it was given one
};

struct IEdge {
  virtual READER_RES GetIdentifier(std::uint32_t* id) = 0;
  virtual READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) = 0;  // mostly none
  // At least four: those of its faces, then of the edges and faces at its ends. Needs the groups A and B.
  virtual READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
  virtual READER_RES GetStartVertex(IVertex** vertex) = 0;  // null for a ring
  virtual READER_RES GetEndVertex(IVertex** vertex) = 0;
  virtual READER_RES GetFaceCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFace(std::int32_t index, IFace** face) = 0;
  // It only parts two pieces of one surface, as a split line does.
  virtual READER_RES FacesShareSurface(std::uint8_t* share) = 0;
};

struct IVertex {
  virtual READER_RES GetIdentifier(std::uint32_t* id) = 0;
  virtual READER_RES GetFaceCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFace(std::int32_t index, IFace** face) = 0;
  // The ids of its edges, then of its faces. Needs the groups A and B.
  virtual READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) = 0;
};
