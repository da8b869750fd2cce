#include <gtest/gtest.h>

#include "archive/formats/Inflate.h"
#include "document/container/PackedFile.h"
#include "kit/Damage.h"
#include "kit/Stopwatch.h"
#include "kit/real/Lists.h"
#include "kit/real/RealModels.h"
#include "library/DocSession.h"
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

namespace {

// Where the file has a byte from the middle of what is packed of that stream; nothing where it is not packed.
std::optional<std::size_t> PlaceInside(const Stream& stream, Bytes file,
                                       std::span<const PackedEntry> entries) {
  const auto entry = std::ranges::find(entries, stream.StoredPath(), &PackedEntry::path);
  if (entry != entries.end() && entry->packedSize > 0) return entry->position + entry->packedSize / 2;
  if (!entries.empty()) return {};
  constexpr std::int64_t kSample = 12;
  const Buffer stored = stream.ReadStored().value_or(Buffer());
  CDataParser packed(stored);
  if (!packed.FindBytes(kChunksMarker)) return {};
  packed.Skip(sizeof kChunksMarker + 8);
  // The sectors of a compound file lie anywhere.
  for (packed.Skip(packed.Left() / 2); packed.Left() >= kSample; packed.Skip(kSample)) {
    CDataParser in(file);
    if (in.FindBytes(packed.Rest().first(kSample))) return in.Position();
  }
  return {};
}

std::vector<DocumentList::Length> AskLists(Bytes file, std::u16string_view extension) {
  const TempFile copy = TempFile::Create({}, u"Copy", extension).value();
  EXPECT_TRUE(WriteWholeFile(copy.Path(), file));
  CDocSession session;
  IModelDoc* model = nullptr;
  std::vector<DocumentList::Length> answers;
  if (session.OpenDocument2(copy.Path(), &model) != READER_RES_OK) return answers;  // that says enough
  for (const DocumentList& list : kDocumentLists) answers.push_back(list.ask(*model));
  return answers;
}

}  // namespace

// "None" is told only where there is none: a list that has lost something to one damaged stream says so.
// Other documents: --gtest_random_seed=N.
TEST(RealDocuments, TellWhatIsDamaged) {
  constexpr std::int64_t kShares = 17;
  const RealHost host;
  std::atomic<int> lost = 0;
  ForEachDocument(kServedDocuments, [&](const RealDocument& document, CSolidWorksDoc& root) {
    if ((document.size + GTEST_FLAG_GET(random_seed)) % kShares != 0) return;
    Buffer file = ReadWholeFile(document.path).value();
    const std::vector<PackedEntry> entries = ReadPackedDirectory(*File::Open(document.path));
    const std::vector<DocumentList::Length> whole = AskLists(file, ExtensionOf(document.path));
    ASSERT_EQ(whole.size(), kDocumentLists.size());
    for (const Stream& stream : root.Streams()) {
      const std::optional<std::size_t> place = PlaceInside(stream, file, entries);
      if (!place) continue;
      file[*place] ^= 0x55;
      const std::vector<DocumentList::Length> left = AskLists(file, ExtensionOf(document.path));
      file[*place] ^= 0x55;
      for (std::size_t i = 0; i < left.size(); ++i) {
        if (left[i].count >= whole[i].count) continue;
        ++lost;
        EXPECT_NE(left[i].result, READER_RES_OK)
            << kDocumentLists[i].name << " without " << WideToUtf8(stream.StoredPath());
      }
    }
  });
  EXPECT_TRUE(lost > 0 || !AreAllDocumentsThere());
}
