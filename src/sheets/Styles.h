#pragma once

#include "Features/drawing/Sheets.h"
#include "sheets/VBLists.h"

// How an entity is drawn. Its name is a view of a record.
struct DrawingStyle {
  static constexpr std::uint32_t kNone = 0xFFFFFFFF;

  std::optional<std::u16string_view> lineStyle{};
  std::optional<Colour> colour{};
  LineWeight weight{};
  bool mayBeUnnamed = false;  // an empty name has an index of its own

  std::uint32_t LineStyleIndex() const;
};

// What the entries in front of a shape make of it.
struct ResolvedStyle {
  std::optional<DrawingStyle> style{};
  std::uint32_t id = DrawingStyle::kNone;
  bool isFlagged = false;
  bool isAuxiliary = false;
};
ResolvedStyle StyleOfShape(const DrawingEntitySet& set, std::int32_t key);
ResolvedStyle StyleOfViewPoint(const DrawingEntitySet& set, std::int32_t key);
ResolvedStyle StyleOfText(const DrawingEntitySet& set, std::int32_t key);
const DrawingTextFormatRecord* FormatOfText(const DrawingEntitySet& set, std::int32_t key);

// The lines of a model have a style of their own, or that of their component.
std::optional<DrawingStyle> OwnStyle(const StyledItem& item);
ResolvedStyle StyleOfModelLine(const StyledItem& item, const DrawingViewRecord& view);
DrawingStyle StyleOfFont(const LineFont& font);
