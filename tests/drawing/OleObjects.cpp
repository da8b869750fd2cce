#include "archive/LayoutText.h"
#include "kit/TestDrawing.h"
#include "platform/CompoundFile.h"

namespace {

// A null item, then two that each hold their number.
Buffer Items(std::int32_t version) {
  ArchiveWriter out(version);
  out.U32(3).Null();
  for (const int number : {1, 2}) {
    out.Object(number == 1 ? "CRectItem" : "CEditBomItem").Zeros(14).U32(number);
    if (version >= 8000) out.U32(1).U8(number);
    out.U16(0).F64(1, 2, 3, 4, 5, 6).Fill("skip54 str skip12");
  }
  return out.Data();
}

Buffer DataOf(IDrwOLEObject& object) {
  std::uint32_t size = 0;
  std::uint8_t* block = nullptr;
  EXPECT_EQ(object.GetData(&size, &block), READER_RES_OK);
  return Take(size, block);
}

}  // namespace

TEST(OleObjects, LieOnTheirSheets) {
  TestDrawing drawing(TestDrawing::Writer()
                          .Add(u"Contents/DisplayLists", TestDisplayList{.oleSheets{7, 0, 0}}.Write())
                          .Add(u"Contents/OleItems", Items(kDrawingVersion)));
  ASSERT_EQ(Answer(drawing.Sheet(), &IDrwSheet::GetOLEObjectCount), 1);
  IDrwOLEObject* object = Answer(drawing.Sheet(), &IDrwSheet::GetOLEObject, 0);
  double extents[6] = {};
  object->GetExtents(extents);
  EXPECT_EQ(extents[5], 6);
  EXPECT_TRUE(Answer(object, &IDrwOLEObject::GetFlag));
  EXPECT_EQ(DataOf(*object), Buffer{2});

  std::uint32_t count = 0;
  EXPECT_EQ(TestDrawing(TestDisplayList()).Sheet()->GetOLEObjectCount(&count), READER_RES_FAILED);
}

TEST(OleObjects, OfOlderDrawingsAreStorages) {
  ArchiveWriter list;
  list.Zeros(78)
      .Object("uiLayerMgr_c")
      .U16(0, 0)
      .U32(2, 0, 0, 1)
      .Count(0)
      .Zeros(16)
      .String(u"Sheet1")
      .Zeros(58);
  TestDrawing drawing(TestDrawing::Writer(5000)
                          .Add(u"Contents/DisplayLists", list.Data())
                          .Add(u"Contents/OleItems", Items(5000))
                          .Add(u"Embedding 1/Inner/Data", {1})
                          .Add(u"Embedding 2/Inner/Data", {2}));
  for (const int index : {0, 1}) {
    const Buffer data = DataOf(*Answer(drawing.Sheet(), &IDrwSheet::GetOLEObject, index));
    const std::optional<CompoundFile> file = CompoundFile::Open(Bytes(data));
    ASSERT_TRUE(file && file->Entries().size() == 3);
    EXPECT_EQ(file->Read(*file->Find(u"Inner/Data")), Buffer(1, index + 1));
  }
}
