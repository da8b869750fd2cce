#pragma once

#include <cstdint>
#include <span>
#include <string_view>

// The families of wizard holes, as they are stored.
enum HoleCategory : std::int32_t {
  kCounterbore = 1,
  kCountersink = 2,
  kTapped = 3,
  kCounterboredSlot = 7,
  kCountersunkSlot = 8,
  kPlainSlot = 9,
};

constexpr bool IsSlot(std::int32_t category) {
  return category >= kCounterboredSlot && category <= kPlainSlot;
}

// The type that hosts know, 0 to 80; -1 for a code that has none.
std::int32_t MapHoleTypeCode(std::int32_t code, std::int32_t category, bool hasThread);

// Some types have a thread that is a feature of its own, with its own dimensions.
constexpr bool HasCosmeticThread(std::int32_t type) { return type >= 46 && type <= 55; }
constexpr std::int32_t kLastTypeWithThreadSizes = 51;

// Hosts ask for the dimensions of a hole by numbers from 1 to 29.
constexpr int kCounterboreDepth = 6, kTapDepth = 24, kThroughTapDepth = 26, kThreadDiameter = 27,
              kThreadDepth = 28;
enum class HoleMeasure { Diameter, Depth, Angle };
HoleMeasure MeasureOf(int number);

// The numbers of those in the profile of that type, in their order.
std::span<const std::uint8_t> HoleProfile(std::int32_t type);
// Also those of its thread.
bool HasHoleDimension(std::int32_t type, int number);

// The index of a standard; -1 for another name.
std::int32_t FindHoleStandard(std::u16string_view name);
