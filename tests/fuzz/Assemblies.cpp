/*
 * Gives one block of bytes to the readers of an assembly's XML, component lists, attachments and
 * references. The seeds come from one small assembly with an axle and a wheel, and each reader
 * also gets the seeds meant for the others.
 */
#include "config/Header.h"
#include "config/assembly/ComponentLists.h"
#include "config/assembly/ComponentTree.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/models/AssemblyWriter.h"

namespace {

Buffer References() {
  ArchiveWriter out(kAssemblyVersion, 6);
  out.Object("moNodeName_c").String(u"").U16(2);
  for (const auto* name : {u"wheel-1", u"wheel-2"}) WriteComponentReference(out, name, 1, 4);
  return out.Data();
}

std::vector<Buffer> Seeds() {
  TestAssembly assembly{{{u"axle-1", u"axle.sldasm"}}};
  assembly.records = {
      {.path = u"axle-1", .isFlexible = true, .colour = 1, .x = 1, .children = {{u"wheel-1@nut-1"}}}};
  assembly.recordsOfParent = assembly.records;
  assembly.changes = {{u"axle-1@wheel-1", u"Config-0_caBody_1"}, {u"axle-1@wheel-1", u""}};
  assembly.more = R"x(<l><swUserComponent swValue="[1][][(1,2,3)][]"/><swProperty swColor="1 2 3 4"/></l>)x";
  const std::string xml = assembly.Xml();
  std::vector<Buffer> seeds{
      {xml.begin(), xml.end()}, assembly.Configurations(), assembly.Attachments(), References()};
  // The attachments are already among the seeds as they were before this was set, so both forms
  // are tried.
  assembly.hasPartitions = true;
  seeds.push_back(assembly.Attachments());
  return seeds;
}

}  // namespace

FUZZ(Assemblies, Seeds()) {
  ReadComponentXml(data, 0);
  DocumentHeader header;
  header.references.resize(1);
  for (const int version : {3100, 4400, kAssemblyVersion}) {
    // Being const, the parser is not moved by a reader, and each one starts at the first byte.
    const CDataParser in(data, version);
    ReadComponentLists(in);
    ReadAttachments(in, false);
    ReadAttachments(in, true);
    MakeComponentTree(ReadReferenceList(in, header), header);
  }
}
