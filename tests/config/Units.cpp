#include "config/Units.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

namespace {

constexpr Layout kCommon = "u32 f64 u32*2 [>1950 f64] u32*3 [>4100 u32] [>7000 skip14]";
constexpr std::uint32_t kNotSet = Units::kNotSet;

Units WriteAndRead(int version, int index) {
  ArchiveWriter out(version, 500);
  const auto begin = [&](const char* record, int decimals) {
    out.Object(record).U32(decimals).Fill(kCommon);
  };
  out.Object("moUnitsTable_c").Count(version > 2200 ? 7 : 3);
  begin("moAngleUserUnits_c", 1);
  out.U16(index);
  begin("moNumberUserUnits_c", 9);
  if (version > 2200) {
    begin("moPercentUserUnits_c", 9);
    out.U32(0);
    begin("moUnitSysUnits_c", 9);
    out.U16(4);
    begin("moForceUnits_c", 9);
    out.U16(index);
    begin("moLengthUserUnits_c", 2);
    out.U16(3);
    begin("moLengthUserUnits_c", 4);
    out.U16(5).Null();
  }
  begin("moDensityUnits_c", 9);
  if (version > 2200) out.U16(index, index);
  return ReadUnits(out.Parser());
}

}  // namespace

TEST(Units, AreNumberedAcrossAllKinds) {
  constexpr struct {
    int version, index;
    std::uint32_t angle, mass, volume, force;
  } kCases[] = {
      {1950, 1, 12, kNotSet, kNotSet, kNotSet},
      {2200, 3, 14, kNotSet, kNotSet, kNotSet},
      {6000, 3, 14, 18, 22, 43},
      {7000, 3, 14, 18, 19, 43},
      {6000, 6, 11, kNotSet, 24, kNotSet},
      {6000, 20, 11, kNotSet, 19, kNotSet},
      {9000, 20, 11, kNotSet, 39, kNotSet},
      {9000, 21, 11, kNotSet, kNotSet, kNotSet},
  };
  for (const auto& it : kCases) {
    const Units units = WriteAndRead(it.version, it.index);
    EXPECT_EQ(units.angle.code, it.angle) << it.version;
    EXPECT_EQ(units.angle.decimals, 1) << it.version;
    EXPECT_EQ(units.mass, it.mass) << it.version;
    EXPECT_EQ(units.volume, it.volume) << it.version;
    EXPECT_EQ(units.force, it.force) << it.version;
    if (it.version <= 2200) continue;
    EXPECT_EQ(units.system, 4) << it.version;
    EXPECT_EQ(units.length.code, 3) << it.version;
    EXPECT_EQ(units.length.decimals, 2) << it.version;
    EXPECT_EQ(units.dualLength.code, 5) << it.version;
    EXPECT_EQ(units.dualLength.decimals, 4) << it.version;
  }
}
