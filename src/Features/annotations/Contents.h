#pragma once

#include "Features/annotations/Annotation.h"

class DisplayDim_c;

// Where an annotation touches the model.
class moXpoint_c : public su_CObject {
 public:
  enum Kind { Free, OnPlane, Parametric };
  void Serialize(su_CArchive& in) override;

  Vector location{};
  EntityReferenceRecord entity;
};

// What an annotation says and is attached to, wherever it is shown.
class moXData_c : public su_CObject {
 public:
  enum Kind { Note, Gtol, Weld, SFSymbol, DatumTag, DatumTarget, Balloon };
  void Serialize(su_CArchive& in) override;
  // What is shown where such a record is missing.
  static Annotation Empty(std::int32_t kind);

  Annotation annotation;                    // as far as this record tells it
  const DisplayDim_c* dimension = nullptr;  // that it stands on

 private:
  void ReadAttachments(su_CArchive& in);
  void ReadDimension(su_CArchive& in);
};

// An annotation of a component.
class moCompAnnotX_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moXData_c* data = nullptr;
};
