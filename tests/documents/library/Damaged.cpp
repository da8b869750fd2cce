#include <gtest/gtest.h>

#include "kit/Damage.h"
#include "kit/Stopwatch.h"
#include "platform/Path.h"
#include "platform/Text.h"

// Each document has a host to itself, so they are shared out among processes, not threads.
constexpr std::size_t kShares = 8;
class DamagedDocuments : public testing::TestWithParam<std::size_t> {};
INSTANTIATE_TEST_SUITE_P(RealDocuments, DamagedDocuments, testing::Range<std::size_t>(0, kShares));

// Other damage: --gtest_random_seed=N.
TEST_P(DamagedDocuments, Answer) {
  if (RealDocuments().empty()) GTEST_SKIP() << "There are no documents.";
  for (std::size_t i = GetParam(); i < RealDocuments().size(); i += kShares) {
    const RealDocument& document = RealDocuments()[i];
    SCOPED_TRACE(WideToUtf8(document.path));
    StreamDirectory streams;
    ASSERT_EQ(streams.Open(document.path, true), READER_RES_OK);
    Random random(static_cast<std::uint32_t>(document.size + 7919 * GTEST_FLAG_GET(random_seed)));
    const TestDocument damaged(DamagedCopy(streams, random));
    const Stopwatch watch;
    AskFile(damaged.Path(), FolderOf(document.path), random());
    EXPECT_LT(watch.Seconds(), 60);
  }
}
