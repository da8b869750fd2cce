/*
 * Reads the settings that a document or a favourite holds for its annotations: standards, sizes,
 * fonts and lines for each kind. ReadStyleBlock and ReadStyle share ReadUpToThicknesses and differ
 * in how the object for a second length unit is passed, which they hand down as a function.
 * Versions up to 3800 have a layout of their own in ReadStyle. Most of the block is not kept, but
 * its layouts must match byte for byte, as nothing marks where the next field begins.
 * MayBeginStyle and ReadStyleIfThere test whether a style stands at a given place.
 */
#include "Features/annotations/Style.h"

#include <algorithm>
#include <functional>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "platform/Lookup.h"

namespace {

using OfKind = AnnotationStyle::OfKind;

// Passes over the object for a second length unit: the only one that a style has.
using PassDualUnit = std::function<void()>;

void ReadWeight(CDataParser& in, LineSet& lines) {
  lines.weight = in.Read<std::int16_t>();
  // The custom weight is in the stream whether it applies or not, so it is read before the test.
  const auto custom = in.Read<float>();
  if (lines.weight == LineSet::kCustomWeight) lines.customWeight = custom;
}

DimensionLine ReadDimensionLine(CDataParser& in) {
  const auto style = std::ranges::find(kLineStyles, in.ReadCString());
  DimensionLine line;
  // The style is the place of its name in kLineStyles, so the third name gives 2. An unknown name
  // gives 0, the same as the first.
  line.style = style == std::end(kLineStyles) ? 0 : static_cast<std::int32_t>(style - kLineStyles);
  line.weight = in.Read<std::uint16_t>();
  in.Read(&line.customWeight);
  in.Skip(2);
  return line;
}

// Between the name of the standard and the next text.
constexpr Layout kBehindName = "skip110 [>9000 skip16] skip29 [>4400 skip10] [>4700 skip16] [>5000 skip24]";

void ReadHead(CDataParser& in, AnnotationStyle& style) {
  in.Read(&style.standard);
  // An empty name leaves the one that the style already has.
  if (std::u16string name = in.ReadCString(); !name.empty()) style.name = std::move(name);
  // Passed by itself, because MayBeginStyle uses the same layout to find the text behind it.
  in.Pass(kBehindName);
  in.Pass(R"(
      [>6000 str u32 str skip8 [>7000 skip28] [>9000 skip12] [>11000 u32] {u32: str}]
      [>8000 skip112] [>14000 skip92] [>15000 {u16: str}]
      font skip100)");
  in.Read(&style.arrowStyle);
  in.Skip(76);
}

void ReadDimensionKinds(CDataParser& in, AnnotationStyle& style, const PassDualUnit& passDualUnit) {
  struct Kind {
    // What this kind has in front of the part that all kinds share.
    Layout own;
    // The index in style.settings, or -1 if the standard is read but not kept.
    int setting;
    // Where the result goes, or null for kinds that are only passed over.
    AnnotationStyle::OfDimension AnnotationStyle::*kept;
  };
  static constexpr Kind kKinds[] = {
      {"[>4100 u32] [>5000 u32] [>7000 u32] [>14000 skip8]", 11, &AnnotationStyle::linear},
      {"[>4100 u32] [>7000 skip8] [>8000 u32]", 6, &AnnotationStyle::angular},
      {"[>7000 skip8] [>10000 u32]", 7, nullptr},
      {"[>7000 skip8]", 13, &AnnotationStyle::radius},
      {"u32 [>5000 u32] [>7000 skip8]", 10, nullptr},
      {"u32 [>7000 skip8]", 12, nullptr},
      {"skip8 [>7000 skip8] [>9000 skip8]", 8, nullptr},
      {"skip40 [>7000 skip8]", 9, &AnnotationStyle::diameter},
      {"skip8 [>7000 skip8]", -1, nullptr},
      {"skip20 [>7000 skip8]", -1, nullptr},  // since version 6000
  };
  // The tenth kind comes last in the table because older versions lack it; the order of the rows
  // is that of the stream.
  for (const Kind& kind : std::span(kKinds).first(in.Version() > 5000 ? 10 : 9)) {
    in.Pass(kind.own);
    const auto standard = in.Read<std::uint32_t>();
    if (kind.setting >= 0) style.settings[kind.setting] = standard;
    AnnotationStyle::OfDimension dimension;
    in.Pass("skip52 str*2 skip20");
    in.Read(&dimension.style);
    in.Pass("skip38 units u16");  // of lengths
    // Sits between the units of lengths and those of angles, and is the one step here that depends
    // on the caller.
    passDualUnit();
    in.Pass("units u16 font");  // of angles
    dimension.a = ReadDimensionLine(in);
    if (in.Version() > 6000) dimension.b = ReadDimensionLine(in);
    in.Pass("[>6000 u32]");
    if (kind.kept) style.*kind.kept = dimension;
  }
}

// Notes, finish and weld symbols have leaders only.
void ReadKindWithLeaders(CDataParser& in, std::uint32_t& standard, OfKind& kind) {
  in.Read(&standard);
  in.Read(&kind.size);
  in.Skip(20);
  // One byte, while ReadKindWithFrame reads the style of a frame from two.
  kind.a.emplace().style = in.Read<std::uint8_t>();
  in.Skip(11);
  ReadWeight(in, *kind.a);
  kind.font = ReadCharFormat(in);
}

void ReadKindWithFrame(CDataParser& in, std::uint32_t& standard, OfKind& kind) {
  in.Read(&standard);
  in.Read(&kind.size);
  in.Skip(16);
  // The frame comes before the leader, first for both styles and then for both weights, so the two
  // calls of ReadWeight must not change places.
  kind.b.emplace().style = in.Read<std::int16_t>();
  in.Skip(2);
  kind.a.emplace().style = in.Read<std::uint8_t>();
  in.Skip(5);
  ReadWeight(in, *kind.b);
  ReadWeight(in, *kind.a);
  kind.font = ReadCharFormat(in);
}

AnnotationStyle ReadKinds(CDataParser& in, const PassDualUnit& passDualUnit) {
  AnnotationStyle style;
  ReadHead(in, style);
  ReadDimensionKinds(in, style, passDualUnit);
  in.Pass("[>7000 skip8] u32");
  in.Read(&style.datumTarget.size);
  in.Pass("skip24 [>6000 skip8] [>12000 u32] [>14000 u32]");
  in.Read(&style.settings[0]);
  in.Skip(46);
  // Comes well before the note that balloons are copied from, so it is held until the end.
  const TextFormatBlock balloonFont = ReadCharFormat(in);
  in.Pass("[>7000 u32] skip24 str*2 u32 [>4100 skip24 str] [>5000 skip16] [>6000 skip12]");
  ReadKindWithLeaders(in, style.settings[3], style.note);
  in.Pass("skip12 [>4100 skip8] [>5000 skip8] [>7000 skip12] [>8000 u32]");
  ReadKindWithFrame(in, style.settings[1], style.datumTag);
  in.Pass("skip24 [>7000 u32]");
  ReadKindWithFrame(in, style.settings[2], style.gtol);
  in.Pass("[>7000 u32] [>14000 u32] [>15000 u32]");
  ReadKindWithLeaders(in, style.settings[4], style.finish);
  in.Pass("[>7000 u32] skip24");
  ReadKindWithLeaders(in, style.settings[5], style.weld);

  // Datum targets have only a size of their own in the stream, and borrow the font of tolerances.
  style.datumTarget.font = style.gtol.font;
  style.balloon = style.note;
  // Has to follow the copy, which would otherwise put the font of notes back. Up to version 4400
  // balloons are left without a font.
  style.balloon.font = in.Version() > 4400 ? std::optional(balloonFont) : std::nullopt;
  return style;
}

// Up to version 3800 one standard and one size hold for all kinds.
AnnotationStyle ReadOldStyle(CDataParser& in) {
  AnnotationStyle style;
  in.Skip(40);
  in.Read(&style.standard);
  // Gives each kind the one standard, so that readers of settings need not know the version.
  style.settings.fill(style.standard);
  in.Skip(44);
  const auto size = in.Read<double>();
  for (OfKind* kind : {&style.datumTag, &style.datumTarget, &style.gtol, &style.note, &style.balloon,
                       &style.finish, &style.weld}) {
    kind->size = size;
  }
  in.Skip(85);
  in.Read(&style.arrowStyle);
  in.Pass("skip39 str*4 skip78 [>2200 u32] skip12");
  in.Read(&style.linear.style);
  in.Read(&style.radius.style);
  in.Read(&style.angular.style);
  // There is no style for diameters in these versions, so they follow the radius.
  style.diameter = style.radius;
  in.Pass("skip94 [>2200 skip48] [>2500 skip12] [>2800 skip88] [>3100 u32 [>3400 u32] skip15 str*2 skip24]");

  // The fonts are read only for these exact versions. Any other returns here with the sizes and
  // styles already set, but without fonts.
  if (!IsAmong(in.Version(), {2200, 2500, 2800, 3100, 3400, 3800})) return style;
  style.note.font = ReadCharFormat(in);
  // One font in the stream serves three kinds; the three passed next are not kept.
  style.gtol.font = style.datumTag.font = style.datumTarget.font = ReadCharFormat(in);
  in.Pass("font*3");
  style.finish.font = ReadCharFormat(in);
  style.weld.font = ReadCharFormat(in);
  return style;
}

// The further kinds of annotations, each ending with its font.
constexpr Layout kFurtherKinds = R"(
    [>7000 u32] u32 [>8000 font] skip50 font
    [>7000 u32] skip30 [>4400 u32] [>5000 skip36] font
    [>7000 u32] skip26 [>4400 u32] [>5000 skip20] font
    [>7000 skip62 font skip32] skip42 [>4400 [<6000 u32]] [>9000 u32] font
    skip30 [>4400 [<6000 u32]] font
    skip42 [<6000 skip6 [>4400 skip12]] [>4700 u32] [>10000 skip8] font
    [>4100 [>5000 u32] [>11000 str*3] skip26 [>4400 u32] font]
    [>4400 skip30 [>5000 skip34] font]
    skip30 [<=4700 skip20] font
    [>4700 skip30 [<6000 skip12]] font
    skip30 [<=4700 skip24] [=5000 skip68] [>14000 u32] font)";

// The labels of views in drawings, each with several fonts.
constexpr Layout kViewLabels = R"(
    [>5000 skip46] font [>7000 u32] [>5000 skip114 str*2 [>6000 skip12] font*2]
    [>4700 skip12 font] [<=4700 skip86] font*2 [<=4700 skip12] [>6000 font]

    [>4700 skip42] [>7000 u32] [>15000 skip8] [>5000 str*2] [>6000 skip12]
    font [=4700 skip42 font*2] [>4700 font skip12 font*3] [>6000 font]

    [>4700 skip78 [>7000 u32] [>5000 skip8 str*2] [>6000 skip12] font*2 skip12 font*4 [>6000 u32 font]]
    [>4700 skip42 [>7000 u32] [>5000 str*2] [>6000 skip12] font*2 skip12 font*3 [>6000 font]]
    [>8000 skip54 str*2 skip12 font*2 skip12 font*4]
    [=4700 skip12] u32 [>4400 u32] [>6000 u32])";

// What new annotations begin with.
constexpr Layout kPresets = R"(
    str*10 skip21 font skip19 font skip34 str*4 skip79 font skip19 [>6000 skip8] [>12000 skip8]
    u8 font skip40 [>4100 skip16 str] [>4700 skip16] [>5000 skip8] [>6000 skip12] [>7000 u8] u8 [>13000 u8]
    str*17 u32 str skip30 str*5 skip7 font [>5000 u8 font u8 font]      // a weld symbol
    u32 {2: str*10 skip21 font skip19 font skip38}                      // and its finish symbols
    str u8 str*2 u8 str*2 {6: ?u16(str)} [>6000 skip8] [>14000 skip10]  // the frames of a tolerance
    str u8 str*2 u8 str*2 {6: ?u16(str)} skip8 [>6000 skip8] [>14000 skip10]
    str skip9 str*2 [>14000 u8 str*2 u8 str] u32 font
    skip17 font skip75 [>4400 skip3] [>10000 u16] [>14000 u8] font skip53 [>8000 skip8]
    str*2 skip29 font skip34 str*5 skip50 [>10000 skip43] font
    skip826 [>4100 skip8] [>14000 u32] [>15000 u32])";

// Behind the thicknesses of lines.
constexpr Layout kEnd = R"(
    [>6000 f64] [>7000 skip22] [>8000 skip96 font*2] [>9000 skip12]
    [>10000 u32 str*4 skip16 str u32] [>11000 skip8] [>13000 u32 str*3] [>14000 skip8] [>15000 u32])";

AnnotationStyle ReadUpToThicknesses(CDataParser& in, const PassDualUnit& passDualUnit) {
  AnnotationStyle style = ReadKinds(in, passDualUnit);
  // The layouts are passed in the order of the stream, and the thicknesses follow directly behind
  // the last.
  for (const Layout layout : {kFurtherKinds, kViewLabels, kPresets}) in.Pass(layout);
  in.Read(&style.lineThicknesses);
  return style;
}

}  // namespace

AnnotationStyle ReadStyleBlock(su_CArchive& in) {
  AnnotationStyle style = ReadUpToThicknesses(in, [&] { in.Pass("obj"); });
  // Brings the archive to the end of the block, so that the caller can read on. ReadStyle stops at
  // the thicknesses instead.
  in.Pass(kEnd);
  return style;
}

AnnotationStyle ReadStyle(CDataParser& in) {
  if (in.Version() <= 3800) return ReadOldStyle(in);
  return ReadUpToThicknesses(in, [&] { PassWithTags(in, "?obj(units u32)"); });
}

// Takes a copy of the parser, so the caller's place does not move. It is a quick test that reads
// only the head: the standard must be below 256, and a text must begin right where kBehindName
// ends.
bool MayBeginStyle(CDataParser in) {
  constexpr std::uint32_t kMostStandards = 0x100;
  const auto standard = in.Read<std::uint32_t>();
  in.Pass("str");
  in.Pass(kBehindName);
  return standard < kMostStandards && in.StartsWith(kTextMarker);
}

std::optional<AnnotationStyle> ReadStyleIfThere(CDataParser in) {
  AnnotationStyle style = ReadStyle(in);
  // A wrong start gives numbers that are hardly plausible: each thickness must lie between 0.01 mm
  // and 100 mm, both excluded. One that fails, or is not a number, rejects the whole style.
  const auto isThickness = [](float metres) { return metres > 1e-5 && metres < 0.1; };
  return std::ranges::all_of(style.lineThicknesses, isThickness) ? std::optional(std::move(style))
                                                                 : std::nullopt;
}
