#pragma once

#include "api/Display.h"
#include "api/Documents.h"
#include "api/Meshes.h"
#include "kit/ask/Answer.h"

// A block with so many numbers for each that is counted.
template <class Object, class Number>
std::vector<Number> CountedBlockOf(Object* object, READER_RES (Object::*getCount)(std::uint32_t*),
                                   READER_RES (Object::*get)(Number**), std::size_t each = 1) {
  return BlockOf(object, each * Answer(object, getCount), get);
}

using Indices = std::vector<std::uint32_t>;

template <class Object>
std::vector<float> VerticesOf(Object* object) {
  return CountedBlockOf(object, &Object::GetVertexCount, &Object::GetVertices, 3);
}

template <class Object>
std::vector<float> NormalsOf(Object* object) {
  return CountedBlockOf(object, &Object::GetNormalCount, &Object::GetNormals, 3);
}

inline Indices VerticesOf(IMeshEntityShape* shape) {
  return CountedBlockOf(shape, &IMeshEntityShape::GetVertexIndexCount, &IMeshEntityShape::GetVertexIndices);
}

inline Indices NormalsOf(IMeshEntityShape* shape) {
  return CountedBlockOf(shape, &IMeshEntityShape::GetNormalIndexCount, &IMeshEntityShape::GetNormalIndices);
}

inline std::vector<ITessellation*> FacetedPiecesOf(IPartDoc* part) {
  std::vector<ITessellation*> pieces;
  for (std::int32_t i = 0;; ++i) {
    IFacetedBody* body = nullptr;
    if (part->GetFacetedBody(i, &body) != READER_RES_OK) return pieces;
    for (ITessellation* it :
         ItemsOf(body, &IFacetedBody::GetTessellationCount, &IFacetedBody::GetTessellation))
      pieces.push_back(it);
  }
}

inline std::vector<IMeshEntity*> EntitiesOf(IPartDoc* part, std::uint32_t kinds) {
  std::vector<IMeshEntity*> entities;
  for (IMeshEntity* it = nullptr;
       part->GetMeshEntity(static_cast<std::int32_t>(entities.size()), kinds, &it) == READER_RES_OK;)
    entities.push_back(it);
  EXPECT_EQ(Answer(part, &IPartDoc::GetMeshEntityCount, kinds), entities.size());
  return entities;
}

inline std::vector<IMeshEntityData*> DataOf(IMeshEntity* entity) {
  return ItemsOf(entity, &IMeshEntity::GetEntityDataCount, &IMeshEntity::GetEntityData);
}

inline std::vector<IMeshEntityShape*> ShapesOf(IMeshEntity* entity) {
  std::vector<IMeshEntityShape*> shapes;
  for (IMeshEntityData* data : DataOf(entity)) {
    for (IMeshEntityShape* it : ItemsOf(data, &IMeshEntityData::GetShapeCount, &IMeshEntityData::GetShape))
      shapes.push_back(it);
  }
  return shapes;
}

// The vertices of all its shapes in turn, as tessellations have them. An index outside throws.
inline std::vector<float> CornersOf(IMeshEntity* entity) {
  const std::vector<float> vertices = VerticesOf(entity), normals = NormalsOf(entity);
  std::vector<float> corners;
  for (IMeshEntityShape* shape : ShapesOf(entity)) {
    for (const std::size_t index : VerticesOf(shape)) {
      for (const int axis : {0, 1, 2}) corners.push_back(vertices.at(3 * index + axis));
    }
    for (const std::size_t index : NormalsOf(shape)) EXPECT_LT(3 * index, normals.size());
  }
  return corners;
}
