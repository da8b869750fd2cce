// Cameras, lights and views, and the standard by which a document is drawn.

#include "objects/documents/ModelDoc.h"

namespace {

constexpr Holds kScene{READER_RES_NOT_SUPPORTED, {3800}};  // cameras and lights
constexpr Holds kNamedViews{READER_RES_NOT_IN_VERSION};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetCameraCount(std::uint32_t*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCamera(std::int32_t, ICamera**) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDraftingStandard(IDraftingStandard**) {
  return Unread();
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSectionViewCount(std::uint32_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSectionView(std::int32_t, ISectionViewData**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAmbientLight(WideChar**, double*, double*, double*, double**,
                                                 std::uint8_t*, std::uint8_t*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDirectionalLightCount(std::uint32_t*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDirectionalLight(std::int32_t, WideChar**, double*, double*, double*,
                                                     double**, std::uint8_t*, std::uint8_t*, double*, double*,
                                                     double*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetPointLightCount(std::uint32_t*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetPointLight(std::int32_t, WideChar**, double*, double*, double*, double**,
                                               std::uint8_t*, std::uint8_t*, double*, double*, double*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSpotLightCount(std::uint32_t*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetSpotLight(std::int32_t, WideChar**, double*, double*, double*, double**,
                                              std::uint8_t*, std::uint8_t*, double*, double*, double*,
                                              double*, double*, double*, double*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::FindLightByName(const WideChar*, double*, double*, double*, double*) {
  return Unread(kScene);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetViewCount(std::uint32_t*) {
  return Unread(kNamedViews);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetViewInfo(std::int32_t, NamedViewRecord*) {
  return Unread(kNamedViews);
}

template class CModelDoc<IPartDoc>;
template class CModelDoc<IAssemblyDoc>;
template class CModelDoc<IDrawingDoc>;
