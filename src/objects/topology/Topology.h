#pragma once

#include <optional>

#include "objects/Host.h"
#include "objects/topology/PersistentIds.h"

class CBody;

// A face, an edge or a vertex of a body: a tag of the kernel, which is asked for the rest when it is needed.
template <class Interface>
class CEntity : public Interface, protected HostObject {
 public:
  template <class Owner>  // CBody, once it is known
  CEntity(Owner& body, PsTag tag, std::size_t index)
      : HostObject(body), body_(body), tag_(tag), index_(index) {}

  CBody& Body() const { return body_; }
  PsTag Tag() const { return tag_; }
  std::size_t Index() const { return index_; }  // among those of its body

  READER_RES GetIdentifier(std::uint32_t* id) override {
    return Guarded([&] { return HandOut(id, Kernel::Identifier(tag_)); });
  }

 protected:
  const Tags& Ask(std::optional<Tags>& tags, Tags (*ask)(PsTag)) const {
    if (!tags) tags = ask(tag_);
    return *tags;
  }

  CBody& body_;
  PsTag tag_;
  std::size_t index_;
};

// One that bears persistent ids, in attributes of that definition.
template <class Interface, const char* Definition>
class CIdentifiedEntity : public CEntity<Interface> {
 public:
  using CEntity<Interface>::CEntity;

  bool HasIds() { return AllIds().areThere; }
  const IdList& Ids() { return AllIds().first; }
  const std::vector<IdList>& IdGroups() { return AllIds().groups; }

 protected:
  const PersistentIds& AllIds() {
    if (!ids_) ids_.emplace(this->tag_, Definition);
    return *ids_;
  }

 private:
  std::optional<PersistentIds> ids_;
};

class CFace final : public CIdentifiedEntity<IFace, kFaceId> {
 public:
  using CIdentifiedEntity::CIdentifiedEntity;

  const Tags& Edges() { return Ask(edges_, Kernel::FaceEdges); }
  // The numbers behind its list of that feature; null without them.
  const IdList* SecondaryIds(std::int32_t feature);
  // What GetAdjacencyIds hands out; empty where that fails.
  const IdListRefs& Adjacency();
  // Whether it is a part of a face that a feature has split.
  bool IsSplit();

  READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) override;
  READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) override;
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES HasOwnAppearance(std::uint8_t* own) override;
  READER_RES GetOwnAppearance(IAppearance** appearance, std::uint8_t* kind) override;
  READER_RES GetTessellation(ITessellation** tessellation) override;
  READER_RES GetEdgeCount(std::uint32_t* count) override;
  READER_RES GetEdge(std::int32_t index, IEdge** edge) override;
  READER_RES GetName(WideChar** name) override;

 private:
  std::optional<Tags> edges_;
  std::optional<IdListRefs> adjacency_;
};

class CEdge final : public CIdentifiedEntity<IEdge, kEdgeId> {
 public:
  using CIdentifiedEntity::CIdentifiedEntity;

  const Tags& Faces() { return Ask(faces_, Kernel::EdgeFaces); }
  const IdListRefs& Adjacency();

  READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) override;
  READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) override;
  READER_RES GetStartVertex(IVertex** vertex) override;
  READER_RES GetEndVertex(IVertex** vertex) override;
  READER_RES GetFaceCount(std::uint32_t* count) override;
  READER_RES GetFace(std::int32_t index, IFace** face) override;
  READER_RES FacesShareSurface(std::uint8_t* share) override;

 private:
  std::optional<Tags> faces_;
  std::optional<IdListRefs> adjacency_;
};

class CVertex final : public CEntity<IVertex> {
 public:
  using CEntity::CEntity;

  const Tags& Faces() { return Ask(faces_, Kernel::VertexFaces); }
  const Tags& Edges() { return Ask(edges_, Kernel::VertexEdges); }

  READER_RES GetFaceCount(std::uint32_t* count) override;
  READER_RES GetFace(std::int32_t index, IFace** face) override;
  READER_RES GetAdjacencyIds(std::int32_t* count, PersistentIdGroup** groups) override;

 private:
  std::optional<Tags> faces_;
  std::optional<Tags> edges_;
};
