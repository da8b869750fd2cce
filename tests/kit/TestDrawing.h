/*
 * Builds a drawing over a written document and gives short ways to its sheets, views and entities.
 * The calls that can fail go through Answer, and a view is looked up on the first sheet.
 */
#pragma once

#include <gtest/gtest.h>

#include "api/Drawing.h"
#include "api/swreader.h"
#include "drawing/DrawingDoc.h"
#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/display/DrawingWriter.h"

constexpr std::uint32_t kNoValue = 0xFFFFFFFF;

// A drawing as a host has it.
class TestDrawing {
 public:
  explicit TestDrawing(const DocumentWriter& writer) : document_(writer) {}
  // Wraps a bare display list in the streams of a whole document, for tests that care about the
  // list alone.
  explicit TestDrawing(const TestDisplayList& list, const Buffer& lists = {})
      : document_(Writer()
                      .Add(u"Contents/DisplayLists", list.Write())
                      .Add(u"Contents/VBLists", lists)
                      .Add(u"_DL_VERSION_16000/DLUpdateStamp", {})) {}
  // Static, since the constructor above calls it before any member exists.
  static DocumentWriter Writer(std::int32_t version = kDrawingVersion) {
    return DocumentWriter(version, DocumentType::Drawing);
  }

  IDrawingDoc* operator->() { return &drawing_; }
  IDrawingDoc* Get() { return &drawing_; }
  IDrwSheet* Sheet(int index = 0) { return Answer(Get(), &IDrawingDoc::GetSheet, index); }
  IDrwView* View(int index = 0) { return Answer(Sheet(), &IDrwSheet::GetView, index); }

 private:
  // Has to stay before `drawing_`, which is made from it and must be destroyed first.
  TestDocument document_;
  CDrawingDoc drawing_{Lend(*document_)};
};

// What is drawn on a sheet or in a view.
template <class Holder>
std::vector<IDrwEntity*> EntitiesOf(Holder* holder) {
  // Works for whatever has GetEntityCount and GetEntity, so sheets and views need no versions of
  // their own.
  return ItemsOf(holder, &Holder::GetEntityCount, &Holder::GetEntity);
}

// One type for each entity, in the same order and with repeats, so a test can compare the whole
// list.
template <class Holder>
std::vector<std::uint32_t> TypesOf(Holder* holder) {
  std::vector<std::uint32_t> types;
  for (IDrwEntity* entity : EntitiesOf(holder)) types.push_back(Answer(entity, &IDrwEntity::GetEntityType));
  return types;
}

// The name of its line style, or "-" without a style.
inline std::u16string LineStyleOf(IDrwEntity* entity) {
  IDrwStyle* style = Answer(entity, &IDrwEntity::GetStyle);
  return style ? Answer(style, &IDrwStyle::GetLineStyleName) : u"-";
}
