#include <gtest/gtest.h>

#include "kit/real/RealDocuments.h"
#include "streams/Biography.h"
#include "streams/VersionHistory.h"

TEST(RealHistories, EndWithTheVersionOfTheDocument) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    const VersionHistory history = ReadVersionHistory(root.Streams().First(StreamKind::History).Parser());
    ASSERT_FALSE(history.empty());
    EXPECT_TRUE(history.rbegin()->first == document.version || IsFromConverter(root));
    for (const auto& [version, builds] : history) {
      for (const std::uint32_t build : builds) {
        EXPECT_TRUE(build / 1000 > 1994 && build / 1000 < 2030 && build % 1000 <= 366) << build;
      }
    }
  });
}

TEST(RealHistories, TellOfEverySaveInOrder) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    CDataParser in = root.Streams().First(StreamKind::Biography).Parser();
    const std::vector<Save>& saves = root.Get<CBiography>().Saves();
    ASSERT_TRUE(in.FindClassHeader("moBiography_c"));
    ASSERT_EQ(saves.size(), in.Read<std::uint32_t>());
    for (std::size_t i = 1; i < saves.size(); ++i) EXPECT_LE(saves[i - 1].version, saves[i].version);
    EXPECT_TRUE(std::cmp_equal(saves.back().version, document.version) || IsFromConverter(root));
  });
}
