/*
 * Gives the same bytes to the readers of the document header, version history, biography and
 * units, at an old and a newer version. Each seed is a sound stream for one of them, so the other
 * three meet well-formed data of a foreign kind.
 */
#include "archive/LayoutText.h"
#include "config/Header.h"
#include "config/Units.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/streams/HeaderWriter.h"
#include "streams/Biography.h"
#include "streams/VersionHistory.h"

namespace {

Buffer Header(int version) {
  HeaderWriter out(version);
  out.Object("suObList").Count(2);
  out.Named(1, u"Boss", {{0, 5}, {1, 6}});
  out.Named(2, u"Hole", {{0, 5}, {2, 6}});
  out.U32(0, 0).Object("moExtObjectList_c").Count(2);
  out.External(u"C:\\pin.sldprt", u"pin", 3);
  // The same entry twice over, so that the seed has a duplicate.
  out.External(u"C:\\pin.sldprt", u"pin", 3);
  out.U32(9);
  out.External(u"C:\\box.sldasm", u"box", 1);
  return out.U32(0, 1).Data();
}

Buffer History() {
  ArchiveWriter out;
  out.Object("moVersionHistory_c").U32(2).U16(0);
  out.Zeros(8).String(u"").U16(373, 0).U32(1997012).U16(3);
  out.Zeros(8).String(u"").U16(4400, 0).Object("moDateCodeHistory_c").U32(2, 2010018, 2010281).U16(0);
  return out.Data();
}

Buffer Biography() {
  ArchiveWriter out;
  out.Object("moBiography_c").U32(1, 4400).Fill("u32*8 str u16");
  for (int i = 0; i < 2; ++i) out.Fill("u32*3 str u32*3 str u32*3 str u32*3 str u32*3 str u32*3 str u32*3");
  return out.Data();
}

Buffer UnitsTable() {
  ArchiveWriter out(9000);
  out.Object("moUnitsTable_c").Count(2);
  // Both records share one layout and end with a null object.
  for (const char* record : {"moLengthUserUnits_c", "moDensityUnits_c"}) {
    out.Object(record).Fill("u32*2 f64 u32*2 f64 u32*4 skip14 u16").Null();
  }
  return out.U8(0).U32(0).U16(0).Data();
}

}  // namespace

// The parentheses keep the preprocessor from taking the commas between the braces for separators
// of macro arguments.
FUZZ(Streams, (std::vector<Buffer>{Header(2800), Header(9000), History(), Biography(), UnitsTable()})) {
  for (const int version : {2800, 9000}) {
    // Constant, so that no reader can move the position from which the next one starts.
    const CDataParser in(data, version);
    ReadDocumentHeader(in);
    ReadVersionHistory(in);
    ReadBiography(in);
    ReadUnits(in);
  }
}
