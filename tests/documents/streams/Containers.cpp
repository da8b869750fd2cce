#include <gtest/gtest.h>

#include <algorithm>
#include <random>

#include "document/ForeignData.h"
#include "kit/Stopwatch.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "platform/CompoundFile.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

// Cuts the file, or changes a few bytes: anywhere, at the start or in the directory at the end.
void DamageFile(Buffer& file, std::minstd_rand& random) {
  constexpr std::size_t kDirectorySize = 10000;
  const std::size_t part = std::min(kDirectorySize, file.size());
  const std::pair<std::size_t, std::size_t> places[] = {
      {0, file.size()}, {0, part}, {file.size() - part, part}};
  const std::size_t way = random() % 4;
  if (way == 3) return file.resize(random() % file.size());
  for (auto count = 1 + random() % 16; count > 0; --count) {
    file[places[way].first + random() % places[way].second] = static_cast<std::uint8_t>(random());
  }
}

}  // namespace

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
      if (!stream.Data().empty()) continue;
      const std::optional<Buffer> stored = stream.ReadStored();
      // Compound files hold compressed streams of nothing: a marker and two sizes of 0.
      EXPECT_TRUE(stored && (stored->empty() || stored->size() == 24)) << WideToUtf8(stream.StoredPath());
    }
  });
}

TEST(RealContainers, GiveTheWorkbooksOfDesignTables) {
  Tally tables("design tables");
  ForEachDocument([&](const RealDocument&, CSolidWorksDoc& root) {
    constexpr std::size_t kNoItems = 4;  // a count of 0
    const std::optional<Buffer> table = ReadDesignTable(root);
    EXPECT_EQ(table.has_value(), root.Streams().First(StreamKind::OleItems).Data().size() > kNoItems);
    if (!table) return;
    tables.Count();
    // A workbook is a compound file or a zip archive.
    EXPECT_TRUE(CompoundFile::Open(Bytes(*table)) || AsChars(*table).starts_with("PK\3\4"));
  });
}

TEST(RealContainers, SurviveDamage) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    std::minstd_rand random(static_cast<std::uint32_t>(document.size));
    Buffer damaged = ReadWholeFile(document.path).value();
    DamageFile(damaged, random);
    const TempFile file = TempFile::Create({}, u"Damaged", ExtensionOf(document.path)).value();
    ASSERT_TRUE(WriteWholeFile(file.Path(), damaged));
    const Stopwatch watch;
    StreamDirectory streams;
    streams.Open(file.Path(), true);
    for (const Stream& stream : streams) stream.Data();
    EXPECT_LT(watch.Seconds(), 5);
  });
}
