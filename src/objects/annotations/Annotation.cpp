/*
 * Fetches what an annotation refers to: attached entities, anchors, its specific object and its
 * linked annotation. An index outside a list is refused by At. The two objects are made on first
 * request, under the lock, and kept, so repeated calls hand out the same one.
 */
#include "objects/annotations/Annotation.h"

#include "objects/annotations/Kinds.h"
#include "objects/topology/Matching.h"

READER_RES CSWAnnotation::GetAttachmentType(std::int32_t index, std::uint32_t* type) {
  return At(block_.attachments, index, [&](const EntityReferenceRecord& it) { return Give(type, it.kind); });
}

READER_RES CSWAnnotation::GetAttachedEntity(std::int32_t index, ApiEntityReference* entity) {
  return Guarded([&] {
    // Comes first, so its code wins over that of a bad index.
    if (const READER_RES result = PrepareEntityReference(entity)) return result;
    return At(block_.attachments, index, [&](const EntityReferenceRecord& it) {
      if (it.kind == EntityKind::None) return READER_RES_NOT_AVAILABLE;
      // Relies on the order of EntityKind: whatever comes after Vertex is refused.
      if (it.kind > EntityKind::Vertex) return READER_RES_NOT_IN_VERSION;
      return ConvertEntityReference(it, owner_.bodies, entity);
    });
  });
}

READER_RES CSWAnnotation::GetAnchorPoint(std::int32_t index, double** point) {
  return At(block_.anchors, index, [&](const Anchor& anchor) { return Give(point, anchor.point); });
}

READER_RES CSWAnnotation::GetAnchorKind(std::int32_t index, std::uint32_t* kind) {
  return At(block_.anchors, index, [&](const Anchor& anchor) { return Give(kind, anchor.kind); });
}

READER_RES CSWAnnotation::GetSpecificObject(void** object) {
  return Guarded([&] {
    if (!specific_) specific_ = MakeSpecificObject();
    return HandOut(object, specific_.get());
  });
}

std::shared_ptr<void> CSWAnnotation::MakeSpecificObject() {
  // The type of the content is not enough to pick the second form, so the kind decides before the
  // visit. Other content makes std::get throw, which Guarded turns into a code.
  if (block_.kind == AnnotationKind::Gtol2) return MakeSecondForm(*this, std::get<GtolBlock>(block_.content));
  const auto make = [&]<class Block>(const Block& block) -> std::shared_ptr<void> {
    if constexpr (std::is_same_v<Block, std::monostate>) {
      return nullptr;
    } else {
      return MakeObject(*this, block);
    }
  };
  return std::visit(make, block_.content);
}

READER_RES CSWAnnotation::GetLinked(IAnnotation** dimension) {
  return Guarded([&] {
    // Without a linked block, null goes out with READER_RES_OK.
    if (block_.linked && !linked_) linked_ = std::make_unique<CSWAnnotation>(owner_, *block_.linked);
    return HandOut(dimension, linked_.get());
  });
}

bool CSWAnnotation::HasLinesA() const {
  // Version 3800 itself is excluded; 3801 is the first to pass.
  return owner_.version > 3800 && block_.kind != AnnotationKind::DatumTarget;
}

bool CSWAnnotation::HasLinesB() const {
  return HasLinesA() && (block_.kind == AnnotationKind::DatumTag || block_.kind == AnnotationKind::Gtol);
}
