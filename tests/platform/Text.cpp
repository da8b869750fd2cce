/*
 * Checks the conversions between encodings, the comparison without case and the reading of
 * numbers, largely with inputs at the edge of what is valid.
 */
#include "platform/Text.h"

#include <gtest/gtest.h>

TEST(Text, ConvertsBetweenUtf8AndUtf16) {
  const std::string utf8 = "a\u00FC\u20AC\U0001F600\uFFFD";
  const std::u16string wide = u"a\u00FC\u20AC\U0001F600\uFFFD";
  EXPECT_EQ(Utf8ToWide(utf8), wide);
  EXPECT_EQ(WideToUtf8(wide), utf8);
  // The x parts the two halves of a pair, so each half stands alone and becomes one U+FFFD.
  EXPECT_EQ(WideToUtf8(std::u16string{0xD83D, u'x', 0xDE00}), "\uFFFDx\uFFFD");
}

TEST(Text, TakesWhatIsNotUtf8AsLatin1) {
  // A single byte that does not fit makes the whole text Latin-1, where FC is U+00FC.
  EXPECT_EQ(Utf8ToWide("gr\xFCn"), u"gr\u00FCn");
  EXPECT_EQ(Utf8ToWide("\xC3"), u"\u00C3");                      // cut short
  EXPECT_EQ(Utf8ToWide("\xC0\xAF"), u"\u00C0\u00AF");            // longer than needed
  EXPECT_EQ(Utf8ToWide("\xED\xA0\x80"), u"\u00ED\u00A0\u0080");  // half a pair
  EXPECT_EQ(Utf8ToWide("\xF4\x90\x80\x80").size(), 4u);          // too large
}

TEST(Text, ConvertsFromCodePages) {
  EXPECT_EQ(CodePageToWide("\x8E\xBF", 932), u"\u8CEA");
  EXPECT_EQ(CodePageToWide("\xB3", 1250), u"\u0142");
  EXPECT_EQ(CodePageToWide("\xC5\x82", 65001), u"\u0142");
  EXPECT_EQ(CodePageToWide("\xFC", 7), u"\u00FC");  // there is no such page
}

TEST(Text, ComparesWithoutCase) {
  EXPECT_EQ(CompareNoCaseLocale(u"\u00DCber\u0416", u"\u00FCBER\u0436"), 0);
  EXPECT_LT(CompareNoCaseLocale(u"ALPHA", u"beta"), 0);
  EXPECT_GT(CompareNoCaseLocale(u"part-1", u"PART"), 0);
}

TEST(Text, ReadsTheNumberThatATextBeginsWith) {
  EXPECT_EQ(ParseInt(u" +42_x"), 42);
  EXPECT_EQ(ParseInt(u"-7"), -7);
  EXPECT_EQ(ParseInt(u"x7"), 0);
  EXPECT_EQ(ParseInt(u""), 0);
  // Too large for an int, so the result stops at the largest value instead of wrapping around.
  EXPECT_EQ(ParseInt(u"99999999999"), 2147483647);
  EXPECT_EQ(ParseDouble(u"2.5e-3 mm"), 2.5e-3);
  // A comma is no decimal point here, so reading ends behind the 1.
  EXPECT_EQ(ParseDouble(u"1,5"), 1);
}
