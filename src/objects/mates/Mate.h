#pragma once

#include <functional>
#include <initializer_list>

#include "api/Mates.h"
#include "objects/BlockObject.h"
#include "schema/Mates.h"

class CMate final : public BlockObject<IMate, Mate> {
 public:
  // Tells the host which entity of the assembly is meant.
  using Convert = std::function<READER_RES(const WrappedEntity&, ApiEntityReference*)>;
  CMate(std::recursive_mutex& lock, const Mate& mate, std::int32_t version, Convert convert)
      : BlockObject(lock, mate), version_(version), convert_(std::move(convert)) {}

  READER_RES GetName(WideChar** name) override { return Give(name, block_.name); }
  READER_RES GetMateType(std::int32_t* type) override { return Give(type, block_.type); }
  READER_RES GetLeadingFlag(std::uint8_t* suppressed) override {
    return Give(suppressed, block_.isSuppressed);
  }
  READER_RES GetLockRotation(std::uint8_t* locked) override;
  READER_RES GetAlignment(std::uint32_t* alignment) override;
  READER_RES GetEntityCount(std::uint32_t* count) override { return Give(count, block_.entities.size()); }
  READER_RES GetEntity(std::int32_t index, std::uint32_t* kind, ApiEntityReference* entity) override;
  READER_RES GetDistance(double* metres) override { return GiveIf(Is({Distance}), metres, Value()); }
  READER_RES GetAngle(double* radians) override { return GiveIf(Is({Angle}), radians, Value()); }
  READER_RES GetFlipDimension(std::uint8_t* flipped) override {
    return GiveIf(Is({Distance, Angle, Slot}), flipped, block_.isReversed);
  }
  READER_RES GetReverse(std::uint8_t* reversed) override {
    return GiveIf(Is({Screw, Gear, RackPinion}), reversed, block_.isReversed);
  }
  READER_RES GetScrewPitch(std::uint32_t* kind, double* pitch) override;
  READER_RES GetGearRatio(double* first, double* second) override;
  READER_RES GetHingeLimits(double* angle, double* least, double* most) override;
  READER_RES GetSlotConstraint(std::uint32_t* constraint) override {
    return GiveIf(Is({Slot}), constraint, block_.kind);
  }
  READER_RES GetSlotPercent(double* percent) override {
    return GiveIf(Is({Slot}), percent, block_.kind == Mate::AtPercent ? Value() : 0);
  }
  READER_RES GetSlotDistance(double* metres) override {
    return GiveIf(Is({Slot}), metres, block_.kind == Mate::AtDistance ? Value() : 0);
  }
  READER_RES GetRackPinionKind(std::uint32_t* kind) override {
    return GiveIf(Is({RackPinion}), kind, block_.kind);
  }
  READER_RES GetRackPinionValue(double* metres) override { return GiveIf(Is({RackPinion}), metres, Value()); }

 private:
  using enum MateType;
  bool Is(std::initializer_list<MateType> types) const;
  double Value() const { return block_.values[0]; }

  std::int32_t version_;
  Convert convert_;
};
