// The states in which a model is shown, its size and its mass.

#include "objects/documents/ModelDoc.h"

namespace {

constexpr Holds kMassProperty{READER_RES_NOT_AVAILABLE};
constexpr Holds kDisplayStates{READER_RES_NOT_IN_VERSION, {4400, 3100}, READER_RES_NOT_AVAILABLE};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetDisplayStateMgr(IDisplayStateMgr** manager) {
  HandOut(manager, nullptr);
  return Unread(kDisplayStates);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetBoundingBox(double**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetMassProperty(IMassProperty** property) {
  HandOut(property, nullptr);
  return Unread(kMassProperty);
}

template class CModelDoc<IPartDoc>;
template class CModelDoc<IAssemblyDoc>;
template class CModelDoc<IDrawingDoc>;
