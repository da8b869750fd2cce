#include "objects/topology/Topology.h"

#include <algorithm>

#include "objects/topology/Body.h"

namespace {

// Kinds of features: the first value of an id list.
constexpr std::int32_t kSplit = 95;
constexpr std::int32_t kSeams[] = {19, 24};

constexpr std::int32_t kOldestFaceAppearance = 4400;
constexpr std::int32_t kOldestFaceName = 4700;

}  // namespace

const IdList& CFace::Ids() {
  if (!ids_) ids_ = ReadIds(tag_, kFaceId);
  return *ids_;
}

bool CFace::IsSplit() {
  const IdList& ids = Ids();
  if (ids.size() < 4) return false;
  if (ids.front() == kSplit) return true;
  // Of a face that later features changed, the list goes on with the kind, the id and the stamp of earlier
  // ones.
  for (std::size_t i = 1; i + 2 < ids.size(); ++i) {
    if (ids[i] == kSplit && body_.Owner().HasFeatureOf(ids[i + 2])) return true;
  }
  return false;
}

const Tags& CFace::Edges() {
  if (!edges_) edges_ = Kernel::FaceEdges(tag_);
  return *edges_;
}

READER_RES CFace::GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] {
    const std::vector<IdList> lists = ReadIdGroups(tag_, kFaceId);
    const READER_RES result = HandOut(count, groups, lists);
    return lists.empty() ? READER_RES_FAILED : result;
  });
}

READER_RES CFace::GetAppearance(IAppearance** appearance) {
  return Guarded([&] { return HandOut(appearance, nullptr); });
}

READER_RES CFace::HasOwnAppearance(std::uint8_t* own) {
  return Guarded([&] {
    return body_.Owner().Version() < kOldestFaceAppearance ? READER_RES_NOT_IN_VERSION : HandOut(own, false);
  });
}

READER_RES CFace::GetOwnAppearance(IAppearance** appearance, std::uint8_t* kind) {
  return Guarded([&] {
    if (body_.Owner().Version() < kOldestFaceAppearance) return READER_RES_NOT_IN_VERSION;
    HandOut(kind, 0);
    return HandOut(appearance, nullptr);
  });
}

READER_RES CFace::GetTessellation(ITessellation**) { return READER_RES_NOT_LOADED; }

READER_RES CFace::GetEdgeCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Edges().size()); });
}

READER_RES CFace::GetEdge(std::int32_t index, IEdge** edge) {
  return Guarded(
      [&] { return At(Edges(), index, [&](PsTag tag) { return HandOut(edge, body_.Edges().Find(tag)); }); });
}

READER_RES CFace::GetName(WideChar** name) {
  return Guarded([&] {
    HandOut(name, nullptr);
    return body_.Owner().Version() < kOldestFaceName ? READER_RES_NOT_IN_VERSION : READER_RES_NOT_LOADED;
  });
}

const IdList& CEdge::Ids() {
  if (!ids_) ids_ = ReadIds(tag_, kEdgeId);
  return *ids_;
}

const Tags& CEdge::Faces() {
  if (!faces_) faces_ = Kernel::EdgeFaces(tag_);
  return *faces_;
}

READER_RES CEdge::GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] { return HandOut(count, groups, ReadIdGroups(tag_, kEdgeId)); });
}

READER_RES CEdge::GetStartVertex(IVertex** vertex) {
  return Guarded([&] { return HandOut(vertex, body_.Vertices().Find(Kernel::EdgeVertices(tag_).start)); });
}

READER_RES CEdge::GetEndVertex(IVertex** vertex) {
  return Guarded([&] { return HandOut(vertex, body_.Vertices().Find(Kernel::EdgeVertices(tag_).end)); });
}

READER_RES CEdge::GetFaceCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Faces().size()); });
}

READER_RES CEdge::GetFace(std::int32_t index, IFace** face) {
  return Guarded(
      [&] { return At(Faces(), index, [&](PsTag tag) { return HandOut(face, body_.Faces().Find(tag)); }); });
}

READER_RES CEdge::FacesShareSurface(std::uint8_t* share) {
  return Guarded([&] {
    HandOut(share, false);
    const IdList& ids = Ids();
    if (ids.size() >= 4 && std::ranges::find(kSeams, ids.front()) != std::end(kSeams)) {
      return HandOut(share, true);
    }
    Tags surfaces;
    for (const PsTag tag : Faces()) {
      CFace* face = body_.Faces().Find(tag);
      if (face && face->IsSplit()) surfaces.push_back(Kernel::FaceSurface(tag));
    }
    // They are 0 when the host has no entry for it.
    return HandOut(share, surfaces.size() >= 2 && surfaces[0] != 0 && surfaces[0] == surfaces[1]);
  });
}

const Tags& CVertex::Faces() {
  if (!faces_) faces_ = Kernel::VertexFaces(tag_);
  return *faces_;
}

READER_RES CVertex::GetFaceCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Faces().size()); });
}

READER_RES CVertex::GetFace(std::int32_t index, IFace** face) {
  return Guarded(
      [&] { return At(Faces(), index, [&](PsTag tag) { return HandOut(face, body_.Faces().Find(tag)); }); });
}
