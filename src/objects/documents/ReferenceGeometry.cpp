// The origin, planes, axes, points and coordinate systems of a model.

#include "objects/documents/ModelDoc.h"

template <class Interface>
READER_RES CModelDoc<Interface>::GetOrigin(OriginInfo*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetOriginPoint(double**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneCount(std::uint32_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneInfo(std::int32_t, RefPlaneInfo*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneGeometry(std::int32_t, double**, double**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneFlags(std::int32_t, std::uint8_t*, std::uint8_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisCount(std::uint32_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisInfo(std::int32_t, RefAxisInfo*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisGeometry(std::int32_t, WideChar**, double**, double**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisFlags(std::int32_t, std::uint8_t*, std::uint8_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointCount(std::uint32_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointInfo(std::int32_t, RefPointInfo*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointGeometry(std::int32_t, WideChar**, double**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointFlags(std::int32_t, std::uint8_t*, std::uint8_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemCount(std::uint32_t*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemInfo(std::int32_t, CoordSysInfo*) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemGeometry(std::int32_t, WideChar**, double**) {
  return Unread(kGeometry);
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemFlags(std::int32_t, std::uint8_t*, std::uint8_t*) {
  return Unread(kGeometry);
}

template class CModelDoc<IPartDoc>;
template class CModelDoc<IAssemblyDoc>;
template class CModelDoc<IDrawingDoc>;
