#include "archive/DataParser.h"

#include <gtest/gtest.h>

#include <random>

#include "kit/writers/ArchiveWriter.h"

TEST(DataParser, ReadsTextsOfEveryLengthForm) {
  const std::u16string longText(300, u'x');
  const std::u16string hugeText(70000, u'y');
  ArchiveWriter out;
  out.String(u"ab").String(u"").String(longText).String(hugeText).U8(1).U16('c').U8(0xFF).U16(1).U16('d').U8(
      7);
  CDataParser in = out.Parser();
  for (const std::u16string& text : {std::u16string(u"ab"), {}, longText, hugeText, {u'c'}, {u'd'}}) {
    EXPECT_TRUE(in.ReadCString() == text) << text.size();
  }
  EXPECT_EQ(in.Read<std::uint8_t>(), 7);
  EXPECT_TRUE(in);
}

// Readers that scan try every marker, and would go through such a run from each.
TEST(DataParser, TakesNoRunOfMarkersForAText) {
  ArchiveWriter out;
  for (int i = 0; i < 100; ++i) out.Append(kTextMarker);
  CDataParser in = out.String(u"a").Parser();
  EXPECT_TRUE(in.ReadCString().empty());
  EXPECT_TRUE(in.Spent());
  EXPECT_LT(in.Position(), 10);
}

TEST(DataParser, StaysSpentAfterTheFirstReadThatDoesNotFit) {
  const std::uint8_t data[] = {1, 2, 3, 4, 5, 6};
  CDataParser in(data);
  in.Skip(4);
  std::uint32_t preset = 17;
  EXPECT_FALSE(in.Read(&preset));
  EXPECT_EQ(preset, 17u);
  EXPECT_EQ(in.Read<std::uint8_t>(), 0);  // although it would fit
  int times = 0;
  in.Times(1000, [&] { ++times; });
  EXPECT_EQ(times, 0);
  EXPECT_EQ(in.Position(), 4);
  EXPECT_FALSE(in);
}

TEST(DataParser, TakesNoSizeOnTrust) {
  const std::pair<const char*, void (*)(CDataParser&)> cases[] = {
      {"a text's length", [](CDataParser& in) { EXPECT_EQ(in.ReadCString(), u""); }},
      {"a block's count", [](CDataParser& in) { EXPECT_TRUE(in.ReadCountedBlock().empty()); }},
      {"a skip", [](CDataParser& in) { in.Skip(in.Read<std::uint32_t>()); }},
      {"a negative skip", [](CDataParser& in) { in.Skip(in.Read<std::int32_t>()); }},
      {"a position", [](CDataParser& in) { in.Seek(in.Read<std::int32_t>()); }},
  };
  const Buffer data(20, 0xFF);
  for (const auto& [what, read] : cases) {
    CDataParser in(data);
    read(in);
    EXPECT_TRUE(in.Spent()) << what;
  }
}

TEST(DataParser, ReadsCountedBlocks) {
  ArchiveWriter out;
  out.U32(0).U32(3, 8, 8, 2).Append(AsBytes("abcdef")).U8(7);
  CDataParser in = out.Parser();
  EXPECT_TRUE(in.ReadCountedBlock().empty());
  EXPECT_EQ(AsChars(in.ReadCountedBlock()), "abcdef");
  EXPECT_EQ(in.Read<std::uint8_t>(), 7);
}

TEST(DataParser, FindsWhatAPlainSearchFinds) {
  std::mt19937 random(1);
  for (int round = 0; round < 2000; ++round) {
    std::string text(random() % 200, '\0');  // few different bytes, so that much matches in part
    for (char& c : text)
      c = "\0\xFF"
          "ab"[random() % 4];
    const std::size_t from = text.empty() ? 0 : random() % text.size();
    const std::string pattern = text.substr(random() % (text.size() + 1), 1 + random() % 5);
    if (pattern.empty()) continue;
    CDataParser forward(AsBytes(text));
    forward.Seek(from);
    CDataParser backward = forward;
    const std::size_t next = text.find(pattern, from);
    const std::size_t last = text.rfind(pattern, from);
    ASSERT_EQ(forward.FindBytes(AsBytes(pattern)), next != text.npos);
    ASSERT_EQ(forward.Position(), next != text.npos ? next : from);
    ASSERT_EQ(backward.FindBytesBackward(AsBytes(pattern)), last != text.npos);
    ASSERT_EQ(backward.Position(), last != text.npos ? last : from);
  }
}

TEST(DataParser, FindsTheFirstObjectOfAClass) {
  ArchiveWriter out;
  out.U32(0)
      .Object("moHeader_c2")
      .Object("moHeader")
      .U16(0xFFFF, 1)
      .Object("moHeader_c")
      .U8(42)
      .Object("moHeader_c");
  CDataParser in = out.Parser();
  ASSERT_TRUE(in.FindClassHeader("moHeader_c"));
  EXPECT_EQ(in.Read<std::uint8_t>(), 42);
  EXPECT_FALSE(in.FindClassHeader("moHeader_c"));
  EXPECT_EQ(in.Left(), 2);  // a search that finds nothing doesn't move
}

TEST(DataParser, FindsTexts) {
  const std::u16string longText(300, u'x');
  ArchiveWriter out;
  out.String(u"name").String(longText).String(u"names").String(u"name").U8(5);
  CDataParser in = out.Parser();
  const std::int64_t last = in.Size() - 9;  // the first character of the last text
  ASSERT_TRUE(in.FindCString(u"name"));
  EXPECT_EQ(in.Position(), 4);
  ASSERT_TRUE(in.FindCString(u"name"));
  EXPECT_EQ(in.Position(), last);
  EXPECT_FALSE(in.FindCString(u"name"));
  EXPECT_TRUE(out.Parser().FindCString(longText));
}
