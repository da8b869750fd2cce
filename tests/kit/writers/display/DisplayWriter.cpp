#include "kit/writers/display/DisplayWriter.h"

#include <bit>

#include "archive/LayoutText.h"
#include "kit/writers/streams/ConfigurationWriter.h"
#include "platform/Text.h"

void WriteLook(ArchiveWriter& out, const TestLook& look) {
  out.U32(look.colour, 0, 0).String(u"").String(look.material).F64(1, 1, 0.5, 0.25, 0, 0);
  out.U32(look.texture.has_value());
  if (look.texture) out.Zeros(104).String(*look.texture).Fill("skip22 [>14000 u32]");
  out.Fill("u32*5 str u32*2 [>13000 str] [>14000 u32] u32 str").U32(!look.isAvailable).Fill("u32 str u32*2");
  if (out.Parser().Version() > 5000) out.U32(look.lastWord).Fill("[>9000 u32] [>10000 u32]");
}

void DisplayWriter::Look(const std::optional<TestLook>& look) {
  look ? WriteLook(Object("moVisualProperties_c"), *look) : static_cast<void>(Null());
}

void DisplayWriter::Words(const std::vector<std::uint32_t>& words) {
  U32(words.size());
  for (const std::uint32_t word : words) U32(word);
}

DisplayWriter& DisplayWriter::Begin() {
  Zeros(88).Object("uiUserModelEnv_c").Zeros(20).Object("uiLineFontMgr_c").U16(1);
  String(u"Visible").Object("uiLFConfig_c").String(u"Solid").Zeros(30).U16(2);
  Object("moAmbientLight_c").Fill("skip44 str*2 skip40");
  Object("moPointLight_c").Fill("skip44 str*2 skip92");
  Look(TestLook{0xC0C0C0});
  return *this;
}

DisplayWriter& DisplayWriter::Facets(const TestFace& face) {
  U32(1, face.facetCount.value_or(face.strips.size()), 4, 8, 2);
  Words(face.strips);
  auto next = face.points.begin();
  for (const int count : {face.vertices, face.normals}) {
    U32(12, 100, 2, count);
    for (int i = 0; i < count; ++i) {
      const auto point = face.points.empty() ? std::array<float, 3>{static_cast<float>(i)} : *next++;
      for (const float coordinate : point) U32(std::bit_cast<std::uint32_t>(coordinate));
    }
  }
  U32(4, 8, 2);
  Words(face.codes);
  U32(0, 0, 0, 0, 0).F64(0, 1, 2, 3, 4, 5, 6, 7, 8, 9).Zeros(56).U32(1);
  Words(face.colours);
  Zeros(112).U32(1).Fill("[>14000 u16] skip8 [>15000 skip16]");
  return *this;
}

void DisplayWriter::Face(const TestFace& face, bool withFacets) {
  Object("uoTempFaceTessData_c");
  if (withFacets) Facets(face);
  U32(face.entries.size());
  for (const TestEntry& entry : face.entries) {
    U32(entry.displayState);
    Look(entry.look);
  }
  U32(0, 0, face.entries.size());
  for (const TestEntry& entry : face.entries) U32(entry.displayState, entry.origin);
  U32(0, 1).Fill("[>13000 u32] [>14000 u32]");
}

DisplayWriter& DisplayWriter::Bodies(const std::vector<TestDisplayBody>& bodies, bool withFacets) {
  Count(bodies.size());
  for (const TestDisplayBody& body : bodies) {
    if (body.id == 0) {
      Null();
      continue;
    }
    Object("uoTempBodyTessData_c").Count(body.faces.size());
    for (const TestFace& face : body.faces) Face(face, withFacets);
    U32(0, body.id, 0, body.entries.size());
    for (const TestEntry& entry : body.entries) {
      U32(entry.displayState).Object("uoBodyPropInfo_c");
      Look(entry.look);
      Zeros(16);
    }
    Fill("u32 str u32");
  }
  U32(0, 0, 0, 0, 1, 0).Fill("u32 str skip92 [>14000 u8]");
  return *this;
}

DisplayWriter& DisplayWriter::BeginComponent(std::u16string_view name) {
  Object("uoTempAssemblySHDData_c").String(name).Zeros(114).Null().Fill("str skip12 str*2 u32*2").U32(6);
  Fill("skip48 str*4 skip50 str u32*2 [>15000 u32 str]");
  return *this;
}

DisplayWriter& DisplayWriter::EndComponent(int count, const std::function<void()>& inside) {
  U32(0).Count(count);
  inside();
  Null().U16(0, 0).U32(0, 1, 0);
  return *this;
}

DisplayWriter& DisplayWriter::End(const std::vector<std::u16string>& names, bool isRich) {
  U32(isRich);
  if (isRich) {
    Object("moSketchBitmap_c").Fill("feature featuretail u32");
    Object("moSketchBitmapData_c").Fill("skip60 str u32*2 skip17 u32");
    Fill("u32 u8 transform");
  }
  U32(0, isRich);
  if (isRich) {
    Fill("obj skip16 str skip12");
    WriteRenderScene(*this);
  }
  Zeros(20).U32(names.empty() ? 0 : names.size() - 1);
  for (const std::u16string& name : names) {
    String(name);
    if (&name == &names.front()) U32(0);
  }
  if (!names.empty()) U32(0);
  return *this;
}

void WriteRenderScene(ArchiveWriter& out) {
  out.Object("pwSceneData_c").Fill("str*3 skip16 u32 skip96 str skip64 str skip112 [>4700 u32] [>6000 u32]");
  out.Fill("u32 skip84 transform").Object("moCompFace_c").Fill("obj u32*2 contextend u8 obj u16");
  out.Fill("skip56 [>6000 skip24 transform]");
}

DocumentWriter WithList(const DisplayWriter& list, DocumentType type, std::uint8_t stamp) {
  const std::int32_t version = list.Parser().Version();
  return DocumentWriter(version, type)
      .Add(u"_DL_VERSION_" + ToWide(version) + u"/DLUpdateStamp", {stamp, 0, 0, 0})
      .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(version, {{u"b", 2}, {u"c", 3}, {u"a", 0}}).Data())
      .Add(u"Contents/DisplayLists", list.Data());
}
