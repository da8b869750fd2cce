#pragma once

#include "api/Topology.h"
#include "objects/display/FaceTable.h"
#include "objects/meshes/MeshEntity.h"

// The kernel's bodies, which have the names; null behind the last.
using BodyAt = std::function<IBody*(std::int32_t index)>;

// The bodies of a part or a component, as they were last drawn. With `hasVertexShapes`, the entities tell the
// colours of their vertices.
std::shared_ptr<MeshEntities> DrawnBodies(std::recursive_mutex& lock, const FaceTable& table,
                                          const BodyAt& bodyAt, bool hasVertexShapes);

// The kernel's bodies of a part or a component.
template <class Owner>
BodyAt KernelBodiesOf(Owner& owner) {
  return [&owner](std::int32_t index) {
    IBody* body = nullptr;
    owner.GetBody(index, &body);
    return body;
  };
}
