#pragma once

#include <array>
#include <optional>

#include "document/Listed.h"
#include "schema/Wrappers.h"

class CSolidWorksDoc;
class NumberedStreams;

// As hosts know them.
enum class MateType : std::int32_t {
  Parallel,
  Coincident,
  Concentric,
  Perpendicular,
  Tangent,
  Lock,
  Distance,
  Angle,
  Screw,
  UniversalJoint,
  Cam,
  Gear,
  Hinge,
  Slot,
  RackPinion,
};

// They mean what the type of their mate says.
struct MateValues {
  enum SlotConstraint : std::uint32_t { Free, Centred, AtDistance, AtPercent };

  bool locksRotation = false;
  bool isReversed = false;  // its dimension, or its sense of motion
  std::uint32_t kind = 0;   // of the pitch of a screw, the value of a rack, the constraint of a slot
  // The first is the value of most; of a gear the ratio, of a hinge the angle and its two limits.
  std::array<double, 3> numbers{};
};

struct Mate {
  std::u16string name;
  MateType type = MateType::Parallel;
  bool isSuppressed = false;
  std::uint16_t alignment = 0;  // 1 aligned, 2 opposed
  // What cannot be read of these is missing alone.
  Listed<std::optional<WrappedEntity>> entities{};
  std::optional<MateValues> values{};
};

// The mates of an assembly from version 4700 on, in the order of its tree; with a code where some are
// missing.
using Mates = Listed<Mate>;
Mates ReadMates(CSolidWorksDoc& root, std::int32_t configId);
Mates ReadMateList(const NumberedStreams& streams);
Mates ReadMateList(const NumberedStreams& streams, const ObjectIndex& index);  // one attempt
