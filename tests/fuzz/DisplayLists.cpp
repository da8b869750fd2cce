/*
 * Reads damaged display lists of a part and of an assembly. Each seed is read both as a part and
 * as an assembly, in three versions, so a reader also meets lists of the wrong kind.
 */
#include "display/DisplayList.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/display/DisplayWriter.h"

namespace {

const std::vector<TestDisplayBody> kBodies = {
    {7, {{.entries = {{1, TestLook{1}, 0}}, .codes = {1, 2}, .colours = {1, 2, 3}}, {}}, {{1, TestLook{2}}}}};

Buffer Part() {
  DisplayWriter out(14000);
  out.Begin().Bodies(kBodies).End({u"a", u"b"}).Object("uoTempPartTessData_c");
  return out.Bodies(kBodies).U32(0).Data();
}

Buffer Assembly() {
  DisplayWriter out(14000);
  out.Begin().Count(1);
  out.BeginComponent(u"a-1@top").Object("uoTempPartTessData_c");
  // Taken right after the object is begun, while it is still the last one. The inner component
  // then refers to these bodies instead of holding its own.
  const std::uint32_t bodies = out.LastObject();
  out.Bodies(kBodies).EndComponent(1, [&] {
    out.BeginComponent(u"a-1@top/b-1@a").Reference(bodies);
    out.EndComponent();
  });
  return out.End().Data();
}

}  // namespace

FUZZ(DisplayLists, (std::vector<Buffer>{Part(), Assembly()})) {
  for (const int version : {2500, 14000, 16000}) {
    for (const DocumentType type : {DocumentType::Part, DocumentType::Assembly}) {
      CDataParser in(data, version);
      ReadDisplayLists(in, type, true);
    }
  }
}
