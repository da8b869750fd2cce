#include "config/features/FeatureParameter.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

TEST(FeatureParameter, IsReadInMidStream) {
  ArchiveWriter out(12000);
  out.Object("moDimTolerance_c").U32(7, 2).F64(0.5, -0.25).Zeros(25).String(u"H7").String(u"g6");
  out.Fill("skip36 str*3 u32").Null().U8(99);
  CDataParser in = out.Parser();
  const ToleranceBlock tolerance = ReadFeatureParameter(in);
  EXPECT_EQ(tolerance.word, 2);
  EXPECT_EQ(tolerance.min, -0.25);
  EXPECT_EQ(tolerance.second.text, u"g6");
  EXPECT_FALSE(ReadFeatureParameter(in).first.text);
  EXPECT_EQ(in.Read<std::uint8_t>(), 99);
}
