#include "objects/mates/Mate.h"

#include <algorithm>

#include "objects/Lists.h"
#include "objects/topology/Matching.h"
#include "platform/Lookup.h"

bool CMate::Is(std::initializer_list<MateType> types) const { return IsAmong(block_.type, types); }

READER_RES CMate::GetLockRotation(std::uint8_t* locked) {
  if (const READER_RES result = Give(locked, false)) return result;
  const bool isStored = (Is({Concentric}) && version_ > 6000) || (Is({Slot}) && version_ > 13000);
  return GiveIf(isStored, locked, block_.locksRotation);
}

READER_RES CMate::GetAlignment(std::uint32_t* alignment) {
  const int told = block_.alignment == 1 ? 0 : block_.alignment == 2 ? 1 : 2;
  return GiveIf(!Is({Lock, UniversalJoint, Gear, RackPinion}), alignment, told);
}

READER_RES CMate::GetEntity(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) {
  return Guarded([&] {
    if (const READER_RES result = PrepareEntityReference(entity)) return result;
    return At(block_.entities, index, [&](const WrappedEntity& it) {
      const READER_RES result = HandOut(kind, it.reference.kind);
      return result == READER_RES_OK ? convert_(it, entity) : result;
    });
  });
}

READER_RES CMate::GetScrewPitch(std::uint32_t* kind, double* pitch) {
  if (!Is({Screw})) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] { return HandOutEach(kind, block_.kind, pitch, Value()); });
}

READER_RES CMate::GetGearRatio(double* first, double* second) {
  if (!Is({Gear})) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] { return HandOutEach(first, block_.values[0], second, block_.values[1]); });
}

READER_RES CMate::GetHingeLimits(double* angle, double* least, double* most) {
  if (!Is({Hinge}) || block_.entities.size() != 6) return READER_RES_NOT_AVAILABLE;
  const auto& values = block_.values;
  return Guarded([&] { return HandOutEach(angle, values[0], least, values[1], most, values[2]); });
}
