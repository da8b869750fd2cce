#include <gtest/gtest.h>

#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "streams/Biography.h"
#include "streams/VersionHistory.h"

// One that was saved for an older program has newer versions behind its own.
TEST(RealHistories, EndWithTheVersionOfTheDocument) {
  Tally newest("documents of the newest version in their history", 0.95);
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    const VersionHistory history = ReadVersionHistory(root.Streams().First(StreamKind::History).Parser());
    ASSERT_FALSE(history.empty());
    if (!IsFromConverter(root)) {
      EXPECT_TRUE(history.contains(document.version));
      newest.Count(history.rbegin()->first == document.version);
    }
    for (const auto& [version, builds] : history) {
      for (const std::uint32_t build : builds) {
        EXPECT_TRUE(build / 1000 > 1994 && build / 1000 < 2030 && build % 1000 <= 366) << build;
      }
    }
  });
}

TEST(RealHistories, TellOfEverySaveInOrder) {
  Tally newest("documents of the version of their last save", 0.95);
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    CDataParser in = root.Streams().First(StreamKind::Biography).Parser();
    const std::vector<Save>& saves = root.Get<CBiography>().Saves();
    ASSERT_TRUE(in.FindClassHeader("moBiography_c"));
    ASSERT_EQ(saves.size(), in.Read<std::uint32_t>());
    for (std::size_t i = 1; i < saves.size(); ++i) EXPECT_LE(saves[i - 1].version, saves[i].version);
    if (IsFromConverter(root)) return;
    EXPECT_TRUE(std::cmp_greater_equal(saves.back().version, document.version));
    newest.Count(std::cmp_equal(saves.back().version, document.version));
  });
}
