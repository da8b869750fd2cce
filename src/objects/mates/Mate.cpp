/*
 * Answers the questions about a mate that need more than one stored field. The type of the mate
 * decides first whether a question applies at all, and WithValues then reaches the values.
 * Entities are turned into the host's references by the converter given at construction.
 */
#include "objects/mates/Mate.h"

#include <algorithm>

#include "objects/Lists.h"
#include "objects/topology/Matching.h"
#include "platform/Lookup.h"

bool CMate::Is(std::initializer_list<MateType> types) const { return IsAmong(block_.type, types); }

READER_RES CMate::GetLockRotation(std::uint8_t* locked) {
  // Writes false first, so the host has a defined value even when the answer is that none is
  // available.
  if (const READER_RES result = Give(locked, false)) return result;
  // The bounds are exclusive: a concentric mate has the value from version 6001, a slot mate from
  // 13001. Other types are refused by GiveOf even when they pass this test.
  const bool isStored = version_ > (Is({Concentric}) ? 6000 : 13000);
  return isStored ? GiveOf({Concentric, Slot}, locked, &MateValues::locksRotation) : READER_RES_NOT_AVAILABLE;
}

READER_RES CMate::GetAlignment(std::uint32_t* alignment) {
  // Stored 1 becomes 0, 2 becomes 1, and everything else becomes 2.
  const int told = block_.alignment == 1 ? 0 : block_.alignment == 2 ? 1 : 2;
  return GiveIf(!Is({Lock, UniversalJoint, Gear, RackPinion}), alignment, told);
}

READER_RES CMate::GetEntity(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) {
  return Guarded([&] {
    if (const READER_RES result = PrepareEntityReference(entity)) return result;
    if (block_.entities.result != READER_RES_OK) return block_.entities.result;
    return At(block_.entities.items, index, [&](const std::optional<WrappedEntity>& it) {
      // The entry exists but could not be read, so it keeps its index and fails alone.
      if (!it) return READER_RES_READ_FAILED;
      // The kind is written before the conversion, so it is set even if convert_ then fails.
      const READER_RES result = HandOut(kind, it->reference.kind);
      return result == READER_RES_OK ? convert_(*it, entity) : result;
    });
  });
}

READER_RES CMate::GetScrewPitch(std::uint32_t* kind, double* pitch) {
  return WithValues({Screw},
                    [&](const MateValues& it) { return HandOutEach(kind, it.kind, pitch, it.numbers[0]); });
}

READER_RES CMate::GetGearRatio(double* first, double* second) {
  return WithValues(
      {Gear}, [&](const MateValues& it) { return HandOutEach(first, it.numbers[0], second, it.numbers[1]); });
}

READER_RES CMate::GetHingeLimits(double* angle, double* least, double* most) {
  return WithValues({Hinge}, [&](const MateValues& it) {
    if (block_.entities.result != READER_RES_OK) return block_.entities.result;
    // Limits are told only for a hinge with exactly six entities.
    if (block_.entities.items.size() != 6) return READER_RES_NOT_AVAILABLE;
    return HandOutEach(angle, it.numbers[0], least, it.numbers[1], most, it.numbers[2]);
  });
}
