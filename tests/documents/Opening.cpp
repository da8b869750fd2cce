#include <gtest/gtest.h>

#include <chrono>
#include <random>

#include "api/swreader.h"
#include "kit/AskEverything.h"
#include "kit/RealModels.h"
#include "kit/writers/DocumentWriter.h"

namespace {

// Bytes of any value, numbers at the ends of their ranges, stretches from elsewhere, an early end. Much lies
// at the start of a stream, which is all that some readers get through once it is damaged.
void Damage(Buffer& data, std::minstd_rand& random) {
  constexpr std::uint32_t kNumbers[] = {0, 1, 0x7FFF, 0xFFFF, 0x00FFFFFF, 0x7FFFFFFF, 0x80000000, 0xFFFFFFFF};
  if (data.size() < 8 || random() % 2) return;
  const std::size_t range = random() % 3 ? data.size() - 4 : std::min<std::size_t>(data.size() - 4, 2000);
  for (auto count = 1 + random() % (1u << random() % 8); count > 0; --count) {
    const std::size_t at = random() % range, from = random() % range;
    const auto way = random() % 8;
    if (way < 4) data[at] = static_cast<std::uint8_t>(random());
    if (way == 4)
      std::memmove(&data[at], &data[from],
                   std::min<std::size_t>(random() % 300, data.size() - std::max(at, from)));
    if (way > 4) std::memcpy(&data[at], &kNumbers[random() % std::size(kNumbers)], 4);
  }
  if (random() % 16 == 0) data.resize(random() % data.size());
}

}  // namespace

TEST(RealDocuments, OpenAndAnswerEveryQuestion) {
  const RealHost host;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    IModelDoc* model = nullptr;
    const bool isServed = document.version <= kNewestVersion;
    const READER_RES result = OpenDocument2(document.path.c_str(), &model);
    ASSERT_EQ(result, isServed ? READER_RES_OK : READER_RES_VERSION_TOO_NEW);
    if (!isServed) return;
    std::uint32_t type = 9;
    EXPECT_EQ(model->GetDocumentType(&type), READER_RES_OK);
    EXPECT_EQ(type, static_cast<std::uint32_t>(document.type));
    for (const int number : {0, 1, 200}) AskEverything(*model, number);
  });
}

// The readers get what no container would have let through. Other damage: --gtest_random_seed=N.
TEST(RealDocuments, AnswerWithDamagedStreams) {
  const RealHost host;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (root.Version() < 0) return;
    std::minstd_rand random(static_cast<std::uint32_t>(document.size + 7919 * GTEST_FLAG_GET(random_seed)));
    DocumentWriter writer(document.version, document.type,
                          document.isCompoundFile ? DocumentForm::Compound : DocumentForm::SingleFile);
    for (const Stream& stream : root.Streams()) {
      Buffer data(stream.Data().begin(), stream.Data().end());
      if (stream.Kind() != StreamKind::CMgrHdr || random() % 8 == 0)
        Damage(data, random);  // or few would open
      writer.Add(stream.Folder().empty() ? stream.Name() : stream.Folder() + u'/' + stream.Name(),
                 std::move(data));
    }
    const TestDocument damaged(writer);
    const auto start = std::chrono::steady_clock::now();
    IModelDoc* model = nullptr;
    OpenDocument2(damaged.Path().c_str(), &model);
    if (model) AskEverything(*model, 0);
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::minutes(1));
  });
}
