#include "schema/language/Hooks.h"

#include <algorithm>
#include <utility>

#include "Features/Model.h"
#include "Features/sketches/SketchRecord.h"
#include "Features/tolerances/Frames.h"
#include "archive/LayoutText.h"
#include "schema/language/Interpreter.h"
#include "schema/language/Statements.h"

namespace {

using It = Interpreter;

void CountHeader(It& it) {
  if (it.In().Version() > 10000) LeaveOutHeaderNumbers(it.In());
}

template <int kKind>
void NoteElement(It& it) {
  it.elements[it.elementSide].push_back(kKind);
}

// The lines describe only the first form of such an item.
template <class Item>
void PassSecondForm(It& it) {
  if (it.In().Version() <= 14000 || it.In().Peek<std::uint32_t>() == 0) return;
  Item().Serialize(it.In());
  it.PassAllLines();
}

void PassFrameEnd(It& it) {
  if (it.In().Version() <= 14000) return;
  it.Pass("skip20 {u32: u32 str*2}");
  it.PassAllLines();
}

// The sketch was written sooner, but for its tail. A tag in its place says that there is none.
void PassTailOfEarlierSketch(It& it) {
  if (!it.PeekTag()) PassSketchTail(it.In());
}

// Contours are chosen by a handle and a list, or by two lists of identities.
void PassChosenContours(It& it) {
  const StoredTag tag = PeekStoredTag(it.In(), 2);
  tag&& it.Is(tag, "virtual-sgHandle") ? PassContourList(it) : it.Pass("{2: {u16: obj<virtual-IdRep_c>}}");
}

// clang-format off
constexpr struct {
  std::string_view classes;
  std::size_t line;  // from 1
  Hook* before;
} kHooks[] = {
    {"moPart_c", 3, CountHeader}, {"moAssembly_c", 3, CountHeader}, {"moRouteAssembly_c", 3, CountHeader},
    {"*RadiusObject_c", 1, [](It& it) { it.hasRadii = true; }},
    {"*ParamsObject_c", 1, [](It& it) { it.hasRadii = true; }},
    {"moExtruRefSurface_c", 1, [](It& it) { it.hasExtrudedReference = true; }},
    {"moExtruRefSurface_c", 4, [](It& it) { it.hasExtrudedReference &= it.PeekTag() != StoredTag(); }},
    {"moEdgeFlange_c", 3, [](It& it) { it.hasFlangeEdge |= it.PeekTag() != StoredTag(); }},
    {"moHem_c", 3, [](It& it) { it.hasFlangeEdge |= it.PeekTag() != StoredTag(); }},
    {"moGtolItemTol_c", 1, PassSecondForm<moGtolItemTol_c>},
    {"moGtolItemDatum_c", 1, PassSecondForm<moGtolItemDatum_c>},
    {"moGtolFrame_c", 4, PassFrameEnd},
    {"*CBoreElmt_c", 1, NoteElement<0>}, {"*CSinkElmt_c", 1, NoteElement<1>}, {"*StraightElmt_c", 1, NoteElement<2>},
    {"*StraightThreadedElmt_c", 1, NoteElement<3>}, {"*TaperThreadedElmt_c", 1, NoteElement<4>},
};

using enum Definition::Role;
constexpr std::pair<std::string_view, Definition::Role> kRoles[] = {
    {"moProfileFeature_c", Profile}, {"moGeneralCurveRef_w", CurveReference}, {"moCThreadData_c", Thread},
    {"Fillet_c", Fillet},
    {"moSketchBend_c", SketchHolder}, {"moOneBend_c", SketchHolder}, {"moToroidalBend_c", SketchHolder},
    {"moRuledBend_c", SketchHolder}, {"iRuledBend1_st", SketchHolder}, {"iRuledBend2_st", SketchHolder},
    {"moSketchAttachPoint_c", SketchHolder}, {"dimHandle_st", SketchHolder},
};
// clang-format on

constexpr std::string_view kProfiles[] = {"moProfileFeature_c", "mo3DProfileFeature_c",
                                          "moBeltProfileFeature_c"};
constexpr std::size_t kLineOfSketch = 3, kLineOfContours = 5;

}  // namespace

void AttachHooks(Definition& definition) {
  for (const auto& [name, role] : kRoles) {
    if (definition.name == name) definition.role = role;
  }
  std::size_t line = 0;
  for (Statement& statement : definition.statements) {
    ++line;
    for (const auto& hook : kHooks) {
      if (hook.line == line && Matches(definition.name, hook.classes)) statement.before = hook.before;
    }
    if (!statement.named) continue;
    if (std::ranges::count(kProfiles, definition.name) != 0) {
      if (line == kLineOfSketch) statement.behindReference = PassTailOfEarlierSketch;
      if (statement.named->name == "moContourChooser_c") statement.behindReference = PassChosenContours;
    }
    // The last one is read by the next statement.
    if (definition.name == "moContourChooser_c" && line == kLineOfContours &&
        statement.amount.source == Amount::Stored16)
      statement.amount.source = Amount::Stored16ButLast;
  }
}

void PassFilletBody(Interpreter& it) {
  if (!it.hasRadii) it.In().Skip(2);
  it.Pass(R"(
      u8 obj<suObList> skip6 obj<virtual-CompX_c> skip32 {u32: obj<virtual-Ref_w>} skip8 obj<virtual-CompX_c>
      {u32: u8 {u32: u8}} {u32: obj<virtual-CompX_c>*2} {u16: obj<virtual-CompX_c>} skip24
      {u32: skip16 obj<virtual-CompX_c>} {u16: u32}
      [>6000 obj<virtual-Dimension_c>*2 skip5] [>9000 u32] [>11000 skip3])");
  it.hasRadii = false;
}
