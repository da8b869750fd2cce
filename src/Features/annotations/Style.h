#pragma once

#include <array>

#include "Features/annotations/TextFormat.h"

// The styles of lines, by their numbers.
inline constexpr std::u16string_view kLineStyles[] = {u"CONTINUOUS", u"HIDDEN", u"PHANTOM",    u"CHAIN",
                                                      u"CENTER",     u"STITCH", u"CHAIN_THICK"};

// How the leaders or the frame of an annotation are drawn.
struct LineSet {
  static constexpr std::int32_t kUnset = -1;
  static constexpr std::int32_t kCustomWeight = 10;

  std::int32_t style = kUnset;
  std::int32_t weight = kUnset;
  double customWeight = 0;
};

// The same of the lines of a dimension.
struct DimensionLine {
  std::int32_t style = 0;
  std::int32_t weight = 0;
  float customWeight = -1;
};

// The drafting standard of a document, and what its annotations look like unless they say otherwise.
struct AnnotationStyle {
  struct OfKind {
    double size = 0;
    std::optional<LineSet> a, b;  // not every kind has them
    std::optional<TextFormatBlock> font;
  };
  struct OfDimension {
    std::uint32_t style = 0;
    DimensionLine a, b;
  };

  std::uint32_t standard = 0;
  OptionalText name;  // of a standard that was changed
  // The standards of single kinds: balloon, datum tag, geometric tolerance, note, finish, weld, and then
  // those of the dimensions.
  std::array<std::uint32_t, 14> settings{};

  OfKind datumTag, datumTarget, gtol, note, balloon, finish, weld;
  std::uint32_t arrowStyle = 0;
  OfDimension linear, angular, radius, diameter;
  std::array<float, 8> lineThicknesses{};  // in print, of each weight

  // As the host is told it: a standard that was changed has a number of its own.
  std::uint32_t Standard() const { return name ? standard + 7 : standard; }
};

// For a reader that has found the place: reads as far as there is something to keep.
AnnotationStyle ReadStyle(CDataParser& in);
// For one that looks for it, above version 3800: at another place there is no text where the second one
// should stand, which is quickly seen, or the thicknesses of lines, which are the last that is read, are
// none.
bool MayBeginStyle(CDataParser in);
std::optional<AnnotationStyle> ReadStyleIfThere(CDataParser in);
// For one that is in step: reads all of it. Archives hold it like this since version 4700.
AnnotationStyle ReadStyleBlock(su_CArchive& in);
