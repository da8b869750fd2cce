#pragma once

#include "Features/references/EntityReference.h"
#include "Features/references/ExternalObjects.h"

// The component of an assembly that an entity lies in.
class moChainComponent_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moReferenceChain_c* chain = nullptr;
};

// An entity of a sketch.
class sgXHandle : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::int16_t id = 0;
};

// An entity of a component, of the kind that its class has.
class moCompX_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  EntityReferenceRecord entity;

 protected:
  void ReadComponent(su_CArchive& in);
};

// A face, an edge or a vertex.
class moCompTopology_c : public moCompX_c {
 public:
  void Serialize(su_CArchive& in) override;

  std::int32_t atomId = 0;  // of its body
};

// A plane, an axis, a point, a curve or a sketch.
class moCompGeometry_c : public moCompX_c {
 public:
  void Serialize(su_CArchive& in) override;
};

class moCompCoordSys_c : public moCompX_c {
 public:
  void Serialize(su_CArchive& in) override;
};

class moCompSketchEntHandle_c : public moCompX_c {
 public:
  void Serialize(su_CArchive& in) override;

  std::int32_t sketchId = -1;
};

// What an entity is taken for, such as a line or a plane, with that geometry behind it.
class moXRef_w : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;
  EntityReferenceRecord Entity() const { return wrapped_ ? wrapped_->entity : EntityReferenceRecord(); }

 private:
  const moCompX_c* wrapped_ = nullptr;
};
