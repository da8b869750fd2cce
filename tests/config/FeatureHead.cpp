#include "config/features/FeatureHead.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "config/Header.h"
#include "kit/Stopwatch.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/HeaderWriter.h"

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
  const Stopwatch watch;
  EXPECT_TRUE(FindFeatures(CDataParser(data, 9000), read).empty());
  EXPECT_LT(watch.Seconds(), 10);
}

TEST(FeatureHead, EndsWithItsOwnStateWhateverItHolds) {
  for (const std::int32_t version : {4400, 9000, 13000}) {
    ArchiveWriter out(version);
    out.Object("moNodeName_c").String(u"Hole");
    out.U32(0, 0xC0000000, 7).Fill("nodeend").U32(1).Count(1);
    out.Object("moMateGroup_c").Feature(u"Mates", 8).Fill("featuretail");
    out.Fill("u32 obj arr obj arr").U8(1).Zeros(11).U8(1).String(u"error").Zeros(30);
    out.String(u"description").U8(0).U32(0xFFFF).U8(1).U32(-1, -1).Zeros(8);
    out.Object("moFeatComment_c").String(u"comment").Fill("u16 obj u16 skip8 [>9000 u32] [>10000 u32]");
    const std::int64_t end = std::ssize(out.Data());

    su_CArchive archive(out.Parser());
    CDataParser scan = out.Parser();
    scan.FindBytes(kTextMarker);
    for (const FeatureHead& head : {ReadFeature(archive), ReadFeatureHead(scan)}) {
      EXPECT_TRUE(head.name == u"Hole" && head.id == 7 && head.isSuppressed) << version;
    }
    EXPECT_EQ(archive.Position(), end);
    EXPECT_EQ(scan.Position(), end);
  }
}
