// The origin, planes, axes, points and coordinate systems of a model.

#include "api/ReferenceGeometry.h"

#include <algorithm>

#include "config/scene/CoordSystems.h"
#include "document/Kept.h"
#include "objects/Lists.h"
#include "objects/documents/ModelDoc.h"

namespace {

using Planes = Kept<ReadRefPlanes>;
using Axes = Kept<ReadRefAxes>;
using Points = Kept<ReadRefPoints>;
using CoordSystems = Kept<ReadCoordSystems>;

constexpr Holds kAxes{READER_RES_NOT_SUPPORTED, {3100, 3100}};
constexpr Holds kPointsAndSystems{READER_RES_NOT_SUPPORTED, {3400, 3400}};

void FillGeometry(RefPlaneInfo& info, const RefPlane& plane) {
  std::ranges::copy(plane.transform, info.transform);
  std::ranges::copy(plane.extent, info.extent);
  info.offsetApplies = plane.offset.has_value();
  std::ranges::copy(plane.offset.value_or(Vector{}), info.offset);
}

void FillGeometry(RefAxisInfo& info, const RefAxis& axis) {
  std::ranges::copy(axis.start, info.point);
  std::ranges::copy(axis.end, info.direction);
}

void FillGeometry(RefPointInfo& info, const ReferenceFeature& point) {
  std::ranges::copy(point.position, info.position);
}

void FillGeometry(CoordSysInfo& info, const CoordSystem& system) {
  std::ranges::copy(system.frame, info.frame);
}

template <class Info, class Feature>
READER_RES HandOutInfo(Info* info, const Listed<Feature>& list, std::int32_t index) {
  return WithItem(list, index, [&](const Feature& feature) {
    if (!info) return READER_RES_FAILED;
    info->name = CopyForHost(feature.name);
    info->state = feature.isSuppressed || feature.isHidden;
    info->suppressed = feature.isSuppressed;
    info->id = feature.id;
    FillGeometry(*info, feature);
    return READER_RES_OK;
  });
}

template <class Feature>
READER_RES HandOutFlags(std::uint8_t* suppressed, std::uint8_t* hidden, const Listed<Feature>& list,
                        std::int32_t index) {
  return WithItem(list, index, [&](const Feature& feature) {
    return HandOutEach(suppressed, feature.isSuppressed, hidden, feature.isSuppressed || feature.isHidden);
  });
}

std::array<double, 6> ShownExtent(const RefPlane& plane) {
  std::array<double, 6> extent = plane.extent;
  for (int i = 0; plane.offset && i < 6; ++i) extent[i] += (*plane.offset)[i % 3];
  return extent;
}

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetOrigin(OriginInfo* info) {
  return Guarded(kGeometry, [&] {
    const std::optional<Origin>& origin = OfConfig<Kept<ReadOrigin>>().value;
    if (!origin || !info) return READER_RES_FAILED;
    const auto [x, y, z] = origin->point;
    *info = {CopyForHost(origin->name), static_cast<std::uint32_t>(origin->id), 0, {x, y, z}};
    return READER_RES_OK;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetOriginPoint(double** point) {
  return Guarded(kGeometry, [&] {
    const std::optional<Origin>& origin = OfConfig<Kept<ReadOrigin>>().value;
    return origin ? HandOut(point, origin->point) : READER_RES_FAILED;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneCount(std::uint32_t* count) {
  return Guarded(kGeometry, [&] { return HandOutCount(count, OfConfig<Planes>().value); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneInfo(std::int32_t index, RefPlaneInfo* plane) {
  return Guarded(kGeometry, [&] { return HandOutInfo(plane, OfConfig<Planes>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneGeometry(std::int32_t index, double** matrix, double** extent) {
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<Planes>().value, index, [&](const RefPlane& plane) {
      return HandOutEach(matrix, plane.transform, extent, ShownExtent(plane));
    });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPlaneFlags(std::int32_t index, std::uint8_t* suppressed,
                                                  std::uint8_t* hidden) {
  return Guarded(kGeometry,
                 [&] { return HandOutFlags(suppressed, hidden, OfConfig<Planes>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisCount(std::uint32_t* count) {
  return Guarded(kAxes, [&] { return HandOutCount(count, OfConfig<Axes>().value); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisInfo(std::int32_t index, RefAxisInfo* axis) {
  return Guarded(kGeometry, [&] { return HandOutInfo(axis, OfConfig<Axes>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisGeometry(std::int32_t index, WideChar** name, double** point,
                                                    double** direction) {
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<Axes>().value, index, [&](const RefAxis& axis) {
      return HandOutEach(name, axis.name, point, axis.start, direction, axis.end);
    });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefAxisFlags(std::int32_t index, std::uint8_t* suppressed,
                                                 std::uint8_t* hidden) {
  return Guarded(kGeometry, [&] { return HandOutFlags(suppressed, hidden, OfConfig<Axes>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointCount(std::uint32_t* count) {
  return Guarded(kPointsAndSystems, [&] { return HandOutCount(count, OfConfig<Points>().value); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointInfo(std::int32_t index, RefPointInfo* point) {
  return Guarded(kGeometry, [&] { return HandOutInfo(point, OfConfig<Points>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointGeometry(std::int32_t index, WideChar** name, double** position) {
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<Points>().value, index, [&](const ReferenceFeature& point) {
      return HandOutEach(name, point.name, position, point.position);
    });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetRefPointFlags(std::int32_t index, std::uint8_t* suppressed,
                                                  std::uint8_t* hidden) {
  return Guarded(kGeometry,
                 [&] { return HandOutFlags(suppressed, hidden, OfConfig<Points>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemCount(std::uint32_t* count) {
  return Guarded(kPointsAndSystems, [&] { return HandOutCount(count, OfConfig<CoordSystems>().value); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemInfo(std::int32_t index, CoordSysInfo* system) {
  return Guarded(kGeometry, [&] { return HandOutInfo(system, OfConfig<CoordSystems>().value, index); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemGeometry(std::int32_t index, WideChar** name,
                                                        double** matrix) {
  return Guarded(kGeometry, [&] {
    return WithItem(OfConfig<CoordSystems>().value, index, [&](const CoordSystem& system) {
      return HandOutEach(name, system.name, matrix, system.frame);
    });
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetCoordSystemFlags(std::int32_t index, std::uint8_t* suppressed,
                                                     std::uint8_t* hidden) {
  return Guarded(kGeometry,
                 [&] { return HandOutFlags(suppressed, hidden, OfConfig<CoordSystems>().value, index); });
}
