#include "objects/topology/Topology.h"

#include <algorithm>

#include "objects/topology/Adjacency.h"
#include "objects/topology/Body.h"
#include "platform/Lookup.h"

namespace {

// Kinds of features: the first value of an id list.
constexpr std::int32_t kSplit = 95;
constexpr std::int32_t kSeams[] = {19, 24};

constexpr std::int32_t kOldestFaceAppearance = 4400;
constexpr std::int32_t kOldestFaceName = 4700;

// Why the edges and vertices of a body can't tell what lies around them; 0 when they can.
READER_RES CanWalkAround(const CBody& body) {
  if (!Kernel::HasLoopCalls() || !Kernel::HasUseCalls()) return READER_RES_PARASOLID_FAILED;
  return body.type == BodyType::Curve ? READER_RES_NOT_AVAILABLE : READER_RES_OK;
}

// To have none is a failure.
template <class Lists>
READER_RES HandOutSome(std::int32_t* count, PersistentIdGroup** groups, const Lists& lists) {
  const READER_RES result = HandOut(count, groups, lists);
  return lists.empty() ? READER_RES_FAILED : result;
}

}  // namespace

const IdList* CFace::SecondaryIds(std::int32_t feature) {
  for (const auto& [itsFeature, ids] : AllIds().secondary) {
    if (itsFeature == feature) return &ids;
  }
  return nullptr;
}

const IdListRefs& CFace::Adjacency() {
  if (!adjacency_) adjacency_ = Kernel::HasLoopCalls() ? WalkAround(*this) : IdListRefs();
  return *adjacency_;
}

bool CFace::IsSplit() {
  const IdList& ids = Ids();
  if (ids.size() < 4) return false;
  if (ids.front() == kSplit) return true;
  // Where later features changed the face, the list goes on with the kind, the id and the stamp of earlier
  // ones.
  for (std::size_t i = 1; i + 2 < ids.size(); ++i) {
    if (ids[i] == kSplit && body_.Owner().HasFeatureOf(ids[i + 2])) return true;
  }
  return false;
}

READER_RES CFace::GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] { return HandOutSome(count, groups, IdGroups()); });
}

READER_RES CFace::GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] {
    return Kernel::HasLoopCalls() ? HandOutSome(count, groups, Adjacency()) : READER_RES_PARASOLID_FAILED;
  });
}

READER_RES CFace::GetAppearance(IAppearance** appearance) {
  return Guarded([&] {
    const FaceAppearance it = body_.AppearanceOf(*this);
    return HandOut(appearance, it.own ? it.own : it.derived);
  });
}

READER_RES CFace::HasOwnAppearance(std::uint8_t* own) {
  if (body_.Owner().Version() < kOldestFaceAppearance) return READER_RES_NOT_IN_VERSION;
  return Guarded([&] { return HandOut(own, body_.AppearanceOf(*this).own != nullptr); });
}

READER_RES CFace::GetOwnAppearance(IAppearance** appearance, std::uint8_t* kind) {
  if (body_.Owner().Version() < kOldestFaceAppearance) return READER_RES_NOT_IN_VERSION;
  return Guarded([&] {
    const FaceAppearance it = body_.AppearanceOf(*this);
    HandOut(kind, it.isOfFace);
    return HandOut(appearance, it.own);
  });
}

READER_RES CFace::GetTessellation(ITessellation** tessellation) {
  return Guarded([&] {
    ITessellation* own = body_.TessellationOf(*this);
    return own ? HandOut(tessellation, own) : READER_RES_FAILED;
  });
}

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
    if (body_.Owner().Version() < kOldestFaceName) return READER_RES_NOT_IN_VERSION;
    const std::u16string* own = body_.Owner().NameOf(*this);
    return own ? HandOut(name, *own) : HandOut(name, nullptr);
  });
}

const IdListRefs& CEdge::Adjacency() {
  if (!adjacency_) adjacency_ = CanWalkAround(body_) == READER_RES_OK ? WalkAround(*this) : IdListRefs();
  return *adjacency_;
}

READER_RES CEdge::GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] { return HandOut(count, groups, IdGroups()); });
}

READER_RES CEdge::GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] {
    const READER_RES result = CanWalkAround(body_);
    return result == READER_RES_OK ? HandOutSome(count, groups, Adjacency()) : result;
  });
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
    if (ids.size() >= 4 && IsAmong(ids.front(), kSeams)) return HandOut(share, true);
    Tags surfaces;
    for (const PsTag tag : Faces()) {
      CFace* face = body_.Faces().Find(tag);
      if (face && face->IsSplit()) surfaces.push_back(Kernel::FaceSurface(tag));
    }
    // They are 0 when the host has no entry for it.
    return HandOut(share, surfaces.size() >= 2 && surfaces[0] != 0 && surfaces[0] == surfaces[1]);
  });
}

READER_RES CVertex::GetFaceCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Faces().size()); });
}

READER_RES CVertex::GetFace(std::int32_t index, IFace** face) {
  return Guarded(
      [&] { return At(Faces(), index, [&](PsTag tag) { return HandOut(face, body_.Faces().Find(tag)); }); });
}

READER_RES CVertex::GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) {
  return Guarded([&] {
    const READER_RES result = CanWalkAround(body_);
    return result == READER_RES_OK ? HandOutSome(count, groups, WalkAround(*this)) : result;
  });
}
