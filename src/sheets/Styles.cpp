#include "sheets/Styles.h"

#include "Features/annotations/Style.h"
#include "platform/Lookup.h"

namespace {

constexpr std::uint32_t kUnnamedLineStyle = 8;

using Codes = std::array<std::int32_t, 3>;
constexpr Codes kAuxiliary = {-1, -1, 15}, kAxesOfOrigin = {15, 15, 99}, kPointOfModel = {38, 38, 2};

ResolvedStyle Resolve(const DrawingStyleRecord& record) {
  return {DrawingStyle{record.font.lineStyle, record.colour, record.font.weight}, record.styleId};
}

// The last entry of either kind counts.
ResolvedStyle Resolve(const DrawingEntitySet& set, std::int32_t key, const Codes& flagged) {
  const auto* style = set.styles.LastBefore(key);
  const auto* layer = set.layers.LastBefore(key);
  if (style && (!layer || style->key >= layer->key)) return Resolve(style->record);
  if (!layer) return {};
  const DrawingLayerRecord& record = layer->record;
  ResolvedStyle resolved{.style = DrawingStyle{record.lineStyle, record.colour, record.weight},
                         .isFlagged = record.codes == flagged,
                         .isAuxiliary = record.codes == kAuxiliary};
  if (resolved.isFlagged && !record.lineStyle) resolved.style->lineStyle = kLineStyles[0];
  return resolved;
}

const LineFont* FontOf(const moComponentPropertyHolder* holder, const StyledItem& item,
                       const DrawingViewRecord& view) {
  using enum moComponentProperty::Slot;
  if (!holder || !holder->property || item.kind > StyledItem::kTangent) return nullptr;
  if (item.kind == StyledItem::kHidden) return &holder->property->fonts[kHidden];
  return &holder->property
              ->fonts[item.kind == StyledItem::kTangent && view.tangentFont != 0 ? kTangent : kVisible];
}

}  // namespace

std::uint32_t DrawingStyle::LineStyleIndex() const {
  if (!lineStyle) return kNone;
  if (mayBeUnnamed && lineStyle->empty()) return kUnnamedLineStyle;
  return static_cast<std::uint32_t>(std::ranges::find(kLineStyles, *lineStyle) - std::begin(kLineStyles));
}

ResolvedStyle StyleOfShape(const DrawingEntitySet& set, std::int32_t key) {
  return Resolve(set, key, kAxesOfOrigin);
}

ResolvedStyle StyleOfViewPoint(const DrawingEntitySet& set, std::int32_t key) {
  return Resolve(set, key, kPointOfModel);
}

// A text has the last style of its own before it, and the colour of a later one of lines.
ResolvedStyle StyleOfText(const DrawingEntitySet& set, std::int32_t key) {
  const auto* style = set.styles.LastBefore(key);
  if (!style) return {};
  ResolvedStyle resolved = Resolve(style->record);
  const auto* layer = set.layers.LastBefore(key);
  if (layer && (layer->key > style->key || layer->key == key - 1))
    resolved.style->colour = layer->record.colour;
  return resolved;
}

// The first entry of a list is a format only for the second.
const DrawingTextFormatRecord* FormatOfText(const DrawingEntitySet& set, std::int32_t key) {
  const auto* format = set.textFormats.LastBefore(key);
  return format && (format->key > 0 || key == 1) ? &format->record : nullptr;
}

DrawingStyle StyleOfFont(const LineFont& font) {
  return {.lineStyle = font.lineStyle, .weight = font.weight, .mayBeUnnamed = true};
}

std::optional<DrawingStyle> OwnStyle(const StyledItem& item) {
  if (!item.style) return {};
  DrawingStyle style = StyleOfFont(item.style->font);
  style.colour = item.style->colour;
  return style;
}

ResolvedStyle StyleOfModelLine(const StyledItem& item, const DrawingViewRecord& view) {
  const moComponentPropertyHolder* usual = Lookup(view.propertiesByKey, item.component);
  const moComponentPropertyHolder* changed = Lookup(view.propertiesById, item.component);
  std::optional<DrawingStyle> style = OwnStyle(item);
  if (const LineFont* font = FontOf(changed, item, view)) {
    style = StyleOfFont(*font);
  } else if ((font = FontOf(usual, item, view)) && !style) {
    style = StyleOfFont(*font);
  } else if (font) {
    if (style->lineStyle->empty()) style->lineStyle = font->lineStyle;
    if (style->weight.kind == StyledItem::Style::kWeightOfComponent) style->weight = font->weight;
    style->mayBeUnnamed = false;
  }
  const moComponentPropertyHolder* holder = usual ? usual : changed;
  return {style, holder ? static_cast<std::uint32_t>(holder->layer) : DrawingStyle::kNone};
}
