#include "objects/topology/Adjacency.h"

#include <algorithm>
#include <set>

#include "objects/topology/Body.h"
#include "platform/Lookup.h"

namespace {

constexpr std::size_t kAroundEdge = 4;  // the lists that an edge has at least

void Append(IdListRefs& lists, const IdList* ids) {
  if (ids) lists.push_back(ids);
}

// The list of the earliest feature stands for an entity that has several. Where this gave it several, faces
// and vertices go by the last of them, edges by the first.
template <class Entity>
const IdList* FirstOfEarliest(Entity* entity) {
  return entity && !entity->IdGroups().empty() ? &entity->IdGroups().front() : nullptr;
}

template <class Entity>
const IdList* LastOfEarliest(Entity* entity) {
  const IdList* first = FirstOfEarliest(entity);
  if (!first) return nullptr;
  return &*std::prev(std::ranges::upper_bound(entity->IdGroups(), FeatureOf(*first), {}, FeatureOf));
}

// What stands for a face around edges and vertices: its own list or, without one, that of a neighbour.
const IdList* Sign(CFace* face) {
  return face && !face->Adjacency().empty() ? face->Adjacency().front() : nullptr;
}

// The face's list of the earliest feature that both have a list of.
const IdList* SharedWith(CFace& face, CFace& other) {
  for (const IdList& ids : face.IdGroups()) {
    if (std::ranges::binary_search(other.IdGroups(), FeatureOf(ids), {}, FeatureOf)) return &ids;
  }
  return nullptr;
}

// The lists of an edge: one for each of its faces, that of the edge before it, some of the faces at its ends,
// that of the edge behind it, its own.
class EdgeWalk {
 public:
  explicit EdgeWalk(CEdge& edge)
      : edge_(edge), body_(edge.Body()), faces_(body_.Faces().Find(edge.Faces())) {}

  IdListRefs Run() {
    for (std::size_t i = 0; i < faces_.size(); ++i) {
      const bool hasChoice = faces_.size() == 2 && faces_[i]->IdGroups().size() > 1;
      const IdList* shared = hasChoice ? SharedWith(*faces_[i], *faces_[1 - i]) : nullptr;
      Require(shared ? shared : Sign(faces_[i]));
    }
    const PsTag use = Kernel::FirstUse(edge_.Tag());
    const auto edgeOf = [&](PsTag (*step)(PsTag)) {
      return use == 0 ? nullptr : body_.Edges().Find(Kernel::UseEdge(step(use)));
    };
    Append(lists_, FirstOfEarliest(edgeOf(Kernel::PreviousUse)));
    CEdge* next = edgeOf(Kernel::NextUse);
    toCome_ = (next && next->HasIds()) + edge_.HasIds();
    if (!failed_ && !faces_.empty() && Count() <= kAroundEdge) AddEnds();
    Append(lists_, FirstOfEarliest(next));
    Append(lists_, FirstOfEarliest(&edge_));
    if (failed_ || lists_.empty()) return {};
    if (lists_.size() < kAroundEdge) lists_.resize(kAroundEdge, lists_.back());
    return lists_;
  }

 private:
  // The other faces at one end, and the signs of those that lie around the edge's first face, in that order.
  struct End {
    std::vector<CFace*> faces;
    IdListRefs neighbours;
  };

  std::size_t Count() const { return lists_.size() + toCome_; }

  void Require(const IdList* ids) {
    Append(lists_, ids);
    failed_ |= !ids;
  }

  End EndAt(PsTag tag) const {
    End end;
    if (CVertex* vertex = body_.Vertices().Find(tag)) end.faces = body_.Faces().Find(vertex->Faces());
    std::erase(end.faces, faces_[0]);
    if (faces_.size() == 2) std::erase(end.faces, faces_[1]);
    std::multiset<const IdList*, ByIds> signs;
    for (CFace* face : end.faces) {
      if (Sign(face)) signs.insert(Sign(face));
    }
    for (const IdList* ids : faces_[0]->Adjacency()) {
      if (signs.empty()) break;
      end.neighbours.insert(end.neighbours.end(), signs.erase(ids), ids);
    }
    return end;
  }

  // The face behind that end: of several, the first that does not look like one of the edge itself.
  const IdList* Neighbour(const End& end) const {
    if (end.neighbours.size() == 1) return end.neighbours.front();
    for (const IdList* ids : end.neighbours) {
      const auto isAlike = [&](CFace* face) { return Sign(face) && *Sign(face) == *ids; };
      if (std::ranges::none_of(faces_, isAlike)) return ids;
    }
    return nullptr;
  }

  // A face from the same feature as the edge's first; else any.
  void AddSubstitute(const End& end) {
    const IdList* own = Sign(faces_[0]);
    for (CFace* face : end.faces) {
      const IdList* ids = Sign(face);
      const bool isAkin =
          own && ids && ids->size() == own->size() && std::equal(&(*ids)[1], &(*ids)[3], &(*own)[1]);
      if (isAkin) return lists_.push_back(ids);
    }
    if (!end.faces.empty()) return Require(Sign(end.faces.front()));
    if (faces_.size() >= 2) Require(Sign(faces_[1]));
  }

  void AddEnds() {
    const Kernel::Ends ends = Kernel::EdgeVertices(edge_.Tag());
    const End start = EndAt(ends.start), end = EndAt(ends.end);
    if (lists_.size() != 3) {
      const bool canWait = !lists_.empty() && !end.neighbours.empty() && toCome_ != 0;
      if (!start.neighbours.empty()) {
        const IdList* ids = Neighbour(start);
        lists_.push_back(ids ? ids : start.neighbours.front());
      } else if (!canWait && Count() < kAroundEdge) {
        AddSubstitute(start);
      }
    }
    if (body_.IsSheet() ? Count() < kAroundEdge : body_.IsSolid() && Count() <= kAroundEdge) {
      Append(lists_, Neighbour(end));
    }
    if (Count() < kAroundEdge) AddSubstitute(end);
  }

  CEdge& edge_;
  CBody& body_;
  const std::vector<CFace*> faces_;
  IdListRefs lists_;
  std::size_t toCome_ = 0;  // the lists of the next edge and its own
  bool failed_ = false;
};

PsTag OtherFace(PsTag edge, PsTag face) {
  for (const PsTag other : edge == 0 ? Tags() : Kernel::EdgeFaces(edge)) {
    if (other != face) return other;
  }
  return 0;
}

// The face behind the edge by which a loop of this one comes to the vertex; 0 when there is none.
PsTag NextFaceAround(PsTag vertex, PsTag face) {
  const auto touches = [&](PsTag edge) {
    const Kernel::Ends ends = Kernel::EdgeVertices(edge);
    return ends.start == vertex || ends.end == vertex;
  };
  for (const PsTag loop : Kernel::FaceLoops(face)) {
    const Tags edges = Kernel::LoopEdges(loop);
    for (std::size_t i = 0; i < edges.size(); ++i) {
      if (!touches(edges[i])) continue;
      if (edges.size() == 2) {  // both touch it, so the direction decides
        const Tags uses = Kernel::LoopUses(loop);
        const Kernel::Ends ends = Kernel::EdgeVertices(edges[i]);
        const PsTag target = !uses.empty() && Kernel::IsForward(uses.front()) ? ends.end : ends.start;
        if (const PsTag next = OtherFace(target == vertex ? edges[i] : edges.back(), face)) return next;
      }
      const bool isAtStart = i == 0 && touches(edges.back());
      if (const PsTag next = OtherFace(isAtStart ? edges.back() : edges[i], face)) return next;
    }
  }
  return 0;
}

}  // namespace

// Its own, then for each of its edges that of the edge or else of the face behind it. Holes count only where
// the border tells too little.
IdListRefs WalkAround(CFace& face) {
  constexpr std::size_t kEnough = 3;
  CBody& body = face.Body();
  IdListRefs border{LastOfEarliest(&face)}, holes;
  for (const PsTag loop : Kernel::FaceLoops(face.Tag())) {
    const bool isHole = IsAmong(Kernel::LoopType(loop), kPsInnerLoops);
    IdListRefs& lists = isHole ? holes : border;
    for (CEdge* edge : body.Edges().Find(Kernel::LoopEdges(loop))) {
      if (edge->HasIds()) {
        lists.push_back(LastOfEarliest(edge));
        continue;
      }
      for (const PsTag other : edge->Faces()) {
        if (other != face.Tag()) lists.push_back(LastOfEarliest(body.Faces().Find(other)));
      }
    }
  }
  if (border.size() < kEnough) border.insert(border.end(), holes.begin(), holes.end());
  std::erase(border, nullptr);
  return border;
}

IdListRefs WalkAround(CEdge& edge) { return EdgeWalk(edge).Run(); }

// The lists of a vertex's edges, then those of its faces: in turn around it where the body is closed there.
IdListRefs WalkAround(CVertex& vertex) {
  CBody& body = vertex.Body();
  IdListRefs lists;
  Tags inTurn;
  for (CEdge* edge : body.Edges().Find(vertex.Edges())) {
    if (!body.IsSheet()) {
      const Tags& faces = edge->Faces();
      if (faces.size() == 1) {
        inTurn.clear();
        break;
      }
      if (inTurn.empty() && !faces.empty()) {
        inTurn = {faces[Kernel::EdgeVertices(edge->Tag()).start == vertex.Tag() ? 0 : 1]};
      }
    }
    Append(lists, LastOfEarliest(edge));
  }
  while (!inTurn.empty() && inTurn.back() != 0 && inTurn.size() < vertex.Faces().size()) {
    inTurn.push_back(NextFaceAround(vertex.Tag(), inTurn.back()));
  }
  for (CFace* face : body.Faces().Find(inTurn.empty() ? vertex.Faces() : inTurn)) Append(lists, Sign(face));
  return lists;
}
