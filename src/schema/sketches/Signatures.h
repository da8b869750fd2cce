#pragma once

#include <cstdint>

// The records of features have no lengths, and most of their classes no layout. These are the bytes by which
// sketches are found among them. Those of a feature's head stand with its reader, in
// config/features/FeatureHead.

// The float -1: the width of an entity's line, and the last field of its head.
inline constexpr std::uint8_t kEntityHeadEnd[] = {0x00, 0x00, 0x80, 0xBF};
// Where it stands in the block `entityhead`; a first one stands 18 bytes before it.
inline constexpr std::int64_t kEntityHeadEndAt = 39, kEntityHeadMiddleAt = 21;
// A record begins with the count of its points and the form of the first; then follows that block.
inline constexpr std::int64_t kFirstPointAt = 6;

// What an entity refers to ends with a text. Behind that stand its kind and form, and then this: 7 zeros and
// the double 1.
inline constexpr std::uint8_t kBehindEntityKind[] = {0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0xF0, 0x3F};

// The two words that end a sketch text are below this; those behind the texts of its curves are not.
inline constexpr std::uint32_t kTextEndLimit = 16;

// The end of a sketch's transform: the scale, which is the double 1, and a zero.
inline constexpr std::uint8_t kTransformEnd[] = {0, 0, 0, 0, 0, 0, 0xF0, 0x3F, 0};
// Behind it stands a code for how the sketch is shown, and where no reference follows, a small negative word.
inline constexpr int kFirstKindCode = 2, kLastKindCode = 4, kLowestWordBehindCode = -16;

// Behind a sketch's record stands the number of chains that it has ever had; it is below this.
inline constexpr std::uint32_t kChainLimit = 0x7FFF;
// Without chains, a word below this follows their count.
inline constexpr std::int32_t kWordBehindChainsLimit = 16;
