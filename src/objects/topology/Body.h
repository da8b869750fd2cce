#pragma once

#include <string>
#include <unordered_map>

#include "document/TempFile.h"
#include "objects/topology/IdIndex.h"
#include "objects/topology/Topology.h"
#include "platform/Lookup.h"

struct BodyAppearance {
  IAppearance* appearance = nullptr;
  bool isOwn = false;  // else it is that of the part
};

struct FaceAppearance {
  IAppearance* own = nullptr;
  bool isOfFace = false;           // else its own one is that of its feature
  IAppearance* derived = nullptr;  // what it shows without one
};

// What a body belongs to: a part, or the component of an assembly.
class BodyOwner {
 public:
  virtual std::int32_t Version() const = 0;
  virtual const std::u16string& TemporaryFolder() const = 0;
  // Whether the document has a feature with that stamp.
  virtual bool HasFeatureOf(std::int32_t stamp) const = 0;
  // The atoms that a body has been, the given one first; and the one that stands for the body elsewhere.
  virtual IdList AtomsOf(std::int32_t atomId) = 0;
  virtual std::optional<std::int32_t> FirstAtomOf(std::int32_t atomId) = 0;
  // Null for a face without a name.
  virtual const std::u16string* NameOf(CFace&) { return nullptr; }
  // A body asks each of these once. The lists have one for each face, or none at all.
  virtual BodyAppearance AppearanceOf(CBody&) { return {}; }
  virtual IMaterialProperty* MaterialOf(CBody&) { return nullptr; }
  virtual std::vector<FaceAppearance> FaceAppearancesOf(CBody&) { return {}; }
  virtual std::vector<ITessellation*> TessellationsOf(CBody&) { return {}; }

 protected:
  ~BodyOwner() = default;
};

// The faces, edges or vertices of a body, in the kernel's order.
template <class Entity>
struct EntityList {
  std::vector<std::unique_ptr<Entity>> all;
  std::unordered_map<PsTag, Entity*> byTag;

  Entity* Find(PsTag tag) const { return Lookup(byTag, tag); }
  // Leaves out what is not of this body.
  std::vector<Entity*> Find(const Tags& tags) const {
    std::vector<Entity*> entities;
    for (const PsTag tag : tags) {
      if (Entity* entity = Find(tag)) entities.push_back(entity);
    }
    return entities;
  }
};

enum class BodyType : std::int32_t {
  Unknown = -1,
  Solid = 1,
  Sheet = 2,
  Curve = 4,
  MeshSolid = 5,  // these two have a companion file
  MeshSheet = 6,
};

// What a body is called whose name the document does not know, since version 2500.
inline constexpr std::u16string_view kNoName = u"NONAME";

// A body in the host's kernel. Its owner sets what the document says of it.
class CBody final : public IBody, public HostObject {
 public:
  CBody(std::recursive_mutex& lock, BodyOwner& owner, PsTag tag);

  BodyOwner& Owner() const { return owner_; }
  PsTag Tag() const { return tag_; }
  const EntityList<CFace>& Faces() { return Ask(faces_, Kernel::BodyFaces); }
  const EntityList<CEdge>& Edges() { return Ask(edges_, Kernel::BodyEdges); }
  const EntityList<CVertex>& Vertices() { return Ask(vertices_, Kernel::BodyVertices); }
  const IdIndex<CFace>& FacesById() { return facesById_ ? *facesById_ : facesById_.emplace(Faces().all); }
  const IdIndex<CEdge>& EdgesById() { return edgesById_ ? *edgesById_ : edgesById_.emplace(Edges().all); }
  // The vertices that no edge leads to, as the tip of a cone.
  const std::vector<CVertex*>& LoneVertices();
  // What GetAtomIds hands out; empty where that fails.
  IdList AtomIds();

  FaceAppearance AppearanceOf(const CFace& face);
  ITessellation* TessellationOf(const CFace& face);  // null without one

  void SetHasCompanion();
  bool IsSolid() const { return type == BodyType::Solid || type == BodyType::MeshSolid; }
  bool IsSheet() const { return type == BodyType::Sheet || type == BodyType::MeshSheet; }
  // The feature that its last face comes from, or its last edge when it is a curve; and the last one that
  // does more than round edges.
  std::optional<std::int32_t> LastFeature();
  std::optional<std::int32_t> LastShapingFeature();

  BodyType type;
  std::optional<std::int32_t> atomId;   // its persistent id
  bool isFeatureBody = false;           // the document keeps it by itself, so it has no other atoms
  std::optional<std::int32_t> feature;  // that it is called after
  std::u16string name;
  bool hasName = false;  // the document knows it
  bool isHidden = false;
  // The files that were written for a body with a companion.
  std::optional<TempFile> transmitFile;
  std::optional<TempFile> companionFile;

  READER_RES GetTag(std::uint32_t* tag) override { return Give(tag, tag_); }
  READER_RES GetTransmitData(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers,
                             std::uint32_t* companionSize, std::uint8_t** companion) override;
  READER_RES GetTransmitChunks(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers) override;
  READER_RES GetBodyType(std::uint32_t* out) override { return Give(out, type); }
  READER_RES GetAttributeAtomId(std::uint32_t* id) override;
  READER_RES GetAtomIds(std::int32_t* count, std::uint32_t** ids) override;
  READER_RES GetAtomId(std::uint32_t* id) override;
  READER_RES GetName(WideChar** name) override;
  READER_RES IsHidden(std::uint8_t* hidden) override { return Give(hidden, isHidden); }
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES GetMaterialProperty(IMaterialProperty** material) override;
  READER_RES GetOwnAppearance(IAppearance** appearance) override;
  READER_RES HasOwnAppearance(std::uint8_t* own) override;
  READER_RES GetFaceCount(std::uint32_t* count) override;
  READER_RES GetFace(std::int32_t index, IFace** face) override;
  READER_RES GetEdgeCount(std::uint32_t* count) override;
  READER_RES GetEdge(std::int32_t index, IEdge** edge) override;
  READER_RES GetVertexCount(std::uint32_t* count) override;
  READER_RES GetVertex(std::int32_t index, IVertex** vertex) override;

 private:
  template <class Entity>
  const EntityList<Entity>& Ask(std::optional<EntityList<Entity>>& list, Tags (*ask)(PsTag));
  std::optional<std::int32_t> StandingAtom();
  bool WriteFiles();
  const BodyAppearance& Appearance();

  BodyOwner& owner_;
  PsTag tag_;
  std::optional<EntityList<CFace>> faces_;
  std::optional<EntityList<CEdge>> edges_;
  std::optional<EntityList<CVertex>> vertices_;
  std::optional<IdIndex<CFace>> facesById_;
  std::optional<IdIndex<CEdge>> edgesById_;
  std::optional<std::vector<CVertex*>> loneVertices_;
  std::optional<BodyAppearance> appearance_;
  std::optional<IMaterialProperty*> material_;
  std::optional<std::vector<FaceAppearance>> faceAppearances_;
  std::optional<std::vector<ITessellation*>> tessellations_;
};

template <class Entity>
const EntityList<Entity>& CBody::Ask(std::optional<EntityList<Entity>>& list, Tags (*ask)(PsTag)) {
  if (list) return *list;
  EntityList<Entity> made;
  for (const PsTag tag : ask(tag_)) {
    made.all.push_back(std::make_unique<Entity>(*this, tag, made.all.size()));
    made.byTag[tag] = made.all.back().get();
  }
  return list.emplace(std::move(made));
}
