#include "config/FeatureHead.h"

#include <gtest/gtest.h>

#include <chrono>

#include "kit/DocumentWriter.h"
#include "kit/HeaderWriter.h"
#include "streams/Header.h"

// The name holds its own beginning over and over.
TEST(FeatureHead, IsFoundInTimeWhateverTheName) {
  constexpr int kLength = 60001;
  const std::uint8_t period[] = {0xFF, 0xFE, 0xFF, 0xFF, kLength & 0xFF, kLength >> 8, 1, 0, 0, 0};
  Buffer data(20'000'000);
  for (std::size_t i = 0; i < data.size(); ++i) data[i] = period[i % sizeof period];
  std::u16string name(kLength, u'\0');
  std::memcpy(name.data(), data.data() + 6, 2 * kLength);
  name.back() = u'!';
  HeaderWriter header(9000);
  header.Object("suObList").Count(1);
  header.Named(1, name, {{0, 1}});
  header.U32(0, 0);
  TestDocument document(DocumentWriter(9000).Add(u"Contents/Config-0", header.Data()));
  const CHeader& read = document->Get<CHeader>(0);
  ASSERT_TRUE(read.Find(1));
  const auto start = std::chrono::steady_clock::now();
  EXPECT_TRUE(FindFeatures(CDataParser(data, 9000), read).empty());
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10));
}
