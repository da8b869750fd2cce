/*
 * Answers the host's questions about a drawing from readers that the root document holds. Each
 * call runs inside Guarded, mostly through With, which also stops at a reader that failed. At and
 * Item pick one element by its index, and the HandOut functions fill the caller's fields. Some
 * counts are handed out together with their list's own result instead of being withheld.
 */
#include "drawing/DrawingDoc.h"

#include <bit>

#include "config/scene/DraftingStandard.h"
#include "document/Kept.h"
#include "drawing/ViewModels.h"
#include "objects/drawing/Layers.h"
#include "objects/drawing/Sheet.h"
#include "sheets/Sheets.h"
#include "sheets/TextElements.h"

namespace {

// The condition for all calls here except GetSheet and GetTextElement, which pass an empty one.
constexpr Holds kLists{.since = {0, 0, 4100}};

}  // namespace

template <class Reader, class Use>
READER_RES CDrawingDoc::With(const Holds& holds, Use use) const {
  // The reader is fetched inside the guard, so that fetching it is covered as well as using it.
  // After a failure `use` does not run, and the reader's result goes to the host unchanged.
  return Guarded(holds, [&] {
    const Reader& reader = root_->Get<Reader>();
    return reader.Result() == READER_RES_OK ? use(reader) : reader.Result();
  });
}

READER_RES CDrawingDoc::GetSheetCount(std::uint32_t* count) {
  return With<DrawingDisplayList>(kLists,
                                  [&](auto& list) { return HandOut(count, list.Layers().sheets.size()); });
}

READER_RES CDrawingDoc::GetSheet(std::int32_t index, IDrwSheet** sheet) {
  // The list itself is not used, but a display list that failed still fails this call. The sheet
  // objects come from the collection that the root document holds.
  return With<DrawingDisplayList>(
      {}, [&](auto&) { return Item(root_->Get<CDrawingSheet::All>().sheets, index, sheet); });
}

READER_RES CDrawingDoc::GetLineStyleCount(std::uint32_t* count) {
  return With<DrawingDisplayList>(kLists, [&](auto& list) {
    // The line styles have a result of their own, apart from that of the whole display list, which
    // With has tested by then.
    return HandOutWith(list.LineStylesResult(), count, list.LineStyles().size());
  });
}

READER_RES CDrawingDoc::GetLineStyle(std::int32_t index, DrwLineStyleInfo* style) {
  return With<DrawingDisplayList>(kLists, [&](auto& list) {
    return At(list.LineStyles(), index, [&](const moLineStyle_c* it) {
      // Tested before any field is written, since the fields are addressed through this pointer.
      if (!style) return READER_RES_FAILED;
      HandOut(&style->name, it->name);
      HandOut(&style->description, it->description);
      HandOut(&style->segmentCount, &style->segments, it->segments);
      return HandOut(&style->flag, it->flag);
    });
  });
}

READER_RES CDrawingDoc::GetLineFontCount(std::uint32_t* count) {
  return With<DrawingDisplayList>(kLists, [&](auto& list) {
    return HandOutWith(list.LineFontsResult(), count, list.LineFonts().size());
  });
}

READER_RES CDrawingDoc::GetLineFont(std::int32_t index, DrwLineFontInfo* font) {
  return With<DrawingDisplayList>(kLists, [&](auto& list) {
    return At(list.LineFonts(), index, [&](const uiLineFontMgr_c::Entry& it) {
      if (!font) return READER_RES_FAILED;
      // A line font is stored as a pair: the name of its line style, and a weight whose thickness
      // and kind go to separate fields.
      const auto& [lineStyle, weight] = it.config->font;
      HandOut(&font->name, it.name);
      HandOut(&font->lineStyleName, lineStyle);
      HandOut(&font->thickness, weight.thickness);
      return HandOut(&font->weight, &font->value,
                     {std::uint32_t(weight.kind), std::uint32_t(it.config->value)});
    });
  });
}

READER_RES CDrawingDoc::GetRelationValue(std::int32_t kind, std::uint32_t* value) {
  return Guarded(kLists, [&] {
    // An unknown kind is turned away before the drafting standard is read, and the index below
    // relies on this test.
    if (kind < 0 || kind >= std::ssize(AnnotationStyle().lineThicknesses)) return READER_RES_NOT_AVAILABLE;
    const std::optional<AnnotationStyle>& style = OfConfig<Kept<ReadDraftingStandard>>().value;
    // Passes the bits on without converting the number: a float of 0.25 would arrive as
    // 0x3E800000. Without a style the value is 0.
    return HandOut(value, std::bit_cast<std::uint32_t>(style ? style->lineThicknesses[kind] : 0));
  });
}

READER_RES CDrawingDoc::GetLayerManager(ILayerManager** manager) {
  return Guarded(kLists, [&] {
    CLayerManager& layers = root_->Get<CLayerManager>();
    // A drawing without layers gives a null manager, along with the result of its definition
    // stream.
    return HandOutWith(root_->Streams().First(StreamKind::Definition).Result(), manager,
                       layers.IsEmpty() ? nullptr : &layers);
  });
}

READER_RES CDrawingDoc::GetTextElementCount(std::uint32_t* count) {
  return Guarded(kLists, [&] {
    // Does not go through With, because the count is to be handed out even beside a failed result.
    const TextElements& elements = root_->Get<TextElements>();
    return HandOutWith(elements.Result(), count, elements.All().size());
  });
}

READER_RES CDrawingDoc::GetTextElement(std::int32_t index, DrwTextElementInfo* element) {
  // The defaults are written before anything else can fail, so a bad index or a failed reader
  // leaves them in place rather than what the caller had there.
  if (HandOut(element, DrwTextElementInfo{0xFFFFFFFF, -1, -1, 0, nullptr}) != READER_RES_OK)
    return READER_RES_FAILED;
  return With<TextElements>({}, [&](auto& elements) {
    return At(elements.All(), index, [&](const TextElement& it) {
      std::vector<std::u16string> properties;
      for (const TextElement::Link& link : it.links) properties.push_back(link.property);
      HandOut(&element->objectId, it.objectId);
      HandOut(&element->x, &element->y, {it.x, it.y});
      return HandOut(&element->textCount, &element->texts, properties);
    });
  });
}

READER_RES CDrawingDoc::ResolveViewModels(std::uint8_t* complete) {
  return Guarded(kLists, [&] {
    // Starts at false, so a failed check does not look complete. Outdated models are no failure:
    // the result is then OK and the answer stays false.
    if (HandOut(complete, false) != READER_RES_OK) return READER_RES_FAILED;
    const ViewModels& models = root_->Get<ViewModels>();
    return models.result == READER_RES_OK ? HandOut(complete, !models.areOutdated) : models.result;
  });
}
