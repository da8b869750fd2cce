#pragma once

#include "Features/annotations/Contents.h"

class moStackedNoteData_c;

// Shows what a moXData_c of the same kind says.
class moDisplayX_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;
  // The balloon that this one is stacked with, if it is not this one itself.
  const moDisplayX_c* StackOwner() const;

  bool isAnnotation = false;  // it has a component, and was read to its end
  Annotation annotation;      // but for what is taken from the document
  const DisplayDim_c* dimension = nullptr;

 private:
  void ReadContent(su_CArchive& in);
  void ReadPlace(su_CArchive& in);
  void ReadBalloon(su_CArchive& in, NoteBlock& note);

  bool hasData_ = false;
  const moStackedNoteData_c* stack_ = nullptr;
};

// Balloons that stand on top of each other.
class moStackedNoteMasterData_c : public su_CObject {
 public:
  const moDisplayX_c* owner = nullptr;  // the last one to say so
};

class moStackedNoteData_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  moStackedNoteMasterData_c* master = nullptr;
};

class moDetailFolder_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::vector<const moDisplayX_c*> annotations;
  std::vector<const DisplayDim_c*> dimensions;
};

// The last record of a model that is read.
class moDetailCabinet_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;
  // Goes on with those that are left, up to one that cannot be read to its end.
  void ReadDimensions(su_CArchive& in);

  std::vector<const DisplayDim_c*> dimensions;
  std::size_t dimensionsLeft = 0;
  std::int64_t lastDimension = 0;  // its place
};

// A style that annotations can be made from.
class moFavorite_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  AnnotationStyle style;
};
