/*
 * Finds the face, edge or vertex that stored id lists mean, and turns stored references into ids
 * for a host. Candidates come from the body's id indexes, are scored by how many stored lists
 * recur on or around them, and the highest score wins. ConvertEntityReference and
 * ResolveEntityReferenceIds share this search, which goes through the bodies at the reference's
 * path and stops at the first that has a match. Wanted keeps pointers into the stored lists, so
 * these must outlive it.
 */
#include "objects/topology/Matching.h"

#include <algorithm>
#include <map>
#include <set>

#include "objects/topology/Body.h"
#include "platform/Lookup.h"

namespace {

// Some of the lists of a reference.
class Wanted {
 public:
  Wanted(const std::vector<IdList>& lists, std::size_t from, std::size_t to = SIZE_MAX) {
    // Equal lists share one entry, as ByIds compares contents: {A, A, B} gives A 2 and B 1. A
    // start behind the end gives an empty set.
    for (std::size_t i = from; i < std::min(to, lists.size()); ++i) ++counts_[&lists[i]];
  }

  // How many of them are among those.
  template <class Lists>
  std::size_t CountIn(const Lists& lists) const {
    std::set<const IdList*> seen;
    std::size_t count = 0;
    for (const auto& ids : lists) {
      const auto found = counts_.find(Address(ids));
      // A list that the entity repeats counts once, but with its full stored number. Stored {A, A,
      // B} against an entity with A, A and C gives 2.
      if (found != counts_.end() && seen.insert(found->first).second) count += found->second;
    }
    return count;
  }

  // The entities that have one of them, each once.
  template <class Entity>
  std::set<Entity*> Bearers(const IdIndex<Entity>& index) const {
    // Ordered by address, which can differ from run to run; Best therefore settles ties by index.
    std::set<Entity*> bearers;
    for (const auto& [ids, count] : counts_) {
      for (const auto& [own, entity] : index.With(*ids)) bearers.insert(entity);
    }
    return bearers;
  }

 private:
  // The two overloads let CountIn take lists held by value as well as pointers to lists.
  static const IdList* Address(const IdList& ids) { return &ids; }
  static const IdList* Address(const IdList* ids) { return ids; }

  std::map<const IdList*, std::size_t, ByIds> counts_;
};

// The one with the highest score above 0.
template <class Entity, class Score>
Entity* Best(const std::set<Entity*>& candidates, Score score) {
  Entity* best = nullptr;
  std::size_t highest = 0;
  for (Entity* entity : candidates) {
    const std::size_t points = score(*entity);
    // While there is no best yet, a score of 0 equals the highest and is skipped, so 0 can't win.
    // Of the indices 4 and 2 with equal scores, 2 wins in whatever order they come.
    if (points < highest || (points == highest && (!best || best->Index() < entity->Index()))) continue;
    best = entity;
    highest = points;
  }
  return best;
}

// Among those that have as many of the lists around them, one that has just these is the one that was meant.
std::size_t WithExactness(std::size_t points, const IdListRefs& around, const std::vector<IdList>& idLists) {
  const auto value = [](const IdList* ids) -> const IdList& { return *ids; };
  // Doubling leaves room for a bonus of 1 that only breaks ties: 3 points with the same lists in
  // the same order give 7, still below the 8 of 4 points without. A 0 stays 0, so the bonus can't
  // rescue a candidate that was ruled out.
  return points == 0 ? 0 : 2 * points + std::ranges::equal(around, idLists, {}, value);
}

// Only an edge that has one of the lists, or whose face has, can fit.
std::set<CEdge*> EdgesNear(CBody& body, const Wanted& wanted) {
  // Going through the faces as well finds edges that have no list of their own. An edge reached in
  // both ways is kept once.
  std::set<CEdge*> edges = wanted.Bearers(body.EdgesById());
  for (CFace* face : wanted.Bearers(body.FacesById())) {
    for (CEdge* edge : body.Edges().Find(face->Edges())) edges.insert(edge);
  }
  return edges;
}

// What a host is told of a match; bodyId is 0 when the body has no atom.
struct Found {
  std::int32_t bodyId;
  std::uint32_t identifier;
};

std::optional<Found> FindEntityByIdLists(const EntityReferenceRecord& reference, BodyFinder& model) {
  const auto tagOf = [](const auto* entity) { return entity ? entity->Tag() : 0; };
  for (CBody* body : model.BodiesAt(reference.componentPath)) {
    // Whatever is neither face nor edge is looked up as a vertex, so callers must sort out other
    // kinds first.
    const PsTag tag = reference.kind == EntityKind::Face   ? tagOf(FindFace(*body, reference.idLists))
                      : reference.kind == EntityKind::Edge ? tagOf(FindEdge(*body, reference.idLists))
                                                           : tagOf(FindVertex(*body, reference.idLists));
    if (tag != 0) return Found{body->atomId.value_or(0), Kernel::Identifier(tag)};
  }
  return {};
}

// The atom that the body is now; the same where no body has been that one.
std::int32_t CurrentAtom(std::int32_t atomId, BodyFinder& part) {
  for (CBody* body : part.BodiesAt({})) {
    const IdList atoms = body->AtomIds();
    // The current atom stands first: with the atoms {30, 12}, a stored 12 becomes 30. Before
    // version 4700 the lists are empty and the id comes back unchanged.
    if (IsAmong(atomId, atoms)) return atoms.front();
  }
  return atomId;
}

READER_RES HandOutPath(ApiEntityReference& out, const std::u16string& path) {
  return path.empty() ? HandOut(&out.componentPath, nullptr) : HandOut(&out.componentPath, path);
}

}  // namespace

CFace* FindFace(CBody& body, const std::vector<IdList>& idLists) {
  const std::set<CFace*> faces = Wanted(idLists, 0, 1).Bearers(body.FacesById());
  // A single bearer of the face's own list is taken without a look at its neighbours, so changes
  // around it don't lose it.
  if (faces.size() == 1) return *faces.begin();
  const Wanted around(idLists, 1);
  return Best(faces, [&](CFace& face) {
    // The 1 stands for the face's own list and keeps the score above 0 when none of the neighbours
    // match.
    return WithExactness(1 + around.CountIn(face.Adjacency()), face.Adjacency(), idLists);
  });
}

// The lists begin with one for each face of the edge.
CEdge* FindEdge(CBody& body, const std::vector<IdList>& idLists) {
  // Where the lists divide depends on how many faces the candidate has, so each division is made
  // once and shared by edges with the same number.
  std::map<std::size_t, std::pair<Wanted, Wanted>> byFaceCount;
  return Best(EdgesNear(body, Wanted(idLists, 0)), [&](CEdge& edge) -> std::size_t {
    const std::size_t faces = edge.Faces().size();
    if (!byFaceCount.contains(faces)) {
      byFaceCount.emplace(faces, std::pair(Wanted(idLists, 0, faces), Wanted(idLists, faces)));
    }
    const auto& [ofFaces, around] = byFaceCount.at(faces);
    std::size_t points = 0;
    for (CFace* face : body.Faces().Find(edge.Faces())) points += ofFaces.CountIn(face->IdGroups());
    // With the lists {A, B, C}, an edge of two faces needs A and B on these; A alone gives 1 point
    // and rules it out. An edge without faces passes with 0 and is judged by its surroundings
    // alone.
    if (points != faces) return 0;
    return WithExactness(points + around.CountIn(edge.Adjacency()), edge.Adjacency(), idLists);
  });
}

// All its faces are among the lists; where these are too few to make a corner, its edges count as well.
CVertex* FindVertex(CBody& body, const std::vector<IdList>& idLists) {
  constexpr std::size_t kCorner = 3;
  const Wanted wanted(idLists, 0);
  const auto isWanted = [&](auto* entity) { return wanted.CountIn(entity->IdGroups()) != 0; };
  // No edge leads to these, so the search through edges below would miss them.
  std::set<CVertex*> vertices(body.LoneVertices().begin(), body.LoneVertices().end());
  for (const CEdge* edge : EdgesNear(body, wanted)) {
    const auto [start, end] = Kernel::EdgeVertices(edge->Tag());
    for (CVertex* vertex : body.Vertices().Find(Tags{start, end})) vertices.insert(vertex);
  }
  return Best(vertices, [&](CVertex& vertex) -> std::size_t {
    const std::vector<CFace*> faces = body.Faces().Find(vertex.Faces());
    // A vertex without faces passes this test and is scored by its edges.
    if (!std::ranges::all_of(faces, isWanted)) return 0;
    if (faces.size() >= kCorner) return faces.size();
    // Two listed faces and two listed edges give 4.
    return faces.size() + std::ranges::count_if(body.Edges().Find(vertex.Edges()), isWanted);
  });
}

READER_RES PrepareEntityReference(ApiEntityReference* out) {
  constexpr auto kNone = static_cast<std::uint32_t>(-1);
  // The fields are preset before the kernel's abilities are tested, so they are written even when
  // the result is a failure.
  const READER_RES result = HandOut(out, ApiEntityReference{kNone, kNone, nullptr, kNone, kNone});
  return Kernel::HasLoopCalls() && Kernel::HasUseCalls() ? result : READER_RES_PARASOLID_FAILED;
}

READER_RES ConvertEntityReference(const EntityReferenceRecord& reference, BodyFinder& model,
                                  ApiEntityReference* out) {
  if (!out) return READER_RES_FAILED;
  using enum EntityKind;
  switch (reference.kind) {
    case Face:
    case Edge:
    case Vertex: {
      const std::optional<Found> found = FindEntityByIdLists(reference, model);
      if (!found) return READER_RES_FAILED;
      out->bodyId = found->bodyId;
      out->entityId = found->identifier;
      out->handle = out->sketchEntityType = -1;
      return HandOutPath(*out, reference.componentPath);
    }
    case SketchEntity:
      out->handle = reference.handle;
      out->sketchEntityType = reference.sketchEntityType;
      // A sketch entity also needs the entityId that the kinds below set.
      [[fallthrough]];
    case Plane:
    case Axis:
    case Sketch:
    case Curve:
    case CoordinateSystem:
    case Point:
      out->entityId = reference.entityId;
      break;
    case SolidBody:
    case SurfaceBody:
      // A part follows the stored atom to what the body is now; an assembly passes the id on as
      // stored.
      out->bodyId = model.IsAssembly() ? reference.bodyId : CurrentAtom(reference.bodyId, model);
      break;
    case Component:
      return HandOutPath(*out, reference.componentPath);
    default:
      return READER_RES_NOT_IN_VERSION;
  }
  // In a part these kinds leave componentPath as it was, normally the null from
  // PrepareEntityReference.
  return model.IsAssembly() ? HandOutPath(*out, reference.componentPath) : READER_RES_OK;
}

READER_RES ResolveEntityReferenceIds(const EntityReferenceRecord& reference, BodyFinder& model,
                                     ResolvedEntityReference& out) {
  if (reference.kind == EntityKind::Body) {
    // Compares with the present atom only, not with earlier ones; a body without an atom doesn't
    // match.
    const auto isIt = [&](const CBody* body) { return body->atomId == reference.bodyId; };
    if (std::ranges::none_of(model.BodiesAt(reference.componentPath), isIt))
      return READER_RES_REF_NOT_RESOLVED;
    return HandOut(&out.entityId, reference.bodyId);
  }
  // Relies on the order of EntityKind: whatever comes after Vertex is refused.
  if (reference.kind > EntityKind::Vertex) return READER_RES_NOT_IN_VERSION;
  const std::optional<Found> found = FindEntityByIdLists(reference, model);
  if (!found) return READER_RES_REF_NOT_RESOLVED;
  out.entityId = found->identifier;
  out.secondId = found->bodyId;
  return READER_RES_OK;
}
