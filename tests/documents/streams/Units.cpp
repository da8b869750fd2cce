#include "config/Units.h"

#include <gtest/gtest.h>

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
