#include "kit/writers/features/AnnotationWriter.h"

#include "archive/LayoutText.h"

namespace {

constexpr Layout kLinesOfDocument = "u32 skip10 u32 skip10 skip20 u32 skip178";

}  // namespace

AnnotationWriter::AnnotationWriter(int records) : ArchiveWriter(16000) {
  U32(0).Object("moSwiftSchema_c").Fill("obj skip16 str skip6").Count(records);
}

AnnotationWriter& AnnotationWriter::Folder(Writes annotations, Writes dimensions) {
  Object("moDetailFolder_c").Feature(u"Folder").Fill("featuretail").Count(annotations.size());
  for (const Write& write : annotations) write();
  Fill("arr*6").Count(dimensions.size());
  for (const Write& write : dimensions) write();
  Zeros(20 + 33 + 43);
  return *this;
}

AnnotationWriter& AnnotationWriter::End(std::initializer_list<int> geometries) {
  Fill("skip6 str*2 u32").U16(geometries.size());
  for (const int id : geometries) {
    U32(id).Object("moSwiftSurfaceGeom_c").Object("moCompFace_c").Fill("context u8");
    Object("moFaceRef_c")
        .U32(0, 0, 1)
        .Zeros(26)
        .Object("moSimpleDoubleSurfIdRep_c")
        .Null()
        .Null()
        .U32(id, id);
    Zeros(20 + 2 + 44);
  }
  return *this;
}

void AnnotationWriter::PlacedText(std::u16string_view text) { String(text).F64(1, 2, 3).Zeros(4 + 2 + 98); }

void AnnotationWriter::Text(std::u16string_view text) {
  Object("moGenericText_c");
  PlacedText(text);
  Object("moGenTextDataList_c").Object("suObArray").Count(text.size());
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == u'\r') {
      Object("moTextDataLineHead_c").Fill("skip52 str skip86");
    } else if (text[i] == u'Ø') {
      Object("moTextDataSymbol_c").Zeros(36).String(u"MOD").String(u"DIAM").Zeros(56);
    } else if (text[i] == u'$') {
      Object("moTextDataCustomProperty_c")
          .Zeros(40)
          .String(u"PART NO")
          .String(u"A-17")
          .Fill("obj skip4 str*2");
    } else if (text[i] == u'½') {
      Object("moTextDataStacked_c").Zeros(60).String(u"1").String(u"2").Zeros(28);
    } else {
      Object("moTextDataChar_c").U32(text[i] == u'?' ? 1000 : i).Zeros(34);
    }
  }
  Fill("skip72 str skip56");
}

void AnnotationWriter::Display(std::string_view className, std::string_view dataClass, const Write& content,
                               std::uint32_t ownerIndex) {
  Object(className).Zeros(6).Object("moCompNote_c").Fill("context");
  Object(dataClass).Fill("obj skip12 nodeend u16 obj").Count(1);
  Object("moAbsolutePoint_c").F64(0, 0, 0, 10, 20, 30).Zeros(55).U32(1, 7).Fill("u32 obj");
  content();
  Zeros(35).U32(ownerIndex).Zeros(10).U32(3).Zeros(62).Fill("transform u32 skip17 obj").F64(-1).Zeros(4);
  Fill(kLinesOfDocument, 1);
}

void AnnotationWriter::Note(std::u16string_view stored, std::u16string_view shown) {
  Display("moDisplayNote_c", "moNoteData_c", [&] { Text(stored); });
  Zeros(48).String(shown).Fill("str*2").Object("su_CMapStringToString", 0).Count(2);
  for (const char16_t* text : {u"a", u"one", u"a", u"two"}) String(text);  // The first of equal keys holds.
  Fill("skip24 favourite u16 noteend");
}

void AnnotationWriter::Balloon(std::uint32_t ownerIndex, const Write& stack) {
  Display(
      "moDisplayBalloonNote_c", "moBalloonNoteData_c", [&] { Text(u"1"), Fill("obj skip16 str*2"); },
      ownerIndex);
  Fill("skip48 str*3 obj");
  stack();
  Fill("skip22 favourite skip26 noteend favourite skip20 str skip24 str skip22");
}

void AnnotationWriter::DatumTarget(std::uint32_t flags) {
  Display("moDisplayTarget_c", "moDatumTarget_c", [&] {
    U32(1), Text(u"5"), Null().Zeros(16), Text(u"A1");
    Null().Null().U32(flags).Fill("skip56 str skip12");
  });
  F64(0, 1, 0, 2).Fill("skip6 favourite");
}

void AnnotationWriter::FinishSymbol(std::int32_t kind, std::uint32_t flags) {
  Display("moDisplaySFSymbol_c", "moSFSymbol_c", [&] {
    U32(kind, 0).Fill("str*9").String(u"3.2").U32(flags);
    PlacedText(), U32(0);
  });
  U16(2).U32(1).F64(4, 5, 6).Fill("skip37 favourite");
}

void AnnotationWriter::SecondFormGtol(std::initializer_list<int> keys) {
  Display("moDisplayGtol_c", "moGtolData_c", [&] {
    PlacedText(), U32(1).Object("moGtolFrame_c").Object("moGtolItemCharSym_c").String(u"<GTOL-POSI>");
    Object("moGtolItemTol_c").U32(1, keys.size());
    for (const int key : keys) U32(key, 0).F64(key + 10).String(std::u16string(1, u'0' + key));
    U32(0, 20, 2, 21, 1, 22).U32(31, 2, 33, 34, 32).U32(1, 41, 44, 42, 43).U32(5, 6, 0, 0, 7, 1, 0, 1, 0, 0);
    Null().Null().Object("moGtolItemDatum_c").U32(1, 0).U16(8, 1).U32(2);
    U16(1, 0).String(u"A").U8(0, 3).U16(4).F64(0.5).String(u"");
    F64(0).U16(2, 0).String(u"B").Fill("skip12 str").String(u"C").Fill("skip12 str valuedtext*3");
    Null().Zeros(20).U32(1, 4).String(u"D").String(u"");
    Fill("obj u32 str*4 u8 str*2 u8 obj*2");
  });
  Fill("skip108 transform skip24 favourite skip65");
}

void AnnotationWriter::FeatureReference(std::string_view className, int id) {
  Object(className).Fill("context").Count(1).Object("moSwiftFR_c").U32(id, 0, 0);
}

void AnnotationWriter::Dimension(std::string_view className, int feature,
                                 std::initializer_list<double> points, const Write& own) {
  Object(className).Fill("skip117 transform u32 skip31").Fill(kLinesOfDocument, 1);
  PlacedText(), U32(0);
  Object("moRefSwiftDimHandle_c").Fill("obj skip32 instance skip19 obj skip12");
  Object("moRefSwiftDim1E_c").Fill("u32 obj*2 skip16 obj u16 u8").F64(0, 0, 1.0001, 1).Zeros(3 + 24 + 2);
  FeatureReference("moSwiftFeatEntRef_c", feature);
  Zeros(8 + 6).U16(12, 11, 0).Fill("str*4 skip56");
  for (const double number : points) F64(number);
  Zeros(8 * (12 - points.size()) + 28 + 38 + 28 + 8 + 8)
      .Fill("str obj*2")
      .U32(-1)
      .Fill("skip24 favourite skip8");
  U16(2, 3).Fill("skip182 str*4 skip92 str*2 skip12 str skip40 str");
  own();
}

void AnnotationWriter::Plane(int id, int geometry) {
  Object("moSwiftPlane_c").Feature(u"Plane", id).Fill("featuretail skip8 str*2 u32").U16(1);
  Object("moSwiftFPlaneRef_c").U32(geometry, 0).Object("moSwiftFPlaneRef_c").U32(9, 0);
}

void AnnotationWriter::Pattern(int id, std::initializer_list<int> members) {
  Object("moSwiftPattern_c")
      .Feature(u"Pattern", id)
      .Fill("featuretail skip8 str*2 u32")
      .Count(members.size());
  for (const int member : members) FeatureReference("moSwiftFeatureRef_c", member);
  Zeros(28);
}
