#include "archive/Layout.h"

#include <gtest/gtest.h>

#include "archive/ClassNames.h"

TEST(Layout, PassesTheFieldsOfAVersion) {
  constexpr Layout layout = "u32*3 [>4400 u32 u16 u32 [>10000 u32]]";
  EXPECT_EQ(layout.Size(4400), 12);
  EXPECT_EQ(layout.Size(4700), 22);
  EXPECT_EQ(layout.Size(10001), 26);
  const std::uint8_t data[30] = {};
  CDataParser in(data, 5000);
  in.Pass(layout);
  EXPECT_EQ(in.Position(), 22);
}
