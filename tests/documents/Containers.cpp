#include <gtest/gtest.h>

#include <chrono>

#include "kit/RealDocuments.h"
#include "platform/Text.h"

TEST(RealContainers, HaveTheFormAndVersionsOfTheList) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    EXPECT_EQ(root.Info().isCompoundFile, document.isCompoundFile);
    EXPECT_EQ(root.Info().type, document.type);
    EXPECT_EQ(root.Info().versionNumber, document.version);
    EXPECT_EQ(root.Info().displayListVersionNumber, document.displayListVersion);
    EXPECT_EQ(root.Version(), document.version > kNewestVersion ? -1 : document.version);
  });
}

TEST(RealContainers, GiveEveryStream) {
  ForEachDocument([](const RealDocument&, CSolidWorksDoc& root) {
    for (const Stream& stream : root.Streams()) {
      const std::optional<Buffer> stored = stream.ReadStored();
      ASSERT_TRUE(stored) << WideToUtf8(stream.StoredPath());
      // Compound files hold compressed streams of nothing: a marker and two sizes of 0.
      EXPECT_EQ(stream.Data().empty(), stored->empty() || stored->size() == 24)
          << WideToUtf8(stream.StoredPath());
    }
  });
}

// Opening reads what is needed to answer the first questions and inflates nothing: it takes less than a
// tenth of the time that reading everything takes, here with room for a busy machine.
TEST(RealContainers, OpenInAFractionOfTheTimeThatReadingThemTakes) {
  using Clock = std::chrono::steady_clock;
  Clock::duration opening{};
  Clock::duration reading{};
  for (const RealDocument& document : RealDocuments()) {
    const Clock::time_point start = Clock::now();
    StreamDirectory streams;
    streams.Open(document.path, true);
    const Clock::time_point opened = Clock::now();
    for (const Stream& stream : streams) stream.Data();
    opening += opened - start;
    reading += Clock::now() - start;
  }
  EXPECT_LE(opening * 3, reading);
  RecordProperty("percent", static_cast<int>(100 * opening / std::max(reading, Clock::duration(1))));
}
