/*
 * Runs small schema texts through the interpreter and checks how many bytes of a made-up archive
 * each one reads. A Case pairs statements with data; BytesRead turns it into a schema and an
 * archive, runs test_st and gives the distance that the position has moved, which Check compares
 * with the expected one. As the count is the measure, the data is laid out so that a wrong branch
 * reads a different amount. The last two tests look at the table of words and at the schemas of
 * real versions instead.
 */
#include "schema/language/Interpreter.h"

#include <gtest/gtest.h>

#include <set>

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"
#include "schema/language/Words.h"

namespace {

using Data = ArchiveWriter;

// Negative, so that neither can be taken for a number of bytes. BytesRead gives kFails when the
// archive has gone bad, and Check replaces kAll by the size of the case's own data.
constexpr int kFails = -1, kAll = -2;  // of the data

// The classes 1, 3, 5 and 7; every case has met them before, and their objects 2, 4, 6 and 8.
constexpr int kDefined = 0x8003, kWithRow = 0x8005, kList = 0x8007;

// Stands behind the statements of each case. moDefined_c is there twice and the first definition
// counts: a new object of it takes 2 bytes of tag and 3 of data, not 99. loop_st contains itself,
// which has to end in a failure and not in endless recursion.
constexpr std::string_view kCommon = R"(
moDefined_c
  uc, 3
moDefined_c
  uc, 99
sRelMgr_st
  uc, 1
nothing_st
loop_st
  loop_st, 1
virtual-Some
  moDef*_c
virtual-sgHandle
  sg*Handle
)";

struct Case {
  const char* statements;  // with ';' between them, and '|' before the name of another definition
  Data data;
  int bytes;  // that they read
  int version = 9000;
};

// Gives each statement an indented line under test_st, while a '|' begins a line without indent
// and thereby another definition. So "uc, 1|moHem_c;uc, 2" becomes the four lines test_st, uc, 1,
// moHem_c and uc, 2, the second and the last of them indented.
int BytesRead(const Case& it) {
  std::string text = "test_st\n ";
  for (const char c : std::string_view(it.statements))
    text += c == ';' ? "\n " : c == '|' ? "\n" : std::string{c};
  text += kCommon;
  const FeatureSchema schema(text, it.version);
  Data out(it.version);
  out.Object("moPart_c")
      .Object("moDefined_c")
      .Object("moFavoriteHandle_c")
      .Zeros(12)
      .Object("suObList")
      .Count(0);
  // Taken before the data of the case is appended, so that the four objects in front do not count.
  const std::int64_t start = std::ssize(out.Data());
  // The 5000 zeros behind the data let a statement that reads too far show a wrong count instead
  // of running into the end.
  su_CArchive in(out.Append(it.data.Data()).Zeros(5000).Parser());
  // Reading two names and passing over the other two objects gives all four classes their numbers
  // and leaves the position at start. A class that a case names for the first time therefore gets
  // 9, and its tag is 0x8009.
  in.Times(2, [&] { in.Names().Read(in); });
  in.Pass("obj*2");
  Interpreter(in, schema).Run(schema.Find("test_st"));
  return in ? static_cast<int>(in.Position() - start) : kFails;
}

void Check(std::initializer_list<Case> cases) {
  for (const Case& it : cases)
    EXPECT_EQ(BytesRead(it), it.bytes == kAll ? std::ssize(it.data.Data()) : it.bytes) << it.statements;
}

// The record of a sketch without entities, in version 9000.
Data EmptySketch() { return Data().Zeros(32 + 20 + 8 + 22 + 8 + 76).String({}).Zeros(106); }
// Adds 87 bytes behind a sketch, or behind the number of one: 12 zeros, a 1 and 74 zeros.
Data WithTail(Data before) { return before.Zeros(12).U8(1).Zeros(16 + 4 + 34 + 20); }

}  // namespace

// In the first case the four known words take 3, 2, 4 and 16 bytes, 25 in all, while an unknown
// word and a bare 7 read nothing. A number that was read can serve as a later count: in the third
// case s is 2, so S, s takes 4 bytes, and i is 5, so uc, i takes 5, which with the 2 and 4 bytes
// of the numbers themselves makes 15.
TEST(Interpreter, PassesOverPlainDataAsConditionsSay) {
  // A condition that does not hold passes over lines and is no failure. After b, 1 a zero skips
  // uc, 10 and a one lets uc, 20 be read: 1 + 1 + 20 = 22. Other words skip when their number is
  // set: i24 with 1 takes 24 bytes more and passes over the next line, with 0 it lets the line be
  // read, so the two of them make 28 + 4 + 200 = 232.
  Check({
      {"uc, 3;S, 1;l, 1;d, 2;nonsense, 4;7", Data(), 25},
      {"uc, 3;uc", Data(), 6},
      {"s, 1;S, s;i, 1;uc, i", Data().U16(2, 0, 0).U32(5), 15},
      {"string_2, 1", Data().String(u"ab").String({}), 12},
      {"[>9000] uc, 1;[<=9000] uc, 2;[>4700] [<=9000] uc, 4  # a remark", Data(), 6},
      {"b, 1;uc, 10;b, 1;uc, 20", Data().U8(0, 1), 22},
      {"ic, 1;ic_start;uc, 10;ic_end;ic, 1;ic_start;uc, 20;ic_end", Data().U32(0, 1), 28},
      {"i, 1;start, i;uc, 10;end;uc, 1", Data().U32(0), 5},
      {"i, 1;start, i;uc, 10;obj, moDefined_c, 1;end;uc, 1", Data().U32(1), 15},
      {"c, 4;uc, 1;uc, 2;uc, 4;uc, 8", Data().U32(0), 12},
      {"c, 2;uc, 1;s, 1;c, end;uc, 8", Data().U16(1, 2, 0, 0), 16},
      {"c, 2;s, 1;c, end;uc, 8", Data().U16(1, 2, 0, kDefined), 8},
      // Words that are a layout, with lines to pass over or without.
      {"iSymPattern, 1", Data().U32(3, 5), 23},
      {"iCpLoop, 1", Data().U32(1).Fill("str*3 skip8"), kAll, 4700},
      {"refTransform, 1", Data().U32(2).U8(0, 1, 1), 4 + 1 + 107},
      {"bCompGenCrvRef, 1", Data().U8(1, 2).Zeros(5).U32(7), 18},
      {"iSkip, 1;uc, 100", Data().U32(0), 4},
      {"i24, 1;uc, 100;i24, 1;uc, 200", Data().U32(1).Zeros(24), 232},
      {"sCurveInFile, 1;uc, 100;sCurveInFile, 1;uc, 200", Data().U16(7, 6), 204},
      {"skipComp, 1;uc, 1", Data().U16(2).U8(0).U32(1).Zeros(4).U32(2), 18},
      {"iOrdFaceArray, 1;uc, 1", Data().U32(1), 1},
      {"iUc, 1;uc, iUc*48;uc, 1", Data().U32(2), 101},
      {"iGCRef, 1;uc, 10", Data().U32(-1).U16(7), 4},
      {"rplyCompXform, 1", Data().Fill("u32 transform").U32(1).Fill("skip8 u32 transform u32"), kAll},
      {"iStrChk, 1;uc, 1;uc, 1;uc, 1", Data().String(u"a SWNGRE").Fill("str skip124 u32*2"), kAll},
      {"sHelixCdn, 1;uc, 100;uc, 1", Data().U32(-1), 1},
      {"sEntity, 1", Data().U16(3).U32(0, 16, 0, 25, 0, 0, 108), 34},
      {"sEntity, 1", Data().U16(1).U32(0, 7), kFails},
  });
}

// A word leaves its number for words and lines further on. iAtomId reads 3, so lAtomId, iAtomId
// takes three numbers of 4 bytes, 16 with the count. With iAPattnCdn at 1, an iLayout of 2 goes on
// into iLayout2_st and its 5 bytes, 13 in all; with iAPattnCdn at 2 it ends behind its own number,
// at 8.
TEST(Interpreter, KeepsNumbersForLaterWords) {
  // dHelixTaperValue gets -0.0, which has its sign bit set but equals zero, and the 100 bytes
  // behind it stay unread. The last case gives 0x7FFFFFFF as its number, far more than the data
  // can hold, and has to fail.
  Check({
      {"iAtomId, 1;lAtomId, iAtomId", Data().U32(3, 1), 16},
      {"lAtomId, iAtomId", Data().U32(1), 4},
      {"iCtxFeatHldrImp, 1;uc, 1;uc, 1;uc, 1;uc, 10", Data(), 14},
      {"iAdvHoleWzd, 1;iAdvHoleWzdElmt, 1;iAdvHoleWzd, 1", Data().U32(3), 4},
      {"iFlatPatternCnt, 1;iFlatPatternExit, 1;uc, 1;iFlatPatternExit, 1;uc, 1;uc, 1", Data().U32(2), 21},
      {"i3SheetMetal, 1;iSheetMetalBendAllow, 1;iSheetMetalBendAllow, 1",
       Data().U32(1, 0, 0, 2).Zeros(20).U32(1, 0, 0, 3), 124},
      {"iThinFeatDir, 1;iThinFeatDirImp, 1;uc, 10", Data().U32(-1), 14},
      {"iSMMiterCdn, 1;uc, i", Data().U32(7), 11},
      {"iHole, 1;iHoleCdn, 1", Data().U32(1, 0, 0, 0, 1), 20 + 20 + 72 + 44},
      {"iAPattnCdn, 1;iLayout, 1|iLayout2_st;uc, 5", Data().U32(1, 2), 13},
      {"iAPattnCdn, 1;iLayout, 1", Data().U32(2, 2), 8},
      {"sRuledBend, 1;sRuledBendImp, 1|iRuledBend2_st;uc, 5", Data().U16(1), 11},
      {"dHelixTaperValue, 1;dHelixTaperValueImp, 1;uc, 100", Data().F64(-0.0), 8},
      {"bHelixCdn, 1;HelixCdnImp_s;1;uc, 100;HelixCdnImp_e|HelixCdnImp_st;uc, 7",
       Data().U8(1).U32(0, 8, 0, 0, 5).Zeros(40 + 16 + 6 + 2 * 7), kAll},
      {"iLoftedBendCdn, 1;iLoftedBendImp, 1", Data().U32(0x7FFFFFFF), kFails},
  });
}

// An object begins with a 16-bit tag: 0 for null, the number of an earlier object, 0x8000 plus the
// number of a known class, or FFFF before a class that is written out. Null and earlier objects
// have no data, so the three of the first case take 5, 2 and 2 bytes, 9 in all. Counts have 16
// bits as well, where FFFF leads to 32 more: 2 + 4 + 2 + 3 = 11.
TEST(Interpreter, ReadsObjectsByDefinitionsAndRows) {
  // A statement that names a class reads by that definition even if the tag is of another known
  // class, so kWithRow takes the 3 bytes of moDefined_c. virtual-Some goes by the class it meets:
  // by its tag moFavoriteHandle_c does not match moDef*_c and fails, but written out by name it is
  // read by its row, 6 + 18 + 12 = 36 bytes.
  Check({
      {"obj, moDefined_c, 3", Data().U16(kDefined).Zeros(3).U16(0, 4), 9},
      {"obj, moDefined_c, 1", Data().U16(kWithRow), 5},
      {"obj, moDefined_c, 1", Data().Object("moUndefined_c").Zeros(3), kAll},
      {"obj, moFavoriteHandle_c, cnt, s", Data().U16(1, kWithRow), 16},
      {"i2, 1;obj, virtual-Some, var, i2", Data().U32(1).U16(kDefined), 9},
      {"obj, virtual-Some, cnt, s", Data().U16(0xFFFF).U32(1).U16(kDefined), 11},
      {"obj, virtual-Some, 1", Data().U16(kWithRow), kFails},
      {"obj, virtual-Some, 1", Data().Object("moFavoriteHandle_c"), 36},
      {"obj, virtual-Some, 1", Data().Object("moUndefined_c"), kFails},
      {"obj, moDefined_c, 1", Data().U16(0x8009), kFails},
      // A row holds an object that has a definition; a class is known by the number that it has got here.
      {"obj, suObList, 1", Data().U16(kList, 2, kDefined).Zeros(3).U16(kWithRow), 23},
      {"obj, virtual-Some, 3|moDefLate_c;uc, 1",
       Data().U16(kDefined).Zeros(3).Object("moDefLate_c").U8(0).U16(0x800A).U8(0), kAll},
      {"objId, 1;obj, virtual-Some, 1", Data().Object("moDefined_c").U16(0x8009),
       kFails},  // a bare tag gets none
      // Blocks and structures.
      {"sRelMgr_s;1;uc, 1;uc, 1;sRelMgr_e;uc, 10", Data().U16(3), 15},
      {"iBodyPattern_s;uc, 1", Data().U32(0), 5},
      {"moPart_iPropCase2_s;1;2;3;4;5;6;7;8;9;10;11;moPart_iPropCase4_s|moPart_iPropCase2_st|moPart_"
       "iPropCase4_st;uc, 5",
       Data().U32(3), 14},
      {"nothing_st, 1;missing_st, 1", Data(), kFails},
      {"loop_st, 1", Data(), kFails},
      // Words that read objects, or look at a tag.
      {"sLoop_start;obj, virtual-PerBodyChooserData_c, cnt, s;sLoop_end;uc, 1", Data().U16(0), 3},
      {"sLoop_start;obj, virtual-PerBodyChooserData_c, cnt, s;sLoop_end", Data().U16(1, 0), kFails},
      {"checkBaseFeat, 1", Data().U16(kDefined).Zeros(3).U16(0x8020), 5},
      {"radiusObj_c, 1|moCompEdge_c;uc, 1", Data().Object("moCompEdge_c").Zeros(5), kAll},
      {"iFillet_10, 1;uc, 100", Data().U32(0).U16(0, kList, 1, 0), kAll},
      {"cBdyFeatRef, 1", Data().Null().String({}).Zeros(20), kAll},
      {"cBdyFeatRef, 1", Data().Null(), 0},
      {"bToroidalSketch, 1;bToroidalSketchImp, 1;uc, 100", Data().U16(4), 0},
      {"bOneBendSketchObj, 1;uc, 1;uc, 1;uc, 1;uc, 1", Data().U16(0, kList, 0, 0), kAll},
      {"iFixedFace, 1;uc, 100", Data().U16(4, 0), kAll},
  });
}

TEST(Interpreter, DoesMoreForSomeClasses) {
  const auto of = [](const char* className) { return Data().Object(className); };
  // Some classes read more than their definition says, or something else. Fillet_c has no
  // statements in one case, yet 108 bytes behind its name are read. moGtolItemTol_c takes the 5
  // bytes of its line when they are zero, and 84 when they begin with a 1. Bare numbers such as
  // 1;2;3 read nothing but fill lines, which matters where a step is tied to the place of a line
  // in its definition.
  Check({
      {"obj, moCThreadData_c, 1|moCThreadData_c;i, 1;uc, 1;uc, 1;ucSkipData_24, 1;ucSkipData_24, 1",
       of("moCThreadData_c").U32(1).Zeros(34 + 24), kAll},
      {"obj, moHem_c, 1;iEdgeRefObjIdImp, 1;iEdgeRefObjIdImp, 1|moHem_c;1;2;objId, 1",
       of("moHem_c").U16(4, 0), kAll},
      {"obj, moExtruRefSurface_c, 1;iExtruRef, 1;uc, 100|moExtruRefSurface_c;1;2;3;objId, 1",
       of("moExtruRefSurface_c").U16(0, 0), kAll},
      {"obj, Fillet_c, 1|Fillet_c", of("Fillet_c").Zeros(2 + 106), kAll},
      {"obj, Fillet_c, 1|Fillet_c;obj, edgeRadiusObject_c, 1|edgeRadiusObject_c;uc, 1",
       of("Fillet_c").Object("edgeRadiusObject_c").Zeros(1 + 106), kAll},
      {"obj, moContourChooser_c, 1|moContourChooser_c;1;2;3;4;obj, moDefined_c, cnt, s",
       of("moContourChooser_c").U16(3, 0, 0), kAll},
      {"obj, moGtolFrame_c, 1|moGtolFrame_c;1;2;3;uc, 100",
       of("moGtolFrame_c").Zeros(20).U32(1, 0).Fill("str*2"), kAll, 15000},
      {"obj, moGtolItemTol_c, 1|moGtolItemTol_c;uc, 5", of("moGtolItemTol_c").U32(1).Zeros(4 + 44 + 4 + 28),
       kAll, 15000},
      {"obj, moGtolItemTol_c, 1|moGtolItemTol_c;uc, 5", of("moGtolItemTol_c").Zeros(5), kAll, 15000},
      {"obj, moGtolItemDatum_c, 1|moGtolItemDatum_c;uc, 5",
       of("moGtolItemDatum_c").U32(1, 1, 0).Fill("str skip12 str"), kAll, 15000},
      // The callouts of an advanced hole, from the last element on.
      {"obj, virtual-Some, 2;iAdvHoleWzdNearSideCallout, 1;iAdvHoleWzdFarSideCallout, "
       "1|aCSinkElmt_c;0|aStraightElmt_c;0"
       "|advHoleWzdStraightElmt_st;obj, aCSinkElmt_c, 1|advHoleWzdCSinkElmt_st;string, "
       "1|advHoleWzdFarSideCSinkElmt_st;uc, 5",
       of("aCSinkElmt_c").Object("aStraightElmt_c").U16(0x8009).String({}).Null().Zeros(5), kAll},
      // The numbers of the header are left out before the third line: names have the class 20.
      {"obj, moAssembly_c, 1|moAssembly_c;1;2;obj, moDetailCabinet_c, 1;obj, moDetailCabinet_c, "
       "1|moDetailCabinet_c;uc, 2",
       of("moAssembly_c").Object("moDetailCabinet_c").U16(0x8014, 0x8000 + 11 + 17, 0), kAll, 11000},
  });
}

TEST(Interpreter, ReadsTheTailOfASketchWhereItStands) {
  // Puts the head of a class in front of data, so that calls can be nested to wrap a sketch in the
  // feature that holds it.
  const auto behind = [](const char* className, const Data& data) {
    return Data().Object(className).Append(data.Data());
  };
  const Data sketch = behind("sgSketch", EmptySketch());
  const char* profile =
      "obj, moProfileFeature_c, 1|moProfileFeature_c;1;2;obj, sgSketch, 1;obj, moContourChooser_c, 1"
      "|sgSketch;$sketch|moOneContour_c;uc, 1";
  // The same $sketch reads different amounts depending on what holds the sketch. On its own a
  // sketch has the tail behind it, and in moOneBend_c it has none. In moProfileFeature_c the tail
  // follows even where only the number of an earlier object, here 4, stands in place of the
  // sketch.
  Check({
      {"obj, sgSketch, 1|sgSketch;$sketch", WithTail(sketch), kAll},
      {"obj, moOneBend_c, 1|moOneBend_c;obj, sgSketch, 1|sgSketch;$sketch", behind("moOneBend_c", sketch),
       kAll},
      // A reference to an earlier sketch, and both forms of the contours that were chosen.
      {profile, behind("moProfileFeature_c", WithTail(Data().U16(4)).U16(4, 1, 0, 0)), kAll},
      {profile,
       behind("moProfileFeature_c", WithTail(sketch)
                                        .U16(4, 0)
                                        .Object("sgArcHandle")
                                        .Zeros(10 + 4)
                                        .U16(1)
                                        .Object("moOneContour_c")
                                        .Zeros(7)),
       kAll},
      {"obj, moProfileFeature_c, 1|moProfileFeature_c;iProfFeat, 1;uc, 1;uc, 1",
       behind("moProfileFeature_c", Data().Zeros(4 + 2 + 2 + 4).U16(1, 0).Zeros(6)), kAll},
  });
}

TEST(Interpreter, KnowsEveryWordOnceAndAllThatTheyAskFor) {
  std::set<std::string_view> names;
  for (const Word& word : AllWords()) {
    // insert tells false for a name that is already in the set, which is how a word that is there
    // twice shows.
    EXPECT_TRUE(names.insert(word.name).second) << word.name;
    EXPECT_TRUE(word.asks.empty() || FindWord(word.asks)) << word.name;
  }
}

TEST(FeatureSchema, IsThereForTheThirteenVersionsAndDescribesNoRowAgain) {
  EXPECT_EQ(FeatureSchema::Of(4700).Find("patternLists_st")->statements.size(), 7u);
  EXPECT_EQ(FeatureSchema::Of(16000).Find("patternLists_st")->statements.size(), 13u);
  // Of answers for this version too, but the schema has no such structure, so Find gives null and
  // its result has to be checked before use.
  EXPECT_EQ(FeatureSchema::Of(4800).Find("patternLists_st"), nullptr);
  // These classes are read by their rows, so the schema knows their names but must not define
  // them, or there would be two descriptions of one record.
  for (const RecordClass* row : AllRecordClasses())
    EXPECT_EQ(FeatureSchema::Of(16000).Find(row->name)->form, Definition::Undefined) << row->name;
}
