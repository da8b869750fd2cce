#pragma once

#include "objects/documents/ModelDoc.h"

inline constexpr Holds kDrawingLists{.since = {0, 0, 4100}};

class CDrawingDoc final : public CModelDoc<IDrawingDoc> {
 public:
  using CModelDoc::CModelDoc;

  READER_RES GetSheetCount(std::uint32_t*) override { return Unread(kDrawingLists); }
  READER_RES GetSheet(std::int32_t, IDrwSheet**) override { return Unread(); }
  READER_RES GetLineStyleCount(std::uint32_t*) override { return Unread(kDrawingLists); }
  READER_RES GetLineStyle(std::int32_t, DrwLineStyleInfo*) override { return Unread(kDrawingLists); }
  READER_RES GetLineFontCount(std::uint32_t*) override { return Unread(kDrawingLists); }
  READER_RES GetLineFont(std::int32_t, DrwLineFontInfo*) override { return Unread(kDrawingLists); }
  READER_RES GetRelationValue(std::int32_t, std::uint32_t*) override { return Unread(kDrawingLists); }
  READER_RES GetLayerManager(ILayerManager**) override { return Unread(kDrawingLists); }
  READER_RES GetTextElementCount(std::uint32_t*) override { return Unread(kDrawingLists); }
  READER_RES GetTextElement(std::int32_t, DrwTextElementInfo*) override { return Unread(); }
  READER_RES ResolveViewModels(std::uint8_t*) override { return Unread(kDrawingLists); }
};
