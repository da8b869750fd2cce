#include "schema/language/Statements.h"

#include <algorithm>
#include <utility>

#include "Features/annotations/Style.h"
#include "Features/sketches/SketchRecord.h"
#include "archive/LayoutText.h"
#include "platform/Text.h"
#include "schema/language/Interpreter.h"
#include "schema/language/Words.h"

namespace {

bool IsInside(const Interpreter& it, Definition::Role role) {
  const Interpreter::Frame* frame = &it.Current();
  while (frame && frame->definition.role != role) frame = frame->outer;
  return frame;
}

void PassStyles(Interpreter& it, std::int64_t count, Layout end) {
  it.In().Times(count, [&] {
    it.In().Names().Read(it.In());
    ReadStyleBlock(it.In());
    it.Pass(end);
  });
}

// By the kind of an element: the structures of its callout on the near and on the far side.
constexpr std::string_view kCallouts[][2] = {
    {"advHoleWzdCBoreElmt_st", "advHoleWzdFarSideCBoreElmt_st"},
    {"advHoleWzdCSinkElmt_st", "advHoleWzdFarSideCSinkElmt_st"},
    {"advHoleWzdStraightElmt_st", "advHoleWzdFarSideStraightElmt_st"},
    {"advHoleWzdStraightThreadedElmt_st", "advHoleWzdFarSideStraightThreadedElmt_st"},
    {"advHoleWzdTaperThreadedElmt_st", "advHoleWzdFarSideTaperThreadedElmt_st"},
};

}  // namespace

// Within a case only the lists of tags are read; one that is not all null ends the object.
void RunCase(Interpreter& it, std::int64_t&) {
  su_CArchive& in = it.In();
  const std::int64_t size = it.Argument();
  if ((size != 2 && size != 4) || (size == 2 ? in.Read<std::uint16_t>() : in.Read<std::uint32_t>()) == 0)
    return it.PassLines(3);
  const std::vector<Statement>& statements = it.Current().definition.statements;
  const std::size_t first = it.Current().line + 1, extent = it.CurrentStatement().extent;
  for (std::size_t line = first; line < std::min(first + extent, statements.size()); ++line) {
    const Statement& statement = statements[line];
    for (int left = statement.word == &kWordOfShortCount ? in.Read<std::uint16_t>() : 0; left > 0 && in;
         --left) {
      if (ReadStoredTag(in)) return it.PassAllLines();
    }
  }
  it.PassLines(extent);
}

void PassThreadPlacements(Interpreter& it, std::int64_t& count) {
  if (it.Current().definition.role != Definition::Thread) return;
  it.hasThreads = count != 0;
  it.In().Times(count, [&] { it.Pass("transform"); });
  it.PassLines(count != 0 ? 2 : 3);
}

void PassDocumentProperties(Interpreter& it, std::int64_t&) { ReadStyleBlock(it.In()); }
void PassFavourites(Interpreter& it, std::int64_t& count) { PassStyles(it, count, "str u32"); }
void PassNoteFavourites(Interpreter& it, std::int64_t& count) {
  PassStyles(it, count, "str u32 [>10000 u32]");
}

void PassGreStream(Interpreter& it, std::int64_t&) {
  if (!Contains(it.In().ReadCString(), u"SWNGRE")) return;
  it.Pass(R"(
      [>8000 str] skip116 [>7000 skip8]
      [<=15000 ?u32({u32: skip28}) ?u32({u32: skip16})]
      [>15000 a:u32 ?a({a: skip24} skip24) b:u32 ?b({b: u32} u32)])");
  it.PassLines(it.In().Version() > 8000 ? 3 : 2);
}

void PassReplayedTransforms(Interpreter& it, std::int64_t&) {
  for (bool goesOn = true; goesOn;) {
    it.Pass("u32 transform");
    goesOn = it.In().Peek<std::uint32_t>() != 0;
    it.Pass("{u32: skip8}");
  }
}

// Nobody knows the layout for other numbers, or for a list that is announced and empty.
void PassBodyChoices(Interpreter& it, std::int64_t& has) {
  if (has == 0) return;
  has == 1 && it.In().Peek<std::int16_t>() > 0 ? it.Pass("{u16: obj<virtual-PerBodyChooserData_c>}")
                                               : it.In().Fail();
}

void PassRadiusObject(Interpreter& it, std::int64_t&) {
  const StoredTag tag = it.PeekTag();
  if (!it.PassObject(it.Named("virtual-CompX_c"))) return;
  if (it.Is(tag, "moCompEdge_c")) it.Pass("u32");
  if (it.Is(tag, "moCompLoop_c")) it.Pass("obj<virtual-CompX_c>");
}

void PassFilletEdges(Interpreter& it, std::int64_t& has) {
  if (has != 0) {
    it.Pass("{u16: obj<virtual-Ref_w>} u16 obj<suObList>");
    it.hasRadii = true;
    return;
  }
  it.PassLines(1);
  it.Pass("u16");
  const StoredTag tag = it.PeekTag();
  (tag && it.Is(tag, "suObList")) ? it.Pass("obj<suObList>") : it.Pass("u32");
}

void PassContourList(Interpreter& it) {
  it.Pass("u16 obj<virtual-sgHandle> u32 {u16: obj<moOneContour_c> skip6} [>11000 back4]");
}

// One that a bend or a dimension holds has no tail, unless chains are seen to follow.
void PassSketch(Interpreter& it, std::int64_t&) {
  sgSketch().Serialize(it.In());
  const StoredTag chain = PeekStoredTag(it.In(), 8);
  const Interpreter::Frame* holder = it.Current().outer;
  if (!holder || holder->definition.role != Definition::SketchHolder ||
      (chain && it.Is(chain, "moSketchChain_c")))
    PassSketchTail(it.In());
}

void PassContours(Interpreter& it, std::int64_t&) {
  if (IsInside(it, Definition::CurveReference)) return it.PassLines(2);
  if (!IsInside(it, Definition::Profile)) return;
  PassContourList(it);
  it.PassLines(2);
}

void PassBaseFeatures(Interpreter& it, std::int64_t&) {
  for (StoredTag tag; it.In() && (tag = it.PeekTag()) && !it.In().ClassOf(tag).empty();) it.PassObject();
}

// Only parts have one.
void PassBodyChooser(Interpreter& it, std::int64_t&) {
  constexpr StoredTag kRoot{.isObject = true, .number = 1};
  if (!it.Is(kRoot, "moPart_c")) return;
  su_CArchive& in = it.In();
  const std::int64_t start = in.Position();
  const StoredTag tag = it.PeekTag();
  if (!tag || it.Is(tag, "moBodyChooser_c")) it.Pass("obj<moBodyChooser_c>");
  in.StartsWith(kTextMarker) ? it.Pass("str skip20") : in.Seek(start);
}

void PassContextHolder(Interpreter& it, std::int64_t& kind) {
  if (kind == 1) it.Pass("obj");
  if (kind == 0 || kind == 1) {
    it.Pass("u16");
    it.PassLines(3);
  }
  if (kind == 2 || kind == 4 || kind == 6) it.PassLines(2);
}

// Five columns; the rows of all but the fourth have dimensions, which follow.
void PassHelixTable(Interpreter& it, std::int64_t& dimensions) {
  su_CArchive& in = it.In();
  if (in.Read<std::uint8_t>() == 0) return it.PassLines(9);
  in.Skip(4);
  for (int column = 0; column < 5; ++column) {
    const bool hasRows = in.Peek<std::uint16_t>() == sizeof(double);
    if (hasRows && column != 3) dimensions += in.Peek<std::int32_t>(12);
    hasRows ? it.Pass("skip12 {u32: f64}") : it.Pass("u32");
  }
  dimensions -= 3;
  in.Skip(6);
}

void PeekToroidalSketch(Interpreter& it, std::int64_t& has) {
  const StoredTag tag = it.PeekTag();
  if (tag || it.Is(tag, "sgSketch")) has = true;
}

// Three axes; the table has a value for each combination.
void PassBendTables(Interpreter& it, std::int64_t& values) {
  su_CArchive& in = it.In();
  for (int axis = 0; axis < 3; ++axis) {
    if (in.Read<std::uint32_t>() == 0) continue;
    const std::int64_t count = in.Peek<std::int32_t>(8);
    values = std::clamp<std::int64_t>(axis == 0 ? count : values * count, 0,
                                      std::numeric_limits<std::int32_t>::max());
    it.Pass("skip8 {u32: f64}");
  }
}

void PeekBendSketch(Interpreter& it, std::int64_t& sketch) {
  const StoredTag tag = it.PeekTag();
  if (tag ? tag.number != 0 : tag.number != 0 && (it.Is(tag, "sgSketch") || it.In().ClassOf(tag).empty()))
    return;
  it.Pass("obj");
  if (tag) return;
  it.PassLines(4);
  const std::int64_t base = it.Register(kWordOfBaseFeature);
  if (tag.number == 0 && (base == 1 || base == 2 || sketch == 0)) it.Pass("obj<suObList> u16");
}

void PassFixedFace(Interpreter& it, std::int64_t& kind) {
  if (kind == 2) return;
  it.In().Peek<std::int32_t>() == -1 ? it.Pass("u32") : it.Pass("!obj<moOneBend_c>(back2 ?u16(u16))");
  it.PassLines(1);
}

void PassNearSideElements(Interpreter& it, std::int64_t&) {
  it.elementSide = 1;
  const std::vector<int> kinds = std::exchange(it.elements[0], {});
  for (auto kind = kinds.rbegin(); kind != kinds.rend(); ++kind) it.Run(it.Named(kCallouts[*kind][0]));
  it.elementSide = 0;
}

void PassFarSideElements(Interpreter& it, std::int64_t&) {
  const std::vector<int> kinds = std::exchange(it.elements[1], {});
  for (auto kind = kinds.rbegin(); kind != kinds.rend(); ++kind) {
    it.Pass("obj");
    it.Run(it.Named(kCallouts[*kind][1]));
  }
}
