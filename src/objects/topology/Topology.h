#pragma once

#include <optional>

#include "objects/Host.h"
#include "objects/topology/PersistentIds.h"

class CBody;

// A face, an edge or a vertex of a body: a tag of the kernel, which is asked for the rest when it is needed.
template <class Interface>
class CEntity : public Interface, protected HostObject {
 public:
  template <class Body>  // CBody, once it is known
  CEntity(Body& body, PsTag tag) : HostObject(body), body_(body), tag_(tag) {}

  PsTag Tag() const { return tag_; }

  READER_RES GetIdentifier(std::uint32_t* id) override {
    return Guarded([&] { return HandOut(id, Kernel::Identifier(tag_)); });
  }
  READER_RES GetAdjacencyIds(std::int32_t*, PersistentIdGroup**) override { return READER_RES_NOT_LOADED; }

 protected:
  CBody& body_;
  PsTag tag_;
};

class CFace final : public CEntity<IFace> {
 public:
  using CEntity::CEntity;

  const IdList& Ids();
  // Whether it is a part of a face that a feature has split.
  bool IsSplit();

  READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) override;
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES HasOwnAppearance(std::uint8_t* own) override;
  READER_RES GetOwnAppearance(IAppearance** appearance, std::uint8_t* kind) override;
  READER_RES GetTessellation(ITessellation** tessellation) override;
  READER_RES GetEdgeCount(std::uint32_t* count) override;
  READER_RES GetEdge(std::int32_t index, IEdge** edge) override;
  READER_RES GetName(WideChar** name) override;

 private:
  const Tags& Edges();

  std::optional<IdList> ids_;
  std::optional<Tags> edges_;
};

class CEdge final : public CEntity<IEdge> {
 public:
  using CEntity::CEntity;

  const IdList& Ids();

  READER_RES GetPersistentIds(std::int32_t* count, PersistentIdGroup** groups) override;
  READER_RES GetStartVertex(IVertex** vertex) override;
  READER_RES GetEndVertex(IVertex** vertex) override;
  READER_RES GetFaceCount(std::uint32_t* count) override;
  READER_RES GetFace(std::int32_t index, IFace** face) override;
  READER_RES FacesShareSurface(std::uint8_t* share) override;

 private:
  const Tags& Faces();

  std::optional<IdList> ids_;
  std::optional<Tags> faces_;
};

class CVertex final : public CEntity<IVertex> {
 public:
  using CEntity::CEntity;

  READER_RES GetFaceCount(std::uint32_t* count) override;
  READER_RES GetFace(std::int32_t index, IFace** face) override;

 private:
  const Tags& Faces();

  std::optional<Tags> faces_;
};
