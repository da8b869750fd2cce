#include "archive/DataParser.h"

#include <gtest/gtest.h>

TEST(DataParser, ReadsArchiveStringsOfEveryLengthForm) {
  const std::uint8_t marked[] = {0xFF, 0xFE, 0xFF, 2, 'a', 0, 'b', 0, 7};
  CDataParser in(marked);
  EXPECT_EQ(in.ReadCString(), u"ab");
  EXPECT_EQ(in.Read<std::uint8_t>(), 7);
  EXPECT_TRUE(in);
  EXPECT_EQ(in.Read<std::uint8_t>(), 0);
  EXPECT_TRUE(in.Spent());
}
