/*
 * Turns the table of drawn faces into one mesh entity per body. The faces of each body are joined
 * into one run of vertices, with strips, box and appearance kept per face. Names come from the
 * kernel's bodies, matched by atom id, and colours of vertices from the face each vertex belongs
 * to; both are bound as functions.
 */
#include "objects/meshes/DrawnBodies.h"

#include "objects/display/Tessellation.h"

namespace {

std::optional<std::u16string> NameOf(std::uint32_t atomId, const BodyAt& bodyAt) {
  for (std::int32_t i = 0; IBody* body = bodyAt(i); ++i) {
    // Preset, so that a body that tells no id is not matched by a leftover value.
    std::uint32_t id = UINT32_MAX;
    body->GetAttributeAtomId(&id);
    if (id != atomId) continue;
    WideChar* name = nullptr;
    body->GetName(&name);
    // Frees the host's block on return, after the name has been copied into the string.
    const std::unique_ptr<WideChar, decltype(&FreeHostBlock)> block(name, &FreeHostBlock);
    return name ? std::optional<std::u16string>(name) : std::nullopt;
  }
  return {};
}

using FacesByFirstVertex = std::map<std::uint32_t, ITessellation*>;

MeshShape VertexShape(const FacesByFirstVertex& faces, std::uint32_t vertex) {
  // Finds the last face that starts at or before the vertex. With faces starting at 0, 8 and 20,
  // vertex 10 belongs to the one at 8 and is its vertex 2. The map must not be empty.
  const auto& [first, face] = *std::prev(faces.upper_bound(vertex));
  MeshShape shape{{vertex}, {vertex}, FacetRecord::PerVertex};
  face->GetVertexAppearance(static_cast<std::int32_t>(vertex - first), &shape.appearance);
  return shape;
}

}  // namespace

std::shared_ptr<MeshEntities> DrawnBodies(std::recursive_mutex& lock, const FaceTable& table,
                                          const BodyAt& bodyAt, bool hasVertexShapes) {
  const auto& [atomIds, firstFaces, faces] = table;
  auto entities = std::make_shared<MeshEntities>();
  for (std::size_t i = 0; i < atomIds.size(); ++i) {
    MeshEntityRecord record{.id = static_cast<std::int32_t>(atomIds[i]),
                            .name = std::bind_front(NameOf, atomIds[i], bodyAt)};
    FacesByFirstVertex own;
    // A body ends where the next begins, and the last at the end of the table: starts 0 and 3 with
    // five faces give 0 to 2 and 3 to 4.
    const std::size_t end = i + 1 < firstFaces.size() ? firstFaces[i + 1] : faces.size();
    for (ITessellation* face : std::span(faces).first(end).subspan(firstFaces[i])) {
      // Must come before AddStrips, while the vertex count is still the number of this face's
      // first vertex. A face that adds no vertices loses its key to the next.
      own[static_cast<std::uint32_t>(record.vertices.size())] = face;
      const FacetRecord& facets = static_cast<CTessellation*>(face)->Record();
      record.data.push_back({record.AddStrips(lock, facets), facets.box});
      face->GetAppearance(&record.data.back().appearance);
    }
    // Needs the final vertex count, so it follows the loop. The bound map holds plain pointers, so
    // the faces must outlive these shapes.
    if (const std::size_t count = record.vertices.size(); hasVertexShapes && count != 0)
      record.vertexShapes =
          std::make_shared<MeshShapes>(lock, count, std::bind_front(VertexShape, std::move(own)));
    entities->emplace_back(lock, std::move(record));
  }
  return entities;
}
