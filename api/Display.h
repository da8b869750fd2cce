#pragma once

#include "api/ReaderResult.h"

struct IAppearance;

// The triangles of one face. It consists of facets, whose vertices follow one another. A facet is a strip:
// from its first vertex on, triangle i is (i, i+1, i+2) for even i and (i+1, i, i+2) for odd i, and so it
// faces outwards. It is what the CAD system last drew, as fine as that was set, and its appearances can be
// older than those of the model.
struct ITessellation {
  virtual READER_RES GetFacetCount(std::uint32_t* count) = 0;
  virtual READER_RES GetFacetValue(std::int32_t facet, std::uint32_t* vertexCount) = 0;
  // Normals belong to: 1 vertices, 2 facets; 0 there are none.
  virtual READER_RES GetDataKind(std::uint32_t* kind) = 0;
  virtual READER_RES GetVertexCount(std::uint32_t* count) = 0;
  virtual READER_RES GetVertices(float** coordinates) = 0;  // x, y, z of each
  virtual READER_RES GetNormalCount(std::uint32_t* count) = 0;
  virtual READER_RES GetNormals(float** coordinates) = 0;  // -1033 without any
  virtual READER_RES GetBoundingBox(double** box) = 0;     // as that of a document; -1 without one
  // -1 when neither the face nor its body has one of its own.
  virtual READER_RES GetAppearance(IAppearance** appearance) = 0;
  // -1033 unless the vertices have colours of their own.
  virtual READER_RES GetVertexAppearance(std::int32_t vertex, IAppearance** appearance) = 0;
  // Not triangles, but codes for their sides, by which edges can be drawn without a kernel: first the side of
  // the vertices 0 and 1, then for each further vertex i those of i-2 and i, and of i-1 and i. 0 lies inside
  // the face; any other number is that of an edge of the body, the same in both of its faces. Writes nothing
  // for a facet without codes.
  virtual READER_RES GetFacetTriangles(std::int32_t facet, std::int32_t* count, std::uint32_t** codes) = 0;
};

// What a display state says of a thing.
struct DisplayOverride {
  std::uint8_t hidden;      // of components only
  IAppearance* appearance;  // null where it has none of its own
};

// One way to show a model: how its bodies or components look, and which of them are hidden.
struct IDisplayState {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetId(std::uint32_t* id) = 0;
  // Kinds and ids: 9 a body, mostly by IBody::GetAttributeAtomId, 14 a component, by IComponent::GetNameId,
  // 15 the model itself, which comes first with 0xFFFFFFFF.
  virtual READER_RES GetItemCount(std::uint32_t* count) = 0;
  virtual READER_RES GetItem(std::int32_t index, std::uint32_t* kind, std::uint32_t* id,
                             DisplayOverride* item) = 0;
  // Components inside sub-assemblies, by their paths: "wheel-1@nut-2".
  virtual READER_RES GetNamedItemCount(std::uint32_t* count) = 0;
  virtual READER_RES GetNamedItem(std::int32_t index, WideChar** path, DisplayOverride* item) = 0;
};

struct IDisplayStateMgr {
  virtual READER_RES GetDisplayStateCount(std::uint32_t* count) = 0;
  virtual READER_RES GetDisplayState(std::int32_t index, IDisplayState** state) = 0;
  // Whether each belongs to a configuration; its number is the id of that one.
  virtual READER_RES HasDisplayStateNumbers(std::uint8_t* numbered) = 0;
  virtual READER_RES GetDisplayStateNumber(std::uint32_t index, std::uint32_t* number) = 0;
  // In which display state each configuration is shown.
  virtual READER_RES GetLinkCount(std::uint32_t* count) = 0;
  virtual READER_RES GetLink(std::int32_t index, std::uint32_t* configurationId,
                             std::uint32_t* displayStateId) = 0;
};
