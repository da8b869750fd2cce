/*
 * Presents one parsed mate to the host. Nearly every getter names the mate types it applies to and
 * the value it wants, and leaves the checks to GiveOf and WithValues. The same stored fields, kind
 * and numbers, mean different things for different types, so the type test must come before they
 * are read.
 */
#pragma once

#include <functional>
#include <initializer_list>

#include "api/Mates.h"
#include "objects/BlockObject.h"
#include "objects/Lists.h"
#include "schema/Mates.h"

class CMate final : public BlockObject<IMate, Mate> {
 public:
  // Tells the host which entity of the assembly is meant.
  using Convert = std::function<READER_RES(const WrappedEntity&, ApiEntityReference*)>;
  // The converter is kept and called at each GetEntity, so whatever it refers to must live as long
  // as the mate.
  CMate(std::recursive_mutex& lock, const Mate& mate, std::int32_t version, Convert convert)
      : BlockObject(lock, mate), version_(version), convert_(std::move(convert)) {}

  READER_RES GetName(WideChar** name) override { return Give(name, block_.name); }
  READER_RES GetMateType(std::int32_t* type) override { return Give(type, block_.type); }
  READER_RES GetLeadingFlag(std::uint8_t* suppressed) override {
    return Give(suppressed, block_.isSuppressed);
  }
  READER_RES GetLockRotation(std::uint8_t* locked) override;
  READER_RES GetAlignment(std::uint32_t* alignment) override;
  READER_RES GetEntityCount(std::uint32_t* count) override {
    return Guarded([&] { return HandOutCount(count, block_.entities); });
  }
  READER_RES GetEntity(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) override;
  READER_RES GetDistance(double* metres) override { return GiveOf({Distance}, metres, kValue); }
  READER_RES GetAngle(double* radians) override { return GiveOf({Angle}, radians, kValue); }
  // Shares its stored flag with GetReverse below. The two lists of types do not overlap, so for a
  // given mate at most one of them answers.
  READER_RES GetFlipDimension(std::uint8_t* flipped) override {
    return GiveOf({Distance, Angle, Slot}, flipped, &MateValues::isReversed);
  }
  READER_RES GetReverse(std::uint8_t* reversed) override {
    return GiveOf({Screw, Gear, RackPinion}, reversed, &MateValues::isReversed);
  }
  READER_RES GetScrewPitch(std::uint32_t* kind, double* pitch) override;
  READER_RES GetGearRatio(double* first, double* second) override;
  READER_RES GetHingeLimits(double* angle, double* least, double* most) override;
  READER_RES GetSlotConstraint(std::uint32_t* constraint) override {
    return GiveOf({Slot}, constraint, &MateValues::kind);
  }
  READER_RES GetSlotPercent(double* percent) override {
    return GiveOf({Slot}, percent, kValueAt<MateValues::AtPercent>);
  }
  READER_RES GetSlotDistance(double* metres) override {
    return GiveOf({Slot}, metres, kValueAt<MateValues::AtDistance>);
  }
  READER_RES GetRackPinionKind(std::uint32_t* kind) override {
    return GiveOf({RackPinion}, kind, &MateValues::kind);
  }
  READER_RES GetRackPinionValue(double* metres) override { return GiveOf({RackPinion}, metres, kValue); }

 private:
  using enum MateType;
  bool Is(std::initializer_list<MateType> types) const;
  template <class Use>
  READER_RES WithValues(std::initializer_list<MateType> types, Use use) const {
    // The order tells two cases apart: a question that does not fit the type is not available,
    // while a fitting one without values is a failed read.
    if (!Is(types)) return READER_RES_NOT_AVAILABLE;
    if (!block_.values) return READER_RES_READ_FAILED;
    return Guarded([&] { return use(*block_.values); });
  }
  template <class Out, class Value>
  READER_RES GiveOf(std::initializer_list<MateType> types, Out* out, Value value) const {
    // std::invoke takes both member pointers, such as &MateValues::kind, and the lambdas below.
    return WithValues(types, [&](const MateValues& it) { return HandOut(out, std::invoke(value, it)); });
  }
  // For types with a single measure, the first number is that measure.
  static constexpr auto kValue = [](const MateValues& it) { return it.numbers[0]; };
  // Percent and distance of a slot share the first number, and kind tells which it is. The one
  // that does not apply is told as 0 and not as an error: with kind AtPercent and 40 stored, the
  // percent is 40 and the distance 0.
  template <MateValues::SlotConstraint constraint>
  static constexpr auto kValueAt =
      [](const MateValues& it) { return it.kind == constraint ? it.numbers[0] : 0; };

  // Decides in GetLockRotation whether the value was stored at all.
  std::int32_t version_;
  Convert convert_;
};
