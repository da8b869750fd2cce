// The triangles of a component.

#include "assembly/AssemblyDoc.h"
#include "assembly/Component.h"
#include "config/CMgrHdr.h"
#include "display/DisplayList.h"
#include "objects/display/Tessellation.h"
#include "platform/Text.h"

// The outermost assembly has drawn the part that stood at the stored path. A file that was found elsewhere
// may be another one, and speaks for itself: unless it has drawn nothing, or only another configuration.
TessellationSet& CComponent::Tessellations() {
  if (tessellations_) return *tessellations_;
  CSolidWorksDoc* source = &document_.Root();
  const BodyList* list = nullptr;
  bool isCertain = IsAssembly();
  if (!IsAssembly() && File().path != tree_.StoredFileOf(instance_).storedPath && Model().part) {
    source = Model().root;
    const CDisplayList& drawn = source->Get<CDisplayList>();
    list = drawn.Part(Model().configuration->id);
    const bool isActive = Model().configuration == &source->Get<CMgrHdr>().Active();
    isCertain = File().isRelocated ||
                (list && !Model().isSubstitute && (isActive || drawn.HasSeveralConfigurations()));
  }
  CSolidWorksDoc& outermost = Outermost().Root();
  if (const BodyList* drawn =
          isCertain ? nullptr : outermost.Get<CDisplayList>().Component(Outermost().ConfigId(), Path())) {
    source = &outermost;
    list = drawn;
  }
  tessellations_ = &source->Get<TessellationSets>().Of(list);
  return *tessellations_;
}

READER_RES CComponent::GetDisplayItemCount(std::uint32_t* count) {
  if (IsAssembly()) return READER_RES_NOT_SUPPORTED;
  return Guarded([&] { return HandOut(count, Tessellations().faces.size()); });
}

READER_RES CComponent::GetDisplayIds(std::int32_t* bodyCount, std::uint32_t** firstItems) {
  return Guarded([&] { return HandOut(bodyCount, firstItems, Tessellations().firstFaces); });
}

READER_RES CComponent::GetDisplayIdsAndItems(std::int32_t* bodyCount, std::uint32_t** firstItems,
                                             std::uint32_t** atomIds) {
  return Guarded([&] {
    const READER_RES result = atomIds ? GetDisplayIds(bodyCount, firstItems) : READER_RES_FAILED;
    return result == READER_RES_OK ? HandOut(atomIds, Tessellations().bodyIds) : result;
  });
}

READER_RES CComponent::GetDisplayItem(std::int32_t index, ITessellation** tessellation) {
  if (IsAssembly()) return READER_RES_NOT_SUPPORTED;
  return Guarded([&] {
    return At(Tessellations().faces, index,
              [&](CTessellation& face) { return HandOut(tessellation, &face); });
  });
}
