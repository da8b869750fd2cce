#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Tells a body, a face or an edge from all others. Of a face or an edge: the kind, the id and the stamp of
// the feature that made it, 0, and what tells it from the feature's other ones. Of a body: the id of its
// atom.
using IdList = std::vector<std::int32_t>;

// As hosts know them.
enum class EntityKind : std::uint32_t {
  Face,
  Edge,
  Vertex,
  Plane,
  Axis,
  Sketch,
  Origin,
  SketchPoint,
  SketchEntity,
  Body,       // by the atom that it is now
  SolidBody,  // these two by any atom that they have been
  SurfaceBody,
  Curve,
  BodyFeature,
  Component,
  CoordinateSystem = 16,
  Point,
  None,
};

// What a mate, an annotation or a feature refers to.
struct EntityReferenceRecord {
  EntityKind kind = EntityKind::None;
  std::int32_t bodyId = -1;    // of a body: an atom
  std::int32_t entityId = -1;  // of a feature; of a sketch entity, its sketch
  // The ids of a face, or those of the faces of an edge or a vertex; then the ids of what lies around.
  std::vector<IdList> idLists = {};
  std::int32_t sketchEntityType = -1;  // point, line, arc, ellipse, spline, text, parabola, conic, from 0
  std::int32_t handle = -1;            // of the entity in its sketch
  std::u16string componentPath = {};   // in an assembly: names from the outside in, joined by '@'
};
