#include "config/scene/DraftingStandard.h"

#include <gtest/gtest.h>

#include "Features/Model.h"
#include "kit/Stopwatch.h"
#include "kit/writers/ArchiveWriter.h"

// Each place that looks like a style begins with a text that reaches over thousands of others.
TEST(DraftingStandard, IsLookedForInTimeWhateverTheTexts) {
  ArchiveWriter out(4700);
  while (out.Data().size() < 8 << 20) {
    out.Append(kBeforeOldStyle).U32(0).U8(0xFF, 0xFE, 0xFF, 0xFF).U16(0xFFFF).U32(50'000);
  }
  const Stopwatch watch;
  FindStyle(out.Parser(), true);
  EXPECT_LT(watch.Seconds(), 1);
}
