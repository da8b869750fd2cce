// The units in which a document shows its values.

#include "config/Units.h"
#include "objects/documents/ModelDoc.h"

namespace {

template <class Use>
READER_RES WithUnits(CSolidWorksDoc& root, Use use) {
  return Guarded(
      [&] {
        const CUnit& reader = root.Get<CUnit>();
        return reader.Result() == READER_RES_OK ? use(reader.Get()) : reader.Result();
      },
      &root.GetSession().lock);
}

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetUnitSystem(std::uint32_t* system) {
  return WithUnits(*root_, [&](const Units& units) { return HandOut(system, units.system); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetLengthUnit(std::uint32_t* unit, std::uint32_t* decimals) {
  return WithUnits(*root_, [&](const Units& units) {
    return HandOut(unit, decimals, {units.length.code, units.length.decimals});
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDualLengthUnit(std::uint32_t* unit, std::uint32_t* decimals) {
  return WithUnits(*root_, [&](const Units& units) {
    return HandOut(unit, decimals, {units.dualLength.code, units.dualLength.decimals});
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetAngleUnit(std::uint32_t* unit, std::uint32_t* decimals) {
  return WithUnits(*root_, [&](const Units& units) {
    return HandOut(unit, decimals, {units.angle.code, units.angle.decimals});
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetDensityUnit(std::uint32_t* massUnit, std::uint32_t* volumeUnit) {
  return WithUnits(*root_, [&](const Units& units) {
    return HandOut(massUnit, volumeUnit, {units.mass, units.volume});
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetForceUnit(std::uint32_t* unit) {
  return WithUnits(*root_, [&](const Units& units) { return HandOut(unit, units.force); });
}
