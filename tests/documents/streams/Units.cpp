#include "config/Units.h"

#include <gmock/gmock.h>

#include <array>

#include "kit/real/RealDocuments.h"

TEST(RealUnits, AreAllThere) {
  ForEachDocument(kServedDocuments, [](const RealDocument&, CSolidWorksDoc& root) {
    const Units& units = root.Get<CUnit>().Get();
    EXPECT_LE(units.length.code, 10);
    EXPECT_LE(units.length.decimals, 8);
    EXPECT_LE(units.angle.code, 14);
    EXPECT_LE(units.angle.decimals, 8);
    if (root.Version() <= 2200) return;  // they know no others
    EXPECT_LE(units.mass, 18);
    EXPECT_LE(units.volume, 39);
    EXPECT_LE(units.force, 45);
    EXPECT_LE(units.system, 5);
  });
}

TEST(RealUnits, AreThoseOfTheSecondTableOfAssemblies) {
  const auto numbers = [](const Units& it) {
    return std::array{it.system,
                      it.length.code,
                      it.length.decimals,
                      it.dualLength.code,
                      it.angle.code,
                      it.angle.decimals,
                      it.mass,
                      it.volume,
                      it.force};
  };
  ForEachDocument(kRealAssemblies.Since(9000), [&](const RealDocument&, CSolidWorksDoc& root) {
    const Stream& table = root.Streams().Find(u"Contents/User Units Table");
    ASSERT_TRUE(table);
    EXPECT_EQ(numbers(ReadUnits(table.Parser())), numbers(root.Get<CUnit>().Get()));
  });
}
