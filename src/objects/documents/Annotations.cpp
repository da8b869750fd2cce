// Annotations of a model, their views, and selection sets.

#include "objects/documents/ModelDoc.h"

namespace {

constexpr Holds kAnnotations{READER_RES_NOT_IN_VERSION, {2200, 2200}};
constexpr Holds kAnnotationViews{READER_RES_NOT_IN_VERSION, {3100, 3100}};
constexpr Holds kSelectionSets{READER_RES_NOT_AVAILABLE, {8000, 8000}, READER_RES_NOT_AVAILABLE};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetFirstAnnotation(IAnnotation** first) {
  HandOut(first, nullptr);
  return Unread(kAnnotations);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAnnotationViewCount(std::uint32_t* count) {
  HandOut(count, 0);
  return Unread(kAnnotationViews);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAnnotationView(std::int32_t, IAnnotationView**) {
  return Unread(kAnnotationViews);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSelectionSetFolder(ISelectionSetFolder**) {
  return Unread(kSelectionSets);
}

template class CModelDoc<IPartDoc>;
template class CModelDoc<IAssemblyDoc>;
template class CModelDoc<IDrawingDoc>;
