// Sketches, and the details of features.

#include "objects/details/ModelDetails.h"
#include "objects/documents/ModelDoc.h"
#include "objects/sketches/Sketch.h"

namespace {

constexpr Holds kDetails{READER_RES_NOT_IN_VERSION, {3800, 3800}};
constexpr Holds kSketches{READER_RES_NOT_IN_VERSION, {4700, 4700}};
constexpr Holds kSketchAtIndex{READER_RES_NOT_IN_VERSION, {4700, 4700}, READER_RES_BAD_INDEX};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetModelDetails(IModelDetails** details) {
  HandOut(details, nullptr);
  return Guarded(kDetails, [&] {
    if (!details_) details_ = MakeModelDetails(*root_, ConfigId(), *this);
    return HandOut(details, details_.get());
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSketchCount(std::uint32_t* count) {
  return Guarded(kSketches, [&] { return OfConfig<SketchObjects>().GetCount(count); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSketch(std::int32_t index, ISketch** sketch) {
  return Guarded(kSketchAtIndex, [&] { return OfConfig<SketchObjects>().Get(index, sketch); });
}
