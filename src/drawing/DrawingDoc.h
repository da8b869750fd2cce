/*
 * Declares the drawing document that the host sees: the calls for sheets, line styles, fonts,
 * layers, text elements and view models, on top of what CModelDoc supplies for documents in
 * general.
 */
#pragma once

#include "objects/documents/ModelDoc.h"

// Adds no data of its own; the answers come from objects that the root document holds.
class CDrawingDoc final : public CModelDoc<IDrawingDoc> {
 public:
  using CModelDoc::CModelDoc;

  READER_RES GetSheetCount(std::uint32_t* count) override;
  READER_RES GetSheet(std::int32_t index, IDrwSheet** sheet) override;
  READER_RES GetLineStyleCount(std::uint32_t* count) override;
  READER_RES GetLineStyle(std::int32_t index, DrwLineStyleInfo* style) override;
  READER_RES GetLineFontCount(std::uint32_t* count) override;
  READER_RES GetLineFont(std::int32_t index, DrwLineFontInfo* font) override;
  READER_RES GetRelationValue(std::int32_t kind, std::uint32_t* value) override;
  READER_RES GetLayerManager(ILayerManager** manager) override;
  READER_RES GetTextElementCount(std::uint32_t* count) override;
  READER_RES GetTextElement(std::int32_t index, DrwTextElementInfo* element) override;
  READER_RES ResolveViewModels(std::uint8_t* complete) override;

 private:
  // What `use` makes of a reader, unless that has failed.
  template <class Reader, class Use>
  READER_RES With(const Holds& holds, Use use) const;
};
