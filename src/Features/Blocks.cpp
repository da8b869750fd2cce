#include <algorithm>

#include "archive/Archive.h"

// The blocks that depend on what kind of object they meet.
namespace {

bool Is(const su_CObject* object, std::string_view className) { return object && object->Is(className); }

// What a reference dimension measures.
void ReadMeasured(su_CArchive& in) {
  in.Pass("u32 obj obj<moDimTolerance_c> u32*2 [>2200 u32 [>3400 u32]]");
  if (in.Version() > 3800 && Is(in.ReadObject(), "moSwiftDispAnchor_c")) in.Pass("[>4400 u32]");
  in.Pass(
      "[>9000 skip2] ?u8(skip72) skip32 u8 ?u8(skip24) a:u8 [>3400 ?a(skip24)] u32 obj<moDimPlaneEntTag_c>"
      " u32 obj u32 [>2500 u32 [>3400 u32]]");
}

// What refers to geometry begins with the entity of a component.
void ReadWrapper(su_CArchive& in) {
  const su_CObject* wrapped = in.ReadObject();
  in.Pass("u16 obj u32*2 ?u16(transform) ?u16(transform) u32*4 stamp");
  if (Is(wrapped, "moCoordSysRef_w")) in.Pass("[>4100 u32*2 ?u8=1(skip72) skip25]");
}

void ReadExtension(su_CArchive& in) {
  const su_CObject* reference = in.ReadObject();
  in.Pass("[>2200 u16] u32 [<4401 u32]");
  if (Is(reference, "moSingleFaceRef_w")) in.Pass("[<5000 u32 obj<moSkIsoCurveInfo_c> skip12]");
  in.Pass("[>3400 [<4401 u16]]");
  if (Is(reference, "moSketchExtRef_w")) {
    in.Pass("[>=4401 [>=12001 obj u16] [<12001 u32] [>=7001 obj u16] [<7001 u32]]");
  }
  in.Pass("str");
}

// The content of an annotation begins with the points that it is attached to.
void ReadAnnotation(su_CArchive& in) {
  in.Pass("obj<moNodeName_c> u32*3 u16 [>5000 u16 [>9000 str] u16] obj<moDetailFolder_c>");
  const auto points = in.ReadObjects();
  const auto isDimPoint = [](const su_CObject* point) { return Is(point, "moDimPoint_c"); };
  in.Skip(36 * std::count_if(points.begin(), points.end(), isDimPoint));
  in.Pass("{u32: u32}");
  if (in.Version() <= 3800) return;
  in.Skip(4);
  const su_CObject* anchor = in.ReadObject();
  if (isDimPoint(anchor)) return in.Pass("u32 [>4100 skip32]");
  if (!Is(anchor, "moSwiftDispAnchor_c")) return;
  const su_CObject* point = in.ReadObject();
  if (point && !point->Is("moGtolPoint_c")) in.Pass("[>4100 skip32] u32");
  in.Pass("obj");
}

// Where and how an annotation is shown.
void ReadAnnotationDisplay(su_CArchive& in) {
  in.Pass(
      "u16 obj<moDetailFolder_c> u16 obj skip29 [>3800 u32] u16 u32 [>2500 ?obj(u16) [>3400 u32 [>3800 u32]]]"
      " u32*2 skip24 ?u32(arr) u32 [>2500 skip26] [>2800 transform {u32: u32} skip13 [>3100 u32]]");
  if (in.Version() <= 3400) return;
  const su_CObject* anchor = in.ReadObject();
  if (Is(anchor, "moSwiftDispAnchor_c") && Is(in.ReadObject(), "moDimPoint_c")) in.Pass("[=3800 skip8]");
  if (!anchor || anchor->Is("moGtolPoint_c")) in.Skip(8);
  in.Pass(
      "?obj(skip10) u16 [>3800 skip44 [>4100 u32 [>6000 skip22 [>7000 skip4 [>10000 skip4 [>13000 "
      "skip152]]]]]]");
}

void ReadNotesArea(su_CArchive& in) {
  if (Is(in.ReadObject(), "moFtrFolder_c")) return in.Skip(4);
  in.Pass("skip12 [>10000 skip4]");
}

void ReadSceneLights(su_CArchive& in) {
  const auto count = in.Read<std::int32_t>();
  for (std::int32_t i = 0; i < count && !in.Spent(); ++i) {
    in.Pass("u32*4 obj");
    in.Skip(i == 6 ? 32 : i == 7 ? 36 : 76);
  }
}

// A list of words that ends with a 0, if it does not end by itself.
void ReadWords(su_CArchive& in) {
  const auto count = in.Read<std::int32_t>();
  if (count == 0) in.Skip(4);
  for (std::int32_t i = 0; i < count && in.Read<std::uint32_t>() != 0; ++i) {
  }
}

// A part ends with its material, an assembly with what it cuts.
void ReadGeometryData(su_CArchive& in) {
  if (!Is(in.Root(), "moPart_c")) {
    return in.Pass("?u8(skip80) [>6000 ?u8(skip80)] [>9000 {u16: str*2} {u16: str*2}] [<=9000 u32]");
  }
  in.Pass(
      "obj<gcXhatch_c> obj<moMaterial_c> [>3400 obj<uoModelData_c>] [<=3400 obj<uoPart_c>] {u32: "
      "geometryitem}"
      " [>3400 u32] [>4100 u32] [>10000 u32] u32*2");
}

constexpr struct {
  std::string_view name;
  void (*read)(su_CArchive& in);
} kBlocks[] = {
    {"annotation", ReadAnnotation},   {"annotationdisplay", ReadAnnotationDisplay},
    {"extension", ReadExtension},     {"geometrydata", ReadGeometryData},
    {"measured", ReadMeasured},       {"notesarea", ReadNotesArea},
    {"scenelights", ReadSceneLights}, {"words", ReadWords},
    {"wrapper", ReadWrapper},
};

}  // namespace

void ReadBlock(su_CArchive& in, std::string_view name) {
  for (const auto& block : kBlocks) {
    if (block.name == name) return block.read(in);
  }
  in.Refuse("no layout for " + std::string(name));
}
