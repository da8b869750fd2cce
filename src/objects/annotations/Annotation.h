/*
 * Shows annotations and annotation views to the host as objects over their blocks. Most values are
 * given straight from the block under the document's lock, while line styles and weights are
 * withheld depending on version and kind. An annotation also hands out pointers to its text
 * format, its specific object and its linked annotation, which it holds itself, so the host may
 * use them only while it lives.
 */
#pragma once

#include "Features/annotations/Annotation.h"
#include "Features/annotations/Views.h"
#include "objects/annotations/TextFormat.h"

class BodyFinder;

// What the objects of annotations need of their document.
struct AnnotationOwner {
  // The lock and the body finder are references, so copies of this struct share them, and both
  // must outlive every annotation made with it.
  std::recursive_mutex& lock;
  std::int32_t version;
  BodyFinder& bodies;
};

class CSWAnnotation final : public BlockObject<IAnnotation, Annotation> {
 public:
  // The next annotation has to exist already, so a chain is built from its end. Without one,
  // GetNext answers null, as it does for a linked annotation.
  CSWAnnotation(const AnnotationOwner& owner, const Annotation& annotation, IAnnotation* next = nullptr)
      : BlockObject(owner.lock, annotation),
        owner_(owner),
        next_(next),
        textFormat_(owner.lock, annotation.textFormat) {}

  const AnnotationOwner& Owner() const { return owner_; }
  READER_RES GetLinked(IAnnotation** dimension);

  READER_RES GetAttachmentCount(std::uint32_t* count) override {
    return Give(count, block_.attachments.size());
  }
  READER_RES GetAttachmentType(std::int32_t index, std::uint32_t* type) override;
  READER_RES GetAttachedEntity(std::int32_t index, ApiEntityReference* entity) override;
  READER_RES GetDisplayFlag(std::uint8_t* flag) override { return Give(flag, block_.displayFlag); }
  READER_RES IsKind4(std::uint8_t* is) override { return Give(is, block_.codeB == 4); }
  READER_RES GetAnchorCount(std::uint32_t* count) override { return Give(count, block_.anchors.size()); }
  READER_RES GetAnchorPoint(std::int32_t index, double** point) override;
  READER_RES GetAnchorKind(std::int32_t index, std::uint32_t* kind) override;
  READER_RES GetCodeA(std::uint32_t* code) override { return Give(code, block_.codeA); }
  READER_RES GetCodeB(std::uint32_t* code) override { return Give(code, block_.codeB); }
  READER_RES GetNext(IAnnotation** next) override { return Give(next, next_); }
  READER_RES GetType(std::uint32_t* kind) override { return Give(kind, block_.kind); }
  READER_RES GetPosition(double** position) override { return Give(position, block_.position); }
  READER_RES GetSpecificObject(void** object) override;
  READER_RES GetTextFormat(ITextFormat** format) override { return Give(format, &textFormat_); }
  READER_RES GetViewIndexCount(std::uint32_t* count) override { return Give(count, block_.views.size()); }
  READER_RES GetViewIndices(std::uint32_t** indices) override { return Give(indices, block_.views); }
  READER_RES GetTransform(double** transform) override { return Give(transform, block_.transform); }
  READER_RES GetStyleB(std::uint32_t* style) override { return GiveIf(HasLinesB(), style, block_.b.style); }
  // Two conditions: the lines must exist and their weight must be the custom one. Otherwise the
  // answer is READER_RES_NOT_AVAILABLE, and GetWeightB tells the weight that applies.
  READER_RES GetCustomWeightB(double* weight) override {
    return GiveIf(HasLinesB() && block_.b.weight == LineSet::kCustomWeight, weight, block_.b.customWeight);
  }
  READER_RES GetWeightB(std::uint32_t* weight) override {
    return GiveIf(HasLinesB(), weight, block_.b.weight);
  }
  READER_RES GetStyleA(std::uint32_t* style) override { return GiveIf(HasLinesA(), style, block_.a.style); }
  READER_RES GetCustomWeightA(double* weight) override {
    return GiveIf(HasLinesA() && block_.a.weight == LineSet::kCustomWeight, weight, block_.a.customWeight);
  }
  READER_RES GetWeightA(std::uint32_t* weight) override {
    return GiveIf(HasLinesA(), weight, block_.a.weight);
  }
  READER_RES GetSizeValue(double* size) override { return Give(size, block_.size); }
  READER_RES GetOwnerIndex(std::uint32_t* index) override { return Give(index, block_.ownerIndex); }

 private:
  bool HasLinesA() const;
  bool HasLinesB() const;
  std::shared_ptr<void> MakeSpecificObject();

  AnnotationOwner owner_;
  // Not owned; null ends the chain.
  IAnnotation* next_;
  CSWTextFormat textFormat_;
  // Even as a shared_ptr to void it destroys the object as its real type, so the different kinds
  // fit in one member.
  std::shared_ptr<void> specific_;  // points to its interface
  // Stays empty until GetLinked is asked and the block has a linked annotation.
  std::unique_ptr<CSWAnnotation> linked_;
};

class CSWAnnotationView final : public BlockObject<IAnnotationView, AnnotationView> {
 public:
  using BlockObject::BlockObject;

  // A view without a name answers READER_RES_OK and leaves the host's variable as it was, instead
  // of writing null.
  READER_RES GetName(WideChar** name) override { return GiveIfAny(name, block_.name); }
  READER_RES GetIndex(std::uint32_t* index) override { return Give(index, block_.index); }
  READER_RES GetOrientation(double** rotation) override { return Give(rotation, block_.orientation); }
  READER_RES GetFlag1(std::uint8_t* hidden) override { return Give(hidden, block_.isHidden); }
  READER_RES GetFlag2(std::uint8_t* active) override { return Give(active, block_.isActive); }
};
