#include "kit/writers/models/AssemblyWriter.h"

#include <algorithm>
#include <map>

#include "archive/LayoutText.h"
#include "archive/RecordClasses.h"
#include "kit/writers/Packing.h"
#include "kit/writers/display/DisplayWriter.h"
#include "kit/writers/streams/HeaderWriter.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

std::string Attribute(const char* name, std::u16string_view value) {
  return std::string(" ") + name + "=\"" + WideToUtf8(value) + '"';
}

// Every name has the id 9.
void WriteChain(ArchiveWriter& out, std::u16string_view path) {
  const std::vector<std::u16string_view> names = Split(path);
  out.U16(0).Object("moExtFeatureList_c").U32(names.size());
  for (const std::u16string_view name : names) {
    out.Object("moExtFeature_c");
    out.Fill("obj*2 skip7 str [>8000 str] [>9000 str] [>12000 str] [>13000 str] skip5").U32(9);
    out.Object("moCStringHandle_c").String(name).Fill("obj u32");
  }
  out.Fill("u32 str u32");
}

void WriteState(ArchiveWriter& out, const TestRecord& record) {
  out.Object("moConfig_c").U32(2, 1, !record.isHidden, 0, !record.isSuppressed, 0, record.isFlexible);
  out.Fill("skip12 [>11000 u32] str u32").U32(record.isSkipped);
  out.Fill("skip8 [>5000 u32] [>11000 u32] [>12000 skip8]");
}

// What a flexible sub-assembly keeps of its components.
void WriteCaches(ArchiveWriter& out, const std::vector<TestRecord>& children) {
  if (children.empty()) return out.Fill("obj*2"), void();
  out.Null().Object("moFlexModelCacheData_c").Null().U32(0, 0).Object("suObList").U16(children.size());
  for (std::size_t i = 0; i < children.size(); ++i) {
    out.Object("moFlexCompCacheData_c").Fill("u32*2 u8 transform u8 [>15000 u32]");
  }
}

void WriteRecord(ArchiveWriter& out, const TestRecord& record) {
  WriteState(out.Object("moConfigObject_c"), record);
  if (record.path.empty()) {
    out.Null();
  } else {
    WriteChain(out.Object("moContextChainComponent_c").U16(0).Object("moReferenceChain_c"), record.path);
    out.Fill("u32 obj u32");
  }
  out.Fill("str u32");
  record.colour ? WriteLook(out.Object("moVisualProperties_c"), {*record.colour}) : void(out.Null());
  out.U16(0).U32(101, record.x.has_value());
  if (record.x) out.U8(0).F64(*record.x, 0, 0, 1).U8(0);
  out.U16(record.children.size());
  for (const TestRecord& child : record.children) WriteRecord(out, child);
  out.U8(record.overrides).Zeros(15);
  WriteCaches(out, record.children);
  out.Fill("[>9000 str] u16 [>12000 u16]").Zeros(record.unknownBytes);
}

void WriteSettings(ArchiveWriter& out, TestSettings settings) {
  const bool isOld = out.Parser().Version() <= 9000;
  const auto writeSchemes = [&] {
    out.U16(0, settings.hasScheme);
    if (settings.hasScheme) out.Object("moSwiftSchemaRef_c").String(u"Scheme").U32(1);
  };
  out.U8(isOld && settings.hasScheme, settings.hasDecal);
  if (settings.hasDecal) {
    if (!isOld) out.U32(0, 0);
    out.U16(1).Object("moDecalProperties_c").Fill(FindRecordClass("moDecalProperties_c")->layout);
  }
  if (!isOld) {
    writeSchemes();
    out.Fill("skip156 [>11000 skip8] [>12000 u32 u16] [>14000 u32]");
    return;
  }
  out.U8(0);
  if (settings.hasScheme) {
    writeSchemes();
    out.U32(1);
  }
  out.U32(0, settings.hasScene);
  if (settings.hasScene) WriteRenderScene(out.Null().Fill("skip24 [>5000 u32]"));
  out.Fill("skip52 [>4400 u32] [>4700 skip6] [>5000 skip8] [>6000 u32] [>7000 skip42] [>8000 skip12]");
}

void WriteConfiguration(ArchiveWriter& out, std::uint32_t id, TestSettings settings,
                        const std::vector<TestRecord>& records) {
  WriteConfigurationNode(out.Object("moConfiguration_c").Object("moNodeName_c").String(u"Default"), id);
  out.Fill(R"(
      str skip8 str skip8
      skip120 [>4400 skip8] [>5000 skip16 str*2 skip104] [>8000 u16] u32 obj
      u16*2 u32 obj u32)");
  WriteSettings(out, settings);
  WriteState(out, {});
  WriteState(out, {});
  out.Null().Null().U16(records.size() + 1, 0);
  WriteRecord(out, {});
  for (const TestRecord& record : records) WriteRecord(out, record);
  out.Fill("obj u16 [>5000 u32*2 obj]");
}

Buffer WriteHeader(const std::vector<TestComponent>& components) {
  HeaderWriter out(kAssemblyVersion);
  out.Object("suObList").Count(0).Zeros(8).Object("moExtObjectList_c");
  out.Count(static_cast<std::uint32_t>(std::ranges::count(components, true, &TestComponent::isVirtual)));
  for (const TestComponent& component : components) {
    if (component.isVirtual) out.External(component.path, u"", 1);
  }
  return out.Data();
}

}  // namespace

std::string TestAssembly::Xml() const {
  std::map<std::u16string, std::size_t> keys;
  std::string files, models, instances;
  for (int id = 1; const TestComponent& it : components) {
    const auto [known, isNew] = keys.emplace(it.path, keys.size() + 1);
    const std::u16string key = ToWide(known->second);
    if (isNew) {
      const bool isAssembly = DocumentTypeOf(it.path) == DocumentType::Assembly;
      files += "<swFile" + Attribute("id", key) + Attribute("swDocType", isAssembly ? u"ASSEMBLY" : u"PART") +
               Attribute("swPath", it.path) + "/>";
      models += "<swModel" + Attribute("id", key) + Attribute("swFileRef", key) +
                R"( swConfigurationName="Default" swLastModifiedStamp="100"/>)";
    }
    const std::size_t hyphen = it.name.rfind(u'-');
    instances +=
        "<swReference" + Attribute("swName", it.name.substr(0, hyphen)) +
        Attribute("swReferenceNumber", it.name.substr(hyphen + 1)) + Attribute("swID", ToWide(id++)) +
        Attribute("swModelRef", key) + Attribute("swHidden", it.isHidden ? u"YES" : u"NO") +
        Attribute("swIsVirtualComponent", it.isVirtual ? u"YES" : u"NO") +
        R"( swSuppressed="NO" swTransform="1 0 0 0 0 1 0 0 0 0 1 0 )" + std::to_string(it.x) + R"( 0 0 1"/>)";
  }
  return "<root><files>" + files + "</files><models>" + models + R"(<swModel id="0">)" + instances + more +
         R"(</swModel></models><all><one swID="0" swModelRef="0"/><one swID="1" swModelRef="0"/></all></root>)";
}

Buffer TestAssembly::Configurations() const {
  ArchiveWriter out(version);
  WriteConfigurationNode(out.Object("moConfigurationMgr_c").Null(), 0);
  WriteConfiguration(out, 0, settings, records);
  out.Zeros(unknownBytes).Reference(4).U32(2).U16(!recordsOfParent.empty());
  if (!recordsOfParent.empty()) WriteConfiguration(out, 1, {}, recordsOfParent);
  return out.Fill("u32*2 str").Data();
}

Buffer TestAssembly::Attachments() const {
  ArchiveWriter out(kAssemblyVersion);
  std::map<std::u16string, std::uint32_t> chains;
  out.Object("moAttachment_c").U32(0).Object("suObArray").U16(changes.size());
  for (const TestChange& change : changes) {
    out.Object("moComponentAttachment_c").Object("moChainComponent_c").U16(0);
    if (chains.contains(change.path)) {
      out.Reference(chains[change.path]);
    } else {
      chains[change.path] = out.Object("moReferenceChain_c").LastObject();
      WriteChain(out, change.path);
    }
    const std::u16string stream = change.stream.empty() ? u"__NullBody__" : change.stream;
    out.U32(0).Object("suObList").U16(1).Object("moNullAttribute_c").String(stream).U32(0);
    if (change.stream.empty()) out.Null().Object("suObList").U16(1);
    out.Object("moReplaceBodyPosition_c")
        .U32(change.position.level, change.position.index, change.position.atomId);
    if (!change.stream.empty()) out.Null();
    out.U32(0, 0, change.placeInPartition).String(stream);
    hasPartitions ? out.U32(0, 0, change.state).Zeros(20) : out.Zeros(32);
  }
  return out.Data();
}

void WriteComponentReference(ArchiveWriter& out, std::u16string_view name, std::uint32_t id,
                             std::uint32_t document, std::uint32_t stamp) {
  out.Object("moReference_c").Feature(name, id).Fill("featuretail").U8(1).U8(0).F64(2, 0, 0, 1);
  out.Fill("u8 [>2800 u8]").Reference(document).U16(0, 1).U32(stamp).String(u"Long").U32(3);
}

DocumentWriter TestAssembly::Write() const {
  std::vector<TestConfiguration> all{{.name = configuration, .parentId = recordsOfParent.empty() ? -1 : 1}};
  if (!recordsOfParent.empty()) all.insert(all.begin(), {u"Parent", 1});
  const std::string xml = Xml();
  DocumentWriter writer(kAssemblyVersion, DocumentType::Assembly);
  writer.Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(kAssemblyVersion, all).Data());
  writer.Add(u"Contents/CMgr", Configurations());
  if (hasAttachments) writer.Add(u"Contents/Config-0-Attachment", Attachments());
  writer.Add(u"Header2", WriteHeader(components))
      .Add(u"Contents/Config-0-ModelHeader", WriteHeader(components));
  if (hasXml) writer.Add(u"swXmlContents/COMPINSTANCETREE", {xml.begin(), xml.end()});
  return writer;
}

DocumentWriter WritePart(const Buffer& partition, std::uint32_t stamp) {
  return DocumentWriter(kAssemblyVersion)
      .Add(u"Contents/CMgrHdr2",
           WriteConfigurationHeader(kAssemblyVersion, {{.name = u"Default", .stamp = stamp}}).Data())
      .Add(u"Contents/Config-0-Partition", PackInChunks(partition));
}
