#include "part/FaceNames.h"

#include "config/annotations/ModelAnnotations.h"
#include "objects/topology/Body.h"
#include "platform/Text.h"

namespace {

using ByNeighbours = std::map<std::vector<IdList>, std::vector<const NamedFace*>>;

// Names the faces whose surroundings are as they were; tells how often a name has fitted.
std::size_t NameByNeighbours(CBody& body, const ByNeighbours& byNeighbours, FaceNames& names) {
  std::size_t matches = 0;
  for (const auto& face : body.Faces().all) {
    const auto found = byNeighbours.find(Copy(face->Adjacency()));
    if (found == byNeighbours.end()) continue;
    names[face.get()] = found->second.back()->name;
    matches += found->second.size();
  }
  return matches;
}

void NameByOwnIds(CBody& body, std::span<const NamedFace> named, FaceNames& names) {
  for (const NamedFace& one : named) {
    const auto found = body.FacesById().With(one.idLists.front());
    if (found.size() != 1) continue;
    const auto [ids, face] = found.front();
    if (*ids == face->IdGroups().front()) names.try_emplace(face, one.name);
  }
}

void NameAsTheKernelDoes(CBody& body, FaceNames& names) {
  for (const auto& face : body.Faces().all) {
    if (names.contains(face.get())) continue;
    if (const auto name = Kernel::TextAttribute(face->Tag(), "SDL/TYSA_NAME"))
      names[face.get()] = Utf8ToWide(*name);
  }
}

}  // namespace

FaceNames AssignFaceNames(std::span<CBody* const> bodies, std::span<const NamedFace> named) {
  FaceNames names;
  if (!named.empty()) {
    ByNeighbours byNeighbours;
    for (const NamedFace& one : named) byNeighbours[one.idLists].push_back(&one);
    std::size_t matches = 0;
    for (CBody* body : bodies) matches += NameByNeighbours(*body, byNeighbours, names);
    if (matches == named.size()) return names;
  }
  for (CBody* body : bodies) {
    NameByOwnIds(*body, named, names);
    NameAsTheKernelDoes(*body, names);
  }
  return names;
}
