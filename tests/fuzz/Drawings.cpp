/*
 * Puts damaged bytes through the readers of a drawing: its display list, its VB lists, layers,
 * model references, OLE items, bitmaps and text elements. The display list and the VB lists are
 * needed together to build a view, so Build takes both, and one of them is sound while the other
 * is damaged. The contents are then walked through, since building them alone would not read their
 * points.
 */
#include "archive/LayoutText.h"
#include "document/OleItems.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/display/DrawingWriter.h"
#include "sheets/Contents.h"
#include "sheets/Layers.h"
#include "sheets/ModelReferences.h"
#include "sheets/Pictures.h"
#include "sheets/Sheets.h"
#include "sheets/TextElements.h"

namespace {

Buffer DisplayList() {
  // One entry of each kind the writer offers here, reused for the sheet and the view, so that
  // damage can reach any of them.
  Entries all;
  all.Group(1, 0).Style(1).Layer(2, {5, 5}).Format(u"a,b").Point(1).Line(1).Arc(1).Conic(1, 1).Text(1);
  all.Polyline({1, 2}).Arrow({1}).Symbol(1, Entries().Arc(2)).Mark(16).Mark(20).Line(2).Mark(17);
  all.Entry(11).String(u"link");
  const TestView view{
      .modeA = 1, .first = all, .crop{1}, .breaks{{1}}, .usual{{0, u"a", 1}}, .changed{{1, u"b", 2}}};
  return TestDisplayList{{{all}}, {view}, {0}}.Write();
}

Buffer VBLists() {
  const std::vector<TestItem> items = {{{1, 2}}, {{3}, 1, u"HIDDEN"}};
  // The same items fill every group of the node, and the node is used for two parts.
  const TestNode part{items, items, items, items, items, items, 1};
  return WriteVBLists({{.tangent = items, .hatchLoops = items, .parts{part, part}}}, [](DisplayWriter& out) {
    out.Null().Count(1);
    out.BeginComponent(u"a-1@top").Object("uoTempPartTessData_c");
    out.Bodies({{7}}).EndComponent();
  });
}

Buffer Definition() {
  ArchiveWriter out;
  out.Object("moLayerMgr_c").U32(1).Object("moLayer_c").Fill("str*2 skip15 obj u16");
  out.Object("moLayerMask_c").U32(1, 0, 3);
  for (const auto* name : {u"a-1", u"a-2"}) WriteModelReference(out, name, 1, 0, 0);
  return out.Data();
}

Buffer Text(std::string_view text) { return Buffer(text.begin(), text.end()); }

// These are seeds and also the sound partners in Build, so they are kept rather than written again
// for each run.
const Buffer kDisplayList = DisplayList(), kVBLists = VBLists();
const Buffer kNotes =
    Text(R"(<a><b objID="1"><Text_Element Text="$-c-$&lt;model_name>d&lt;/model_name>"/></b></a>)");

// The last point reaches farthest, so a count larger than the data shows up here. Without the
// check, size() - 1 would name a point that an empty list does not have.
void Touch(const DrawingOutline& outline) {
  if (outline.points.size() > 0) outline.points[outline.points.size() - 1];
  if (outline.style) outline.style->LineStyleIndex();
}

// Sheets need only their own record, but a view also takes the node of the VB lists and the line
// fonts of the display list, so both lists have to live until the loops are done.
void Build(Bytes displayList, Bytes lists, std::int32_t version) {
  const DrawingDisplayList list{CDataParser(displayList, version)};
  const CVBLists nodes(CDataParser(lists, version), version);
  const auto touch = [](const DrawingContents& contents) { std::ranges::for_each(contents.entities, Touch); };
  for (const DrawingSheetRecord& sheet : list.Layers().sheets) touch(ContentsOf(sheet));
  for (const DrawingViewRecord& view : list.Layers().views)
    touch(ContentsOf(view, nodes.Node(0), list.LineFonts()));
}

}  // namespace

FUZZ(Drawings, (std::vector<Buffer>{kDisplayList, kVBLists, Definition(), kNotes})) {
  // Names a-2 but not a-1, while Definition() writes both, so a reference can be met with a
  // keyword and without one.
  static const Keywords keywords(Text(R"(<Keywords><Reference id="2" Name="a-2"/></Keywords>)"));
  for (const int version : {4100, kDrawingVersion}) {
    Build(data, kVBLists, version);
    Build(kDisplayList, data, version);
    const CDataParser in(data, version);
    ReadLayers(in);
    ReadModelReferences(in, keywords);
    ReadOleItems(in);
  }
  // Neither of these depends on a version, so they stand outside the loop.
  MakeBitmapFile(CDataParser(data), 3, data.size() / 10);
  TextElements{data};
}
