#include "archive/Layout.h"

#include <gtest/gtest.h>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

namespace {

template <std::size_t N>
struct Text {
  constexpr Text(const char (&text)[N]) { std::copy(text, text + N, chars); }
  char chars[N];
};
template <Text text>
concept Compiles = requires {
  typename std::integral_constant<int, (Layout(text.chars), 0)>;
};

static_assert(
    Compiles<"feature u8 [<=4400 a:u16 ?a(str*2)] {u32: obj<moFR_c> {14: f64}} !obj(skip72) back4">);
static_assert(!Compiles<"u33"> && !Compiles<"f32"> && !Compiles<"string"> && !Compiles<"skip"> &&
              !Compiles<"3"> && !Compiles<"u8 / u8"> && !Compiles<"[>1 u8 // ]">);
static_assert(!Compiles<"[>4400 u32"> && !Compiles<"u32]"> && !Compiles<"{u32: str)"> &&
              !Compiles<"[4400 u8]">);
static_assert(!Compiles<"{str: u32}"> && !Compiles<"?f64(u32)"> && !Compiles<"?skip3(u32)"> &&
              !Compiles<"{u32 u32}"> && !Compiles<"?u8 u32">);
static_assert(!Compiles<"?a(u32)"> && !Compiles<"[>4400 a:u8] ?a(u32)"> && !Compiles<"obj<moFR_c u32">);

// What a layout takes of the data.
struct Case {
  const char* text;
  Layout layout;
  std::int32_t version;
  ArchiveWriter data;
};
#define LAYOUT(text) text, text

}  // namespace

TEST(Layout, PassesWhatItDescribes) {
  const Case cases[] = {
      {LAYOUT("u8 u16*2 u32 f64 skip3 str*2"), 0, ArchiveWriter().Zeros(20).String(u"ab").String(u"")},
      {LAYOUT("u32 [>4400 u32 u16 [>10000 u32]]"), 4400, ArchiveWriter().Zeros(4)},
      {LAYOUT("u32 [>4400 u32 u16 [>10000 u32]]"), 4401, ArchiveWriter().Zeros(10)},
      {LAYOUT("u32 [>4400 u32 u16 [>10000 u32]]"), 10001, ArchiveWriter().Zeros(14)},
      {LAYOUT("[<3800 u8] [<=3800 u8] [=3800 u8] [>=3800 u8]"), 3800, ArchiveWriter().Zeros(3)},
      {LAYOUT("{u32: u16 {u16: u32}} u8"), 0, ArchiveWriter().U32(2).U16(7, 1).U32(7).U16(7, 0).U8(7)},
      {LAYOUT("{u16: u32} {u32: str} u8"), 0, ArchiveWriter().U16(0x8000).U32(0x80000000).U8(7)},
      {LAYOUT("{3: ?u16(str)} u8"), 0, ArchiveWriter().U16(0, 9).String(u"a").U16(0).U8(7)},
      {LAYOUT("a:u8 u8 ?a(u32) !a(u16) ?a=3(u8) ?a>3(f64)"), 0, ArchiveWriter().U8(3, 0).Zeros(5)},
      {LAYOUT("a:u32 u8 {a: u16} ?u32=-1(u32)"), 0, ArchiveWriter().U32(2).Zeros(5).U32(-1, 0)},
      {LAYOUT("obj ?obj(u8) !obj(u8) arr u8"), 0,
       ArchiveWriter().Null().Null().Null().U8(7).Count(1).Null().U8(7)},
      {LAYOUT("a:u8 // u32 ]\n [>1 u8 // (\n] {a:\n u16} // str"), 2, ArchiveWriter().U8(2).Zeros(5)},
      {LAYOUT("u32 back4 transform"), 0, ArchiveWriter().U8(1).Zeros(105)},
  };
  for (const Case& test : cases) {
    CDataParser in(test.data.Data(), test.version);
    ClassNames names;
    in.Pass(test.layout, names);
    EXPECT_TRUE(in) << test.text;
    EXPECT_EQ(in.Left(), 0) << test.text << " in version " << test.version;
  }
}

TEST(Layout, IsNotKeptBusyByACount) {
  for (const Layout layout : {Layout("{u32: [>5000 u32]} u8"), Layout("a:u8 {u32: ?a(u32)} u8")}) {
    ArchiveWriter out;
    out.U8(0).U32(0x7FFFFF00, 0x7FFFFFFF);
    CDataParser in = out.Parser();
    in.Pass(layout);
    EXPECT_TRUE(in);
  }
  for (const Layout layout : {Layout("{u32: u8}"), Layout("{u32: str}"), Layout("{u32: {u32: f64}}")}) {
    ArchiveWriter out;
    out.U32(0x7FFFFFFF).Zeros(1000);
    CDataParser in = out.Parser();
    in.Pass(layout);
    EXPECT_TRUE(in.Spent());
  }
}

TEST(Layout, IsWrittenAsItIsRead) {
  constexpr Layout layout =
      "u32 ?u8(str [>4400 u16]) {u32: f64 {u16: u32}} obj !obj(u8) a:u16 arr ?a(transform) {a: str}";
  for (const std::int32_t version : {4400, 4700}) {
    for (const int value : {0, 1, 3}) {
      ArchiveWriter out(version);
      out.Fill(layout, value);
      CDataParser in = out.Parser();
      ClassNames names;
      in.Pass(layout, names);
      EXPECT_TRUE(in && in.Left() == 0) << version << " with " << value;
    }
  }
}
