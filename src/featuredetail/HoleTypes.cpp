#include "featuredetail/HoleTypes.h"

#include <algorithm>
#include <array>

#include "platform/Lookup.h"
#include "platform/Text.h"

namespace {

struct HoleCode {
  std::int32_t first, last;   // a run of codes
  std::int32_t type;          // of the first; the others follow it
  std::int32_t category = 0;  // 0: whichever
};

// The first row that fits holds. Those of tapped holes need a thread as well.
constexpr HoleCode kCodes[] = {
    {220, 221, 46, kTapped},
    {230, 230, 48, kTapped},
    {232, 232, 49, kTapped},
    {233, 233, 51, kTapped},
    {221, 221, 28, kCountersink},
    {232, 232, 29, kCountersink},
    {200, 203, 57, kCounterboredSlot},
    {210, 217, 61, kCounterboredSlot},
    {220, 221, 69, kPlainSlot},
    {230, 233, 71, kPlainSlot},
    {223, 223, 75, kCountersunkSlot},
    {236, 237, 76, kCountersunkSlot},
    {224, 224, 78, kCountersunkSlot},
    {234, 235, 79, kCountersunkSlot},
    {0, 9, 0},
    {200, 203, 10},
    {210, 217, 14},
    {220, 221, 22},
    {230, 233, 24},
    {223, 223, 28},
    {236, 237, 29},
    {224, 224, 31},
    {234, 235, 32},
    {240, 241, 34},
    {250, 253, 36},
    {260, 261, 40},
    {270, 273, 42},
    {243, 244, 46},
    {254, 257, 48},
    {246, 249, 52},
};

// By their numbers. Near, Middle and Far are countersinks; Drill is the counterdrill, Point the drill's tip.
enum Meaning : std::uint8_t {
  None,
  Diameter,
  Depth,
  TopDiameter,
  BottomDiameter,
  BoreDiameter,
  BoreDepth,
  SinkDiameter,
  SinkAngle,
  DrillDiameter,
  DrillDepth,
  DrillAngle,
  PointAngle,
  BlindDiameter,
  BlindDepth,
  ThroughDiameter,
  ThroughDepth,
  NearDiameter,
  NearAngle,
  MiddleDiameter,
  MiddleAngle,
  FarDiameter,
  FarAngle,
  TapDiameter,
  TapDepth,
  ThroughTapDiameter,
  ThroughTapDepth,
  ThreadDiameter,
  ThreadDepth,
  ThreadAngle
};
static_assert(BoreDepth == kCounterboreDepth && TapDepth == kTapDepth &&
              ThroughTapDepth == kThroughTapDepth && ThreadDiameter == kThreadDiameter &&
              ThreadDepth == kThreadDepth);

// The dimensions of each type's profile, in their order.
constexpr std::array<std::uint8_t, 10> kProfiles[] = {
    {Diameter, Depth},                                                                              // 0
    {BottomDiameter, Depth, TopDiameter},                                                           // 1
    {Diameter, Depth, BoreDiameter, BoreDepth},                                                     // 2
    {Diameter, Depth, SinkAngle, SinkDiameter},                                                     // 3
    {Diameter, Depth, DrillDiameter, DrillDepth, DrillAngle},                                       // 4
    {Diameter, Depth, PointAngle},                                                                  // 5
    {BottomDiameter, Depth, TopDiameter, PointAngle},                                               // 6
    {Diameter, Depth, BoreDiameter, BoreDepth, PointAngle},                                         // 7
    {Diameter, Depth, SinkDiameter, SinkAngle, PointAngle},                                         // 8
    {Diameter, Depth, DrillDiameter, DrillDepth, PointAngle, DrillAngle},                           // 9
    {BlindDiameter, BlindDepth, BoreDiameter, BoreDepth, PointAngle},                               // 10
    {BlindDiameter, BlindDepth, BoreDiameter, BoreDepth, MiddleDiameter, MiddleAngle, PointAngle},  // 11
    {BlindDiameter, BlindDepth, BoreDiameter, BoreDepth, NearDiameter, NearAngle, PointAngle},      // 12
    {BlindDiameter, BlindDepth, BoreDiameter, BoreDepth, NearDiameter, NearAngle, MiddleDiameter, MiddleAngle,
     PointAngle},                                                                           // 13
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth},                               // 14
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, FarDiameter, FarAngle},        // 15
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, MiddleDiameter, MiddleAngle},  // 16
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, MiddleDiameter, MiddleAngle, FarDiameter,
     FarAngle},                                                                         // 17
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, NearDiameter, NearAngle},  // 18
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, NearDiameter, NearAngle, FarDiameter,
     FarAngle},  // 19
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, NearDiameter, NearAngle, MiddleDiameter,
     MiddleAngle},  // 20
    {ThroughDiameter, ThroughDepth, BoreDiameter, BoreDepth, NearDiameter, NearAngle, MiddleDiameter,
     MiddleAngle, FarDiameter, FarAngle},                                                         // 21
    {BlindDiameter, BlindDepth, PointAngle},                                                      // 22
    {BlindDiameter, BlindDepth, NearDiameter, NearAngle, PointAngle},                             // 23
    {ThroughDiameter, ThroughDepth},                                                              // 24
    {ThroughDiameter, ThroughDepth, FarDiameter, FarAngle},                                       // 25
    {ThroughDiameter, ThroughDepth, NearDiameter, NearAngle},                                     // 26
    {ThroughDiameter, ThroughDepth, NearDiameter, NearAngle, FarDiameter, FarAngle},              // 27
    {BlindDiameter, BlindDepth, SinkDiameter, SinkAngle, PointAngle},                             // 28
    {ThroughDiameter, ThroughDepth, SinkDiameter, SinkAngle},                                     // 29
    {ThroughDiameter, ThroughDepth, SinkDiameter, SinkAngle, FarDiameter, FarAngle},              // 30
    {BlindDiameter, BlindDepth, SinkDiameter, SinkAngle, PointAngle},                             // 31
    {ThroughDiameter, ThroughDepth, SinkDiameter, SinkAngle},                                     // 32
    {ThroughDiameter, ThroughDepth, SinkDiameter, SinkAngle, FarDiameter, FarAngle},              // 33
    {TapDiameter, TapDepth, ThreadDiameter, ThreadDepth, PointAngle},                             // 34
    {TapDiameter, TapDepth, ThreadDiameter, ThreadDepth, NearDiameter, NearAngle, PointAngle},    // 35
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadDepth},                           // 36
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadDepth, FarDiameter, FarAngle},    // 37
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadDepth, NearDiameter, NearAngle},  // 38
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadDepth, NearDiameter, NearAngle, FarDiameter,
     FarAngle},                                                                     // 39
    {TapDiameter, TapDepth, ThreadDiameter, ThreadAngle, ThreadDepth, PointAngle},  // 40
    {TapDiameter, TapDepth, ThreadDiameter, ThreadAngle, ThreadDepth, SinkDiameter, SinkAngle,
     PointAngle},                                                                     // 41
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadAngle, ThreadDepth},  // 42
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadAngle, ThreadDepth, FarDiameter,
     FarAngle},  // 43
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadAngle, ThreadDepth, NearDiameter,
     NearAngle},  // 44
    {ThroughTapDiameter, ThroughTapDepth, ThreadDiameter, ThreadAngle, ThreadDepth, NearDiameter, NearAngle,
     FarDiameter, FarAngle},                                                                // 45
    {TapDiameter, TapDepth, PointAngle},                                                    // 46
    {TapDiameter, TapDepth, NearDiameter, NearAngle, PointAngle},                           // 47
    {ThroughTapDiameter, ThroughTapDepth},                                                  // 48
    {ThroughTapDiameter, ThroughTapDepth, NearDiameter, NearAngle},                         // 49
    {ThroughTapDiameter, ThroughTapDepth, FarDiameter, FarAngle},                           // 50
    {ThroughTapDiameter, ThroughTapDepth, NearDiameter, NearAngle, FarDiameter, FarAngle},  // 51
    {ThroughTapDiameter, ThroughTapDepth},                                                  // 52
    {ThroughTapDiameter, ThroughTapDepth, NearDiameter, NearAngle},                         // 53
    {ThroughTapDiameter, ThroughTapDepth, FarDiameter, FarAngle},                           // 54
    {ThroughTapDiameter, ThroughTapDepth, NearDiameter, NearAngle, FarDiameter, FarAngle},  // 55
    {},                                                                                     // 56
};

// The types of slots follow, in the order of those of the holes that have their profiles.
constexpr std::int32_t kFirstSlot = 57, kLastSlot = 80, kHoleOfFirstSlot = 10;

constexpr std::u16string_view kStandards[] = {u"Ansi Inch",
                                              u"Ansi Metric",
                                              u"BSI",
                                              u"DME",
                                              u"DIN",
                                              u"HASCO Metric",
                                              u"Helicoil\u00AE Inch",
                                              u"Helicoil\u00AE Metric",
                                              u"ISO",
                                              u"JIS",
                                              u"PCS",
                                              u"Progressive",
                                              u"Superior",
                                              u"GB",
                                              u"KS",
                                              u"IS",
                                              u"AS"};

}  // namespace

std::int32_t MapHoleTypeCode(std::int32_t code, std::int32_t category, bool hasThread) {
  for (const HoleCode& row : kCodes) {
    const bool isOfCategory = row.category == category && (category != kTapped || hasThread);
    if (code >= row.first && code <= row.last && (row.category == 0 || isOfCategory))
      return row.type + code - row.first;
  }
  return -1;
}

HoleMeasure MeasureOf(int number) {
  constexpr Meaning kDepths[] = {Depth,        BoreDepth, DrillDepth,      BlindDepth,
                                 ThroughDepth, TapDepth,  ThroughTapDepth, ThreadDepth};
  constexpr Meaning kAngles[] = {SinkAngle,   DrillAngle, PointAngle, NearAngle,
                                 MiddleAngle, FarAngle,   ThreadAngle};
  if (IsAmong(number, kDepths)) return HoleMeasure::Depth;
  return IsAmong(number, kAngles) ? HoleMeasure::Angle : HoleMeasure::Diameter;
}

std::span<const std::uint8_t> HoleProfile(std::int32_t type) {
  if (type < 0 || type > kLastSlot) return {};
  const auto& profile = kProfiles[type < kFirstSlot ? type : type - kFirstSlot + kHoleOfFirstSlot];
  return {profile.begin(), std::ranges::find(profile, None)};
}

bool HasHoleDimension(std::int32_t type, int number) {
  return IsAmong(number, HoleProfile(type)) ||
         (HasCosmeticThread(type) && (number == kThreadDiameter || number == kThreadDepth));
}

std::int32_t FindHoleStandard(std::u16string_view name) {
  std::u16string plain(name);
  std::erase(plain, u'\u00C2');  // it stands before the sign where UTF-8 was taken for Latin-1
  const auto found = std::ranges::find_if(kStandards, [&](auto it) { return EqualNoCaseAscii(it, plain); });
  return found == std::end(kStandards) ? -1 : static_cast<std::int32_t>(found - kStandards);
}
