// resources/Schema.txt uses six of these words: uc, l, s, string, obj and sCpSkip, in what it tells of curve
// patterns and advanced holes. No real document has shown us one; on the records of linear patterns, which
// are alike, the tests run uc, obj and sCpSkip. The other words say how the records of further features vary,
// such as fillets, sheet metal and helices: whoever defines one of these writes lines of text, and no code.

#include "schema/language/Words.h"

#include <algorithm>
#include <array>
#include <utility>

#include "Features/drawing/DisplayItems.h"
#include "archive/LayoutText.h"
#include "schema/language/Interpreter.h"
#include "schema/language/Statements.h"

namespace {

using It = Interpreter;
using Value = std::int64_t;

constexpr LinesPassed Lines(int count) { return {count}; }
constexpr LinesPassed LinesIf(Value value, int count) { return {count, value, value}; }
constexpr LinesPassed LinesUnless(Value value, int count) { return {count, value, value, true}; }
constexpr LinesPassed LinesIfIn(Value low, Value high, int count) { return {count, low, high}; }
constexpr LinesPassed LinesUnlessIn(Value low, Value high, int count) { return {count, low, high, true}; }
constexpr Value kLeast = std::numeric_limits<std::int32_t>::min(), kMost = -kLeast;

constexpr Word Does(std::string_view name, Layout layout, void (*run)(It&, Value&)) {
  return {name, layout, {}, {}, run};
}
constexpr Word Asks(std::string_view name, std::string_view other, LinesPassed passed) {
  return {name, "", passed, other};
}
constexpr Word Asks(std::string_view name, std::string_view other, void (*run)(It&, Value&)) {
  return {name, "", {}, other, run};
}

template <int kSize>
void SkipArgument(It& it, Value&) {
  it.Skip(it.Argument(), kSize);
}
template <int kSize>
void SkipValue(It& it, Value& count) {
  it.Skip(count, kSize);
}
template <int kTimes>
void PassTexts(It& it, Value&) {
  it.In().Times(kTimes * it.Argument(), [&] { it.Pass("str"); });
}

void Each(It& it, Value count, Layout layout) {
  it.In().Times(count, [&] { it.Pass(layout); });
}
// Passes over the fields and the lines if the condition holds.
void If(bool holds, It& it, Layout layout, int lines = 0) {
  if (!holds) return;
  it.Pass(layout);
  it.PassLines(lines);
}
int Above(It& it, std::int32_t version) { return it.In().Version() > version; }

// clang-format off
constexpr Word kWords[] = {
    // Plain data; the argument says how many.
    Does("uc", "", SkipArgument<1>), Does("S", "", SkipArgument<2>), Does("l", "", SkipArgument<4>),
    Does("d", "", SkipArgument<8>), Does("string", "", PassTexts<1>), Does("string_2", "", PassTexts<2>),
    Does("objId", "", [](It& it, Value&) { Each(it, it.Argument(), "obj"); }),
    {"s", "u16"}, Does("i", "u32", PassThreadPlacements),
    {"i1", "u32"}, {"i2", "u32"}, {"i3", "u32"}, {"i4", "u32"}, {"i5", "u32"}, {"i6", "u32"},

    // Objects and structures.
    Does("obj", "", [](It& it, Value&) { it.ReadObjects(); }),
    Does("_st", "", [](It& it, Value&) { it.Run(it.CurrentStatement().named); }),
    {"moVisualProperties_c", "appearance"},
    Does("$sketch", "", PassSketch),
    Does("ReadDoc_Props", "", PassDocumentProperties),
    {"sDimFavorite", "", Lines(1), {}, PassDocumentProperties},
    {"sSFSFavorite", "u16", Lines(1), {}, PassFavourites}, {"sWeldFavorite", "u16", Lines(1), {}, PassFavourites},
    {"sGtolFavorite", "u16", Lines(1), {}, PassFavourites}, {"sDFFavorite", "u16", Lines(1), {}, PassFavourites},
    {"sDTargetFavorite", "u16", Lines(1), {}, PassFavourites}, {"sNoteFavorite", "u16", Lines(1), {}, PassNoteFavourites},

    // Conditions.
    {"b", "u8", LinesIf(0, 1)},
    {"sc", "u16", LinesIf(0, 1)},
    Does("ic", "u32", [](It& it, Value& is) { it.PassLines(is ? 1 : 3); }),
    Does("c", "", RunCase),
    Asks("start", "i", [](It& it, Value& is) {
      is ? it.RunUnlessObjects(it.CurrentStatement().extent) : it.PassLines(it.CurrentStatement().extent); }),

    // Blocks: each runs the definition of its name, and passes over the copy that follows it.
    {"iFaceClrLoop_s", "{u32: obj<iFaceClrLoop_st>}", Lines(8)},
    {"iFeatClrLoop_s", "{u32: obj<iFeatClrLoop_st>}", Lines(4)},
    {"iBodyClrLoop_s", "{u32: obj<iBodyClrLoop_st>}", Lines(7)},
    Does("iFeatColorCase_s", "{u32: obj<iFeatColorCase_st>}", [](It& it, Value&) { it.PassLines(11 + 2 * Above(it, 13000)); }),
    {"sEntityName_s", "{u16: obj<sEntityName_st>}", Lines(4)},
    {"moPart_sCase1_s", "a:u16 u16 {a: obj<moPart_sCase1_st>}", Lines(8)},
    {"moPart_iPropCase_s", "{u32: obj<moPart_iPropCase_st>}", Lines(7)},
    Does("moPart_iPropCase2_s", "{u32: obj<moPart_iPropCase2_st>}", [](It& it, Value&) { it.PassLines(8 + 3 * Above(it, 5000)); }),
    {"iProp_s", "u32", LinesIf(0, 9)},
    {"moPart_iPropCase3_s", "", Lines(3), "iProp_s", [](It& it, Value& n) { Each(it, n, "obj<moPart_iPropCase3_st>"); }},
    {"moPart_iPropCase4_s", "", Lines(3), "moPart_iPropCase2_s",
     [](It& it, Value& n) { Each(it, n - 1, "obj<moPart_iPropCase4_st>"); }},
    {"iAtom_Loop_s", "{u32: obj<iAtom_Loop_st>}", Lines(4)},
    {"iSketchBM_s", "{u32: obj<iSketchBM_st>}", Lines(5)},
    {"sRelMgr_s", "{u16: obj<sRelMgr_st>}", Lines(4)},
    {"sRelMgrCdn_s", "{u16: obj<sRelMgrCdn_st>}", Lines(4)},
    Does("iString1_s", "{u32: obj<iString1_st>}", [](It& it, Value&) { it.PassLines(4 + Above(it, 4700) + Above(it, 6000)); }),
    {"iString2_s", "{u32: obj<iString2_st>}", Lines(6)},
    {"iBodyPattern_s", "{u32: obj<iBodyPattern_st>}", LinesIfIn(1, kMost, 5)},
    {"planarRef_s", "{u16: obj<planarRef_st>}", Lines(5)},
    {"iOrderFaceArray_s", "a:u32 {a: u32} {a: obj<iOrderFaceArray_st>}", Lines(3)},
    {"iStockMirror_s", "{u32: obj<iStockMirror_st>}", Lines(4)},
    {"iUpDown_s", "{u32: obj<iUpDown_st>}"},
    {"iLocalLPttn_s", "{u32: obj<iLocalLPttn_st>}"},
    {"iDerHolePttn_s", "{u32: obj<iDerHolePttn_st>}"},
    {"iFolder_s", "u32", LinesIf(0, 3)},

    // Lists of plain data.
    {"sD_16", "{u16: skip16}"}, {"Loop_s", "{u16: skip16}"}, {"sD_48", "{u16: skip48}"}, {"sCirRef_24", "{u16: skip24}"},
    {"iUnFoldRefObj", "{u16: skip6}"}, {"sFoldUpDownSkt", "{u16: u8}"}, {"bAlignGroupCdn", "{u8: u8}"},
    {"iExt_8", "{u32: skip8}"}, {"iStock", "{u32: skip8}"}, {"iInt3", "{u32: skip12}"}, {"iUiBendCdn", "{u32: skip12}"},
    {"iFilletCorner", "{u32: skip12}"}, {"iSimpCdn_16", "{u32: skip16}"}, {"iFace", "{u32: skip16}"},
    {"iD_24", "{u32: skip24}"}, {"iExt_24", "{u32: skip24}"}, {"i_72", "{u32: skip72}"}, {"iSplineInfCdn", "{u32: skip72}"},
    {"iSketchSkip", "{u32: skip16}", Lines(1)},
    {"iSkip_l", "{u32: skip12 [>10000 u32]}", Lines(1)},
    {"iUc", "u32", Lines(1), {}, [](It& it, Value& n) { it.Skip(n, it.CurrentStatement().extent); }},
    {"iSplineData", "skip4 {u32: skip16}"},
    {"XDispGTolEnd", "skip8 {u32: skip28} skip8"},
    {"iSymPattern", "a:u32 b:u32 ?b({a: {b: u8}})"},
    {"iSkipFlattenData", "a:u32 skip8 b:u32 ?b({a: {b: u8}})"},
    {"iSkipFlattenData1", "?u32({u32: u32})"},
    {"iSkipFlattenData2", "?u32(a:u32 skip8 b:u32 ?b({a: {b: u8}}))"},
    {"iAPattern", "{u32: u32 {u32: skip38}}"},
    {"iSculptCdn", "{u32: {u16: u32}}"},
    {"iToroidalComp", "{u32: {u32: u8}}"},
    {"skipFctdData", "{u16: [<=11000 skip24] [>11000 {u32: skip24}]}"},
    {"iExtSpec", "?u32({u32: u32 ?u32=-1(u32 {u32: u32})})"},
    {"iGordonFeat", "a:u32 !a(skip12) ?a=-1(skip12) {a: u32}"},
    {"iRuledBendCdn", "?u32({u32: u8} skip8 {3: {u32: u8}})"},
    Asks("iPPGFeature", "i", [](It& it, Value& n) { Each(it, n, "{u32: f64} {u32: skip24}"); }),

    // Plain data behind a flag.
    {"ic24", "?u32(skip24)"}, {"iSketchBlockDef", "?u32(skip24)"}, {"ic72", "?u32(skip72)"}, {"iBBox", "?u32(skip80)"},
    {"iSkip56", "?u32(skip56)"}, {"iStock_skip", "?u32(skip12)"}, {"ihwHelper", "?u32(skip12)"},
    {"iSktpttn", "?u32(skip372)"}, {"sCylRef_24", "?u16(skip24)"}, {"ang-Dim", "?u16(skip85)"},
    {"arc-Dim", "?u16(skip89 [>8000 u16])"},
    {"iCamera", "?u32(skip40 [>4700 f64])"},
    {"iSkip", "?u32(skip24)", Lines(1)},
    {"i24", "?u32(skip24)", LinesUnless(0, 1)},
    {"ssc", "?u16=30591(u32)"},
    {"ucCthread", "u32 ?u32=1(skip16) skip8"},
    {"iTransRefPlaneData", "?u32(?u32(skip8 {u32: skip24}))"},
    {"iMacroFeat", "?u32(skip8 {u32: u32})"},
    {"iFeat-1", "a:u32 ?a<-1(u32) ?a>-1(u32)"},
    {"iSketchBend", "?u32=-1(u32)", LinesUnless(-1, 1)},
    {"sOneBendCdn", "?u16=-1(skip6 [>6000 u32])"},
    {"sCpSkip", "?u16(skip36) [>5000 skip18]"},
    {"sLpSkip", "?u16(skip36 [>5000 u16]) [>5000 skip16]"},
    {"sSpec", "!u16(skip16)", LinesIf(0, 17)},
    {"iSmBaseRef", "!u32(skip8)", LinesIf(0, 1)},
    {"iOrdFaceArray", "a:u32 ?a=1(back4) ?a<1(skip8) ?a>1(skip8)", LinesUnless(1, 1)},
    Does("_charObj", "u32", [](It& it, Value& has) { If(has != 1, it, "u16", 1); }),
    Does("iGCRef", "u32", [](It& it, Value& id) { id == -1 ? If(true, it, "a:u16 !a(u16) ?a(back2)", 1) : it.Pass("u16"); }),
    {"iObjIdToSkip", "u32"}, {"bLPInstVar", "u8"}, {"bCPInstVar", "u8"},

    // Texts.
    {"iLoopCnt", "{u32: u32 str}"}, {"iMBImport2", "{u32: u32 str}"}, {"iiString", "{u32: u32 str}"},
    {"iLPatternData", "{u32: u32 str}"}, {"iImportMap", "{u32: str u32}"}, {"iStrIStr", "{u32: str u32 str}"},
    {"iSplitBody", "{u32: skip12 str}"}, {"iEnvCdn", "{u32: str skip144}"}, {"iFabRouteString", "{u32: str*2}"},
    {"iMateGroup", "{u32: skip12 str*3 skip12}"},
    {"iCpLoop", "{u32: str*3 skip8 [>4700 str] [>6000 skip12]}"},
    {"iPropertyExt", "{u32: a:u32 !a(u32) ?a=1(u32) ?a=2(str)}"},
    {"iFctdDataStr", "!u32(str)"},
    {"iSktBlkInst", "?u32(str skip14)"},
    {"iVisProp", "?u32(skip104 str skip26)"},
    {"iTransRefFlag", "?u32(u32 str skip28 str*2 u32 str [>10000 skip12] [>11000 u32])"},
    {"iFabRoute", "?u32(str skip8 str*3 skip20 str*2 skip28)"},
    Does("iStrChk", "", PassGreStream),

    // Transforms.
    {"iCntTransf", "{u32: transform}"}, {"icTransf", "?u32(transform)"}, {"boolTransf", "?u8(transform)"},
    {"refTransform", "{u32: ?u8(transform)}"},
    {"iTransf", "{u32: obj<transf_st> u8}"},
    {"sLoop_Cdn", "?u16(transform)", Lines(2)},
    Does("rplyCompXform", "", PassReplayedTransforms),

    // Packed bodies.
    {"iLoopRef_w", "{u32: u8 {u32: u8}}"}, {"iSimpCompn", "{u32: u8 {u32: u8}}"}, {"iCompChecker", "{u32: u8 {u32: u8}}"},
    {"iCompression", "?u32=1({u32: u8})"},
    {"bCompression", "?u8(skip6 {u32: u8})"},
    {"bCompChecker", "!u8(skip5 {u32: u8})"},
    {"bCompGenCrvRef", "?u8(a:u8 !a(skip5 {u32: u8}) ?a>1(skip5 {u32: u8}))"},
    {"bSkipFlag", "!u8({u32: u8})", Lines(2)},
    {"skipComp", "a:u16 !a(skip8) ?a>0(back2 {a: skip3 {u32: u8}})", LinesIf(0, 2)},
    {"iBodyRef_w", "{u32: u8 {u32: u8} {u16: obj<virtual-RefObject_c>}}"},
    {"iConsSurRef_w", "a:u32 {a: u8 {u32: u8}} ?a({u16: obj<moExtObject_c>})"},
    {"iLoop_cdn", "?u32(u8 {u32: u8} {u16: obj<moExtObject_c>})", Lines(4)},
    {"bodyFeatRef_w", "?u16(skip6 {u32: u8} {u16: obj<moExtObject_c>})"},

    // Lists of tags and objects.
    {"iKeeper", "?u32({u16: obj})"},
    {"iAutoExplLineElem", "{u32: obj u32}"},
    {"iSimpCdn", "{u32: {u32: u32} {u32: obj<moExtObject_c>}}"},
    {"iMBImport1", "{u32: u32 obj<mbBodyImportIDMaps_c>}"},
    {"iStockRef", "{u32: obj<virtual-CompX_c> {u32: obj<virtual-CompX_c>}}"},
    {"iBlendDirSpec", "a:u8 skip3 b:u8 skip3 ?a=2(obj<moDirectionSpec_c>) ?b=2(obj<moDirectionSpec_c>)"},
    {"iDerCirPttn", "{u32: obj obj<virtual-Ref_w>*2 obj}"},
    {"iLocalSktPttn", "{u32: obj<virtual-XPatternItemId_c> skip24}"},
    {"iCThreadRefMgr", "{u32: u32 {u32: obj<virtual-CThreadXRefEntHldr>}}"},
    {"iCThreadRef", "{u32: u32 {u32: u32 {u32: u32 obj<virtual-CThreadXRefEntHldr>}}}"},
    {"loopSolidToSheet", "{u32: obj<moCompFace_c>*3 skip32 obj<virtual-CompX_c> skip24}"},
    {"iRefWeldMem", "{u32: obj<virtual-Ref_w> skip8}"},
    {"iXRef_w", "{u32: u32 obj<virtual-Ref_w>}"},
    {"iFeatCompEdge", "{u32: obj<moCompEdge_c> u32}"},
    {"iCompXDraft", "{u32: {u32: obj<virtual-CompX_c>}}", Lines(1)},
    {"iXFeatureData_c", "{u32: obj [>11000 u16] obj<moXFeatureData_c>}"},
    {"iICE_Spec", "{u32: u32 obj<moVisualProperties_c>}"},
    {"iSMBaseFlange", "a:u32 ?a(obj) {a: obj<virtual-sgHandle>}"},
    {"ict", "{u32: obj<moCompFace_c> str}", Lines(4)},
    {"sCPtn_start", "a:u16 {a: obj<virtual-CompX_c>} ?a(u32)"},
    {"iDispObjRef", "?u32=2({u32: obj<moDispObjRef_c>})"},
    {"iHoleWzdInfo", "{u32: skip8 obj<moHoleWizardInfo_c>}"},
    {"s_14", "{u16: obj<moDimTolerance_c> skip12}"},
    {"iDimHandle", "{u32: obj<dimHandlePart_st>}"},
    {"iSimPlotFeat", "a:u32 u32 {a: obj<simPlotFeat_st>}"},
    {"iFabRouteProp2", "a:u32 {a: obj<fabRouteProp_st>} ?a(u32)"},
    {"iSeedCutType", R"(a:u32 ?a=1(obj<iSeedCutType1_st>) ?a=2(obj<iSeedCutType2_st>)
                        ?a=3(obj<iSeedCutType3_st>) ?a=4(obj<iSeedCutType4_st>))"},
    {"iSketchBitMap", R"(a:u32 b:u32 u32 str [>6000 {u32: obj<virtual-Ref_w>} u16] skip20
                         ?u8=1(?b({a: {b: u8}})) u32 [>11000 u32])"},
    {"sLoop_start", "u16", Lines(2), {}, PassBodyChoices},
    Does("sEntity", "", [](It& it, Value&) { if (!PassDisplayItemList(it.In())) it.In().Fail(); }),
    Does("radiusObj_c", "", PassRadiusObject),
    Does("iFillet_10", "u32", PassFilletEdges),
    Does("iProfFeat", "u32", PassContours),
    Does("checkBaseFeat", "", PassBaseFeatures),
    Does("cBdyFeatRef", "", PassBodyChooser),

    // Lines that depend on a number or a tag.
    {"sPlanarCdn", "u16", LinesIf(0, 2)}, {"iDisplayDim", "u32", LinesIf(0, 2)}, {"bBendCase", "u8", LinesIf(0, 9)},
    {"iUpDown", "u32", LinesIf(0, 4)}, {"iSectionView", "u32", LinesIf(0, 1)}, {"bReference", "u8", LinesIf(0, 1)},
    {"iFaceRef", "u32", LinesIf(0, 2)}, {"iFabRouteProp1", "u32", LinesIf(0, 14)},
    {"iSketchChain1", "u32", LinesUnless(1, 1)}, {"iMoldPartingCdn", "u32", LinesUnless(1, 6)},
    {"sCurveInFile", "u16", LinesUnlessIn(5, 6, 1)},
    {"iSMMiterCdn", "u32", LinesIf(0, 2), {}, [](It& it, Value& n) { it.Register(kWordOfCount) = n; }},
    {"objIdSkip", "u16 back2 obj", LinesIf(0, 9), {}, [](It& it, Value& tag) { If(tag == 0, it, "skip8"); }},
    {"fb3ObjId1", "u16 back2 obj", LinesIf(0, 3)},
    {"sktAttPt", "?u16(back2)", LinesIf(0, 2)},
    Does("sHelixCdn", "u32 back4", [](It& it, Value& next) { it.PassLines(next == -1 || (next & 0xFFFF) == 0); }),

    // Words that keep a number, each before those that ask for it.
    {"iAtomId", "u32"},
    Asks("lAtomId", "iAtomId", [](It& it, Value& n) { it.Skip(it.In().Read<std::uint32_t>() ? n - 1 : 0, 4); }),
    {"iCompEntGroup", "u32"},
    Asks("iCompEntGroupImp", "iCompEntGroup", [](It& it, Value& kind) { If(kind == 4, it, "u32"); }),
    {"iThinFeatDir", "u32"}, Asks("iThinFeatDirImp", "iThinFeatDir", LinesIfIn(0, 2, 1)),
    {"sRevlCdn", "u16"}, Asks("sRevlCdnImp", "sRevlCdn", LinesIf(0, 2)),
    {.name = "iCtxFeatHldr", .layout = "u32", .first = 1}, Asks("iCtxFeatHldrImp", "iCtxFeatHldr", PassContextHolder),
    {"iBasePartData", "u32"}, Asks("iBasePartDataImp", "iBasePartData", LinesUnless(4, 7)),
    {"iSimPlot", "u32"}, Asks("iSimPlotImp", "iSimPlot", [](It& it, Value& n) { it.In().Seek(it.In().Position() + 72 * n - 8); }),
    {"sRcRailCurve", "u16"}, Asks("sRcRailCurveImp", "sRcRailCurve", LinesUnless(7, 5)),
    Asks("sRcRailCurveImp1", "sRcRailCurve", LinesUnless(7, 2)),
    {"en4", "u32", LinesIf(0, 1)}, Asks("en4Impl", "en4", [](It& it, Value& v) { If(v < 0 || v > 2, it, "u32"); }),
    {"iEc1", "u32"}, Asks("iRef_w1_3", "iEc1", LinesUnless(3, 1)), Asks("iRef_w1_7", "iEc1", LinesUnless(7, 1)),
    {"iEc2", "u32"}, Asks("iRef_w2_3", "iEc2", LinesUnless(3, 1)), Asks("iRef_w2_7", "iEc2", LinesUnless(7, 1)),
    {"sObjId", "u16"}, Asks("sObjIdImp", "sObjId", [](It& it, Value& kind) { kind == 1 ? it.Pass("obj u32") : it.Pass("u16"); }),
    {"iRefCurve", "u32"}, Asks("iRefCurveImp", "iRefCurve", [](It& it, Value& v) { If(v != 1, it, "{u16: u32}", 1); }),
    {"iHole", "{u32: skip12}"},
    Asks("iHoleCdn", "iHole", [](It& it, Value& n) {
      const bool has = it.In().Read<std::uint32_t>() != 0;
      it.Skip(8 + 12 * Above(it, 6000) + (has ? 72 * n + 44 : 0)); }),
    {"iArrayCdn", "u32"}, Asks("iArrayCdnImp", "iArrayCdn", SkipValue<36>), Asks("iArrayBlendCut", "iArrayCdn", SkipValue<36>),
    {"iArrayBlendSur", "skip35", {}, "iArrayCdn", SkipValue<36>},
    {"sArrayWireCnt", "u16 back2"},
    Asks("objLoftSynRef", "sArrayWireCnt", [](It& it, Value& n) {
      Each(it, n, "{u16: obj<moLoftSynchRef_c>}");
      it.Skip(n, 24);
      it.Pass("{u32: skip24} skip36"); }),
    {"iSweepTwist", "u32"}, Asks("iSweepTwistImp", "iSweepTwist", LinesIfIn(0, 3, 1)),
    Asks("iSweepTwistImp1", "iSweepTwist", LinesIfIn(0, 3, 2)),
    {"iSweepProfile", "u32"}, Asks("iSweepProfileImp", "iSweepProfile", LinesIf(0, 1)),
    {"bThinFeat", "u8"}, Asks("iThinSweepImp", "bThinFeat", LinesIf(0, 1)),
    {"iAPattnCdn", "u32"},
    Asks("iLayout", "iAPattnCdn", [](It& it, Value& v) {
      if (v == 0) return it.Pass("?u32=1(obj<iLayout1_st>)");
      v == 1 ? it.Pass("a:u32 ?a>=0(?a<=1(obj<iLayout0_st>)) ?a=2(obj<iLayout2_st>)") : it.Pass("u32"); }),
    {"iLPatternSkip", "u32", LinesIf(0, 3)},
    Asks("bInstVaryImp", "iLPatternSkip", [](It& it, Value& is) { If(!is, it, "", 1 + Above(it, 7000)); }),
    Does("ucSkipData_24", "", [](It& it, Value&) { If(std::exchange(it.hasThreads, false), it, "skip24"); }),
    Does("iExtruRef", "", [](It& it, Value&) { If(!std::exchange(it.hasExtrudedReference, false), it, "u16", 1); }),
    Does("iEdgeRefObjIdImp", "", [](It& it, Value&) { If(std::exchange(it.hasFlangeEdge, false), it, "obj"); }),

    // Helices.
    Does("bHelixCdn", "", PassHelixTable),
    Asks("HelixCdnImp_s", "bHelixCdn", [](It& it, Value& n) {
      Each(it, n, "obj<HelixCdnImp_st>");
      it.PassLines(std::exchange(n, 0) ? 2 : 3); }),
    {"HelixCdnImp_e", "", Lines(8)},
    Does("dHelixTaperValue", "", [](It& it, Value& isTapered) { isTapered = it.In().Read<double>() != 0; }),
    Asks("dHelixTaperValueImp", "dHelixTaperValue", LinesIf(0, 1)),

    // Sheet metal.
    {"iRuledBend", "u32", LinesIfIn(kLeast, 1, 1)},
    Asks("iRuledBendImp", "iRuledBend", [](It& it, Value& n) { it.Skip(n < 2 ? 2 : 18 * n); }),
    {"sRuledBend", "?u16(u32)"},
    Asks("sRuledBendImp", "sRuledBend", [](It& it, Value& kept) {
      const Value kind = kept;  // a structure may set it anew
      If(kind == 4, it, "obj<iRuledBend1_st>");
      If(kind == 1, it, "obj<iRuledBend2_st>");
      If(kind == 0, it, "obj<iRuledBend3_st>"); }),
    {"iLoftedBendCdn", "u32"}, Asks("iLoftedBendImp", "iLoftedBendCdn", [](It& it, Value& n) { Each(it, n, "obj<HelixCdnImp_st>"); }),
    {"iUiFreeFormBend", "u32"}, Asks("iUiFreeFormBendImp", "iUiFreeFormBend", LinesIf(0, 1)),
    Does("bToroidalSketch", "", PeekToroidalSketch),
    Asks("bToroidalSketchImp", "bToroidalSketch", [](It& it, Value& has) { it.PassLines(!std::exchange(has, 0)); }),
    Does("i3SheetMetal", "", PassBendTables),
    Asks("iSheetMetalBendAllow", "i3SheetMetal", [](It& it, Value& n) { it.Skip(std::exchange(n, 0), 8); }),
    {"iSMWeldBead", "u32"}, Asks("iSMWeldBeadImpl", "iSMWeldBead", LinesIf(0, 2)),
    {"iSMBaseDimCdn", "u32"}, Asks("iSMBaseDimImpl", "iSMBaseDimCdn", LinesUnless(0, 4)),
    {"iSMBaseCdn2", "u32"}, Asks("iSMBaseCdn2Impl", "iSMBaseCdn2", [](It& it, Value& v) { If(v == 0 || v == 6, it, "skip8", 1); }),
    {"sSMBaseCompFeatCdn", "u16 back2", LinesIfIn(1, 2, 1)},
    {"sOneBendSketch", "u16"}, Asks("sOneBendImp", "sOneBendSketch", LinesUnlessIn(1, 2, 1)),
    Asks("bOneBendSketchObj", "sOneBendSketch", PeekBendSketch),
    {"sOneBendCdn1", "u32"}, Asks("sOneBendImp1", "sOneBendCdn1", LinesIf(-1, 5)),
    {"bOneBendFeat", "u16"}, Asks("bOneBendFeatImp", "bOneBendFeat", [](It& it, Value& v) { If(v != 0x700, it, "u32"); }),
    Asks("bOneBendFeatImp1", "bOneBendFeat", LinesUnless(0x700, 2)),
    {"bBendCase1", "u8"}, Asks("bBendCase1Imp", "bBendCase1", LinesIf(0, 2)),
    {"sSheetMetalOneBendCdn", "u16"}, Asks("iFixedFace", "sSheetMetalOneBendCdn", PassFixedFace),
    {"iFlatPatternCnt", "u32", LinesIf(0, 2)},
    Asks("iFlatPatternExit", "iFlatPatternCnt", [](It& it, Value& n) {
      If(n == 1, it, "skip8 [>7000 skip8] [>10000 u32]");
      n > 1 ? void(--n) : it.PassLines(2); }),
    Asks("iTemplateFlatPattern", "iFlatPatternCnt", LinesIf(0, 3)), Asks("iTemplateFlatPattern1", "iFlatPatternCnt", LinesIf(0, 4)),
    Asks("atomId", "iFlatPatternCnt", [](It& it, Value& n) { If(n != 0, it, "u32"); }),

    // Advanced holes.
    {.name = "iAdvHoleWzdElmt", .layout = "u32 back4", .first = 1},
    Asks("iAdvHoleWzd", "iAdvHoleWzdElmt", [](It& it, Value& n) { Each(it, n - 1, "obj"); }),
    {"iAdvHoleWzd2", "{u32: obj*2}"},
    {"iAdvHoleWzd3", "{u32: obj<virtual-sgHandle> obj}"},
    {"iAdvHoleWzd4", "{u32: u32 {u32: obj*2}}"},
    Does("iAdvHoleWzdNearSideCallout", "", PassNearSideElements),
    Does("iAdvHoleWzdFarSideCallout", "", PassFarSideElements),
};
// clang-format on

constexpr const Word* Find(std::string_view name) { return std::ranges::find(kWords, name, &Word::name); }

}  // namespace

constinit const Word &kWordOfObjects = *Find("obj"), &kWordOfCondition = *Find("start"),
                     &kWordOfShortCount = *Find("s"), &kWordOfCount = *Find("i"),
                     &kWordOfBaseFeature = *Find("sSMBaseCompFeatCdn");

std::span<const Word> AllWords() { return kWords; }

const Word* FindWord(std::string_view name) {
  const Word* word = Find(name);
  return word == std::end(kWords) ? nullptr : word;
}

std::int32_t RegisterOf(const Word& word) {
  static const auto registers = [] {
    std::array<std::int32_t, std::size(kWords)> all;
    for (const Word& it : kWords)
      all[&it - kWords] = static_cast<std::int32_t>((it.asks.empty() ? &it : Find(it.asks)) - kWords);
    return all;
  }();
  return registers[&word - kWords];
}
