#include <gtest/gtest.h>

#include <algorithm>

#include "document/ForeignData.h"
#include "document/OleItems.h"
#include "kit/Damage.h"
#include "kit/Stopwatch.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "platform/CompoundFile.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

// Half of the time in the directory, which ends the file.
void DamageFile(Buffer& file, Random& random) {
  constexpr std::size_t kDirectorySize = 10000;
  const std::size_t sound = random() % 2 ? 0 : file.size() - std::min(kDirectorySize, file.size());
  Buffer rest(file.begin() + sound, file.end());
  Damage(rest, random);
  file = Joined({Bytes(file).first(sound), rest});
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

// Other embedded objects are text files, or workbooks without content.
TEST(RealContainers, GiveTheWorkbooksOfDesignTables) {
  Tally tables("design tables");
  const auto holdsWorkbook = [](const std::optional<CompoundFile>& file) {
    return file && std::ranges::any_of(file->Entries(), [](const CompoundFile::Entry& entry) {
             return entry.size > 0 && (entry.name == u"Workbook" || entry.name == u"Package");
           });
  };
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    const std::vector<OleItem> items = ReadOleItems(root.Streams().First(StreamKind::OleItems).Parser());
    const bool hasWorkbook = document.isCompoundFile
                                 ? holdsWorkbook(CompoundFile::Open(*File::Open(document.path)))
                                 : std::ranges::any_of(items, [&](const OleItem& it) {
                                     return holdsWorkbook(CompoundFile::Open(it.data));
                                   });
    const std::optional<Buffer> table = ReadDesignTable(root);
    EXPECT_EQ(table.has_value(), hasWorkbook);
    if (!table) return;
    tables.Count();
    // A workbook is a compound file or a zip archive.
    EXPECT_TRUE(CompoundFile::Open(Bytes(*table)) || AsChars(*table).starts_with("PK\3\4"));
  });
}

TEST(RealContainers, SurviveDamage) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    Random random(static_cast<std::uint32_t>(document.size));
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
