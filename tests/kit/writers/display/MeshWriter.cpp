#include "kit/writers/display/MeshWriter.h"

#include <bit>

#include "archive/LayoutText.h"
#include "kit/writers/Packing.h"
#include "kit/writers/models/PartWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"
#include "platform/Text.h"

MeshWriter& MeshWriter::Graphics(int id, const std::vector<TestFace>& items,
                                 const std::vector<TestGroup>& groups) {
  Object("moFolder_c").Feature(u"earlier");
  Object("moPictureFeature_c").Feature(u'F' + ToWide(id), id).U32(items.size());
  for (const TestFace& item : items) Facets(item).U32(1, &item - items.data());
  U32(groups.size());
  for (const TestGroup& group : groups) {
    F64(1, 0, 0, 0, 1, 0, 0, 0, 1, 7, group.x, 0, 0, 1, 0);
    for (const auto& list : {group.groups, group.items}) {
      U32(list.size());
      for (const std::uint32_t index : list) U32(index);
    }
  }
  Zeros(112);
  return *this;
}

MeshWriter& MeshWriter::Container(const TestMeshFlags& feature, const std::vector<TestMeshFlags>& bodies) {
  const auto begin = [&](std::string_view className, int id) {
    Object(className)
        .Object("moNodeName_c")
        .String(u'F' + ToWide(id))
        .U32(0, 0x40000000, id)
        .Fill("u32 str skip6");
  };
  const auto state = [&](const TestMeshFlags& it) {
    U32(it.suppressed).Fill("skip39 str").U8(0).U32(0xFFFF).U8(3).U32(-1, -1).Zeros(46).U32(1, 0);
  };
  begin("moMeshFeatureContainer_c", feature.id);
  U16(bodies.size());
  for (const TestMeshFlags& body : bodies) {
    begin("moMeshBodyFeature_c", body.id);
    Zeros(6);
    state(body);
    Zeros(202).U32(&body - bodies.data() + 1, body.last);
  }
  Zeros(4);
  state(feature);
  Zeros(80).U32(feature.last);
  return *this;
}

MeshWriter& MeshWriter::Macro(std::u16string_view name, const std::vector<std::u16string>& groups) {
  if (Data().empty()) Object("moAttribute_c").Feature(u"earlier");
  Object("moMacroFeature_c").Object("moNodeName_c").String(name).Fill("skip12 nodeend u32 obj");
  Count(groups.size());
  for (const std::u16string& group : groups) Object("moAttribute_c").Feature(group);
  return *this;
}

MeshWriter& MeshWriter::Items(const std::vector<TestMesh>& items) {
  U32(items.size());
  for (const TestMesh& item : items) Item(item, static_cast<int>(&item - items.data()) + 1);
  return *this;
}

void MeshWriter::Item(const TestMesh& mesh, int number) {
  U32(1, 1)
      .F64(5, 1, 2, 3, 4, 5, 6, 7, 8, 9)
      .U32(number)
      .Fill("str*2 skip36 str*2 skip24 [>12000 u32] [>13000 u32]");
  U32(1).F64(0).U32(4);
  for (int i = 0; i < 4; ++i) {
    Zeros(12).U32(mesh.hasVertexNormals ? 0x203 : 0x201, mesh.hasVertexNormals ? 8 : 5).F64(i, 0, 0);
    if (mesh.hasVertexNormals) F64(10 + i, 0, 0);
    F64(0.5, 0.5);
  }
  Zeros(12).U32(mesh.isIndexList ? 0 : -1);
  if (mesh.isIndexList) {
    U32(0, 0, 7, 0, 1, 2, 2, 1, mesh.corner, 99, 1, 0, 1).Fill("[>15000 u32] [>10000 skip16]");
  } else {
    Fill("skip12 [>15000 {u32: u32 {u32: f64}} {u32: skip12} {u32: u32 str}] [>10000 [<=15000 skip12]]", 1)
        .U32(2);
    for (const int index : {0, 1}) Facet(mesh, index);
  }
  Fill("skip20 [>10000 u32] [>13000 u32]").U32(1).Zeros(96);
  const bool hasColour = mesh.redFrom && Parser().Version() > 11000;
  if (hasColour) U32(8, 1);
  F64(mesh.redFrom ? 255.0 / 256 : 0).Fill("u32 str*2 u32").U32(2, 2, mesh.redFrom.value_or(0));
  Fill("[>15000 skip8] u32").U32(2).Null().Object("moVisualProperties_c");
  WriteLook(*this, {});
}

void MeshWriter::Facet(const TestMesh& mesh, int index) {
  const std::uint8_t flags = mesh.facetFlags[index];
  Zeros(16).U32(0x400 | flags, 0);
  if (flags & 2) F64(20 + index, 0, 0);
  if (flags == 8) F64(513.5);
  F64(0, 0, 0);
  for (const std::uint32_t corner : index == 0 ? std::array{0u, 1u, 2u} : std::array{2u, 1u, mesh.corner})
    U32(corner).Zeros(16).U32(1).F64(0);
}

MeshWriter& MeshWriter::Text(std::u16string_view text) {
  U32(2 * text.size());
  for (const char16_t unit : text) U16(unit);
  return *this;
}

void MeshWriter::Float(float x) { U32(std::bit_cast<std::uint32_t>(x), 0, 0); }

MeshWriter& MeshWriter::BeginScans(int count) {
  Zeros(52);
  Text(u"title").U32(1);
  Text(u"more").Zeros(32).U32(1, count);
  return Text(u"a").Text(u"b");
}

void MeshWriter::ScanHead(std::u16string_view name, int id) {
  const Buffer packed = PackInChunks(ArchiveWriter().U32(0, 1).String(u"x").U32(0, id).Data());
  Text(name).U32(packed.size()).Zeros(16).Append(Bytes(packed).subspan(16)).Zeros(3);
}

MeshWriter& MeshWriter::ScannedMesh(std::u16string_view name, int id, std::uint32_t corner) {
  Text(u"$Mesh Begin").ScanHead(name, id);
  U32(0, 0);
  Text(u"Attributes:1").Text(u"key").Zeros(7);
  Text(u"value").Text(u"a:b Vertices: +4").U32(0);
  for (const float x : {0, 1, 2, 3}) {
    Zeros(3);
    Float(x);
  }
  Text(u"Facets:2").Float(20);
  U32(0, 1, 2, 0, 0, 0);
  Float(21);
  U32(2, 1, corner, 0, 0, 0);
  return Text(u"$Mesh End");
}

MeshWriter& MeshWriter::PointCloud(std::u16string_view name, int id) {
  Text(u"$Mesh or Point Cloud Begin").ScanHead(name, id);
  U32(0);
  Text(u"no attributes").Text(u"Points:3");
  for (const float x : {7, 8, 9}) {
    Zeros(3);
    Float(x);
    Zeros(12);
  }
  return Text(u"$Point Cloud End");
}

MeshWriter& MeshWriter::Group(std::u16string_view name, int id, const std::vector<std::uint32_t>& facets) {
  Text(u"$Sub Mesh Begin").Zeros(12);
  ScanHead(name, id);
  U32(1);
  Text(u"Attributes:0").Text(u"Facets:" + ToWide(std::ssize(facets)));
  for (const std::uint32_t facet : facets) U32(facet);
  return Text(u"$Sub Mesh End");
}

DocumentWriter WithFeatures(const MeshWriter& features) {
  const std::int32_t version = features.Parser().Version();
  return DocumentWriter(version)
      .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(version, {{u"a", 2}}).Data())
      .Add(version > 10000 ? u"Contents/Config-2-ModelHeader" : u"Contents/Config-2",
           ConfigStream(version, {}))
      .Add(u"Contents/Config-2-ResolvedFeatures", features.Data());
}
