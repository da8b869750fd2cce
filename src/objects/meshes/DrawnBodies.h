#pragma once

#include "api/Topology.h"
#include "objects/meshes/MeshEntity.h"

// The bodies of a part or a component, as they were last drawn. Their faces follow one another.
struct DrawnBodies {
  // With `hasVertexShapes`, the entities tell the colours of their vertices.
  std::shared_ptr<MeshEntities> Entities(std::recursive_mutex& lock, bool hasVertexShapes) const;

  std::span<const std::uint32_t> atomIds;
  std::span<const std::uint32_t> firstFaces;
  std::vector<ITessellation*> faces;
  // Those of the kernel, which have the names; null behind the last.
  std::function<IBody*(std::int32_t index)> bodyAt;
};

// That function for a part or a component.
template <class Owner>
auto KernelBodiesOf(Owner& owner) {
  return [&owner](std::int32_t index) {
    IBody* body = nullptr;
    owner.GetBody(index, &body);
    return body;
  };
}
