#include "schema/language/Interpreter.h"

#include <gtest/gtest.h>

#include <set>

#include "kit/writers/ArchiveWriter.h"
#include "schema/language/Words.h"

namespace {

constexpr int kFails = -1;

// The classes 1, 3 and 5; every case has them as earlier objects.
const ObjectIndex kIndex({{2, "moPart_c", 0, 20},
                          {4, "moDefined_c", 20, 40},
                          {6, "moFavoriteHandle_c", 40, 60}});
constexpr int kDefined = 0x8003, kWithRow = 0x8005;

// How many bytes the statements read; ';' stands between them.
int BytesRead(std::string statements, const ArchiveWriter& data, int version = 9000) {
  for (std::size_t at; (at = statements.find(';')) != std::string::npos;) statements.replace(at, 1, "\n ");
  const std::string text = "test_st\n " + statements + R"(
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
)";
  const FeatureSchema schema(text, version);
  const ArchiveWriter padded = ArchiveWriter(version).Append(data.Data()).Zeros(500);
  Interpreter it(padded.Parser(), kIndex, schema);
  it.Run("test_st");
  return it.In() ? static_cast<int>(it.In().Position()) : kFails;
}

using Data = ArchiveWriter;

}  // namespace

TEST(Interpreter, ReadsWhatTheStatementsSay) {
  const struct {
    const char* statements;
    Data data;
    int bytes;
  } cases[] = {
      {"uc, 3;S, 1;l, 1;d, 2;nonsense, 4;7", Data(), 25},
      {"uc, 3;uc", Data(), 6},
      {"s, 1;S, s;i, 1;uc, i", Data().U16(2, 0, 0).U32(5), 15},
      {"string_2, 1", Data().String(u"ab").String({}), 12},
      {"[>9000] uc, 1;[<=9000] uc, 2;[>4700] [<=9000] uc, 4  # a remark", Data(), 6},
      // Conditions.
      {"b, 1;uc, 10;b, 1;uc, 20", Data().U8(0, 1), 22},
      {"ic, 1;ic_start;uc, 10;ic_end;ic, 1;ic_start;uc, 20;ic_end", Data().U32(0, 1), 28},
      {"i, 1;start, i;uc, 10;end;uc, 1", Data().U32(0), 5},
      {"i, 1;start, i;uc, 10;obj, moDefined_c, 1;end;uc, 1", Data().U32(1), 15},
      {"c, 4;uc, 1;uc, 2;uc, 4;uc, 8", Data().U32(0), 12},
      {"c, 2;uc, 1;s, 1;c, end;uc, 8", Data().U16(1, 2, 0, 0), 16},
      {"c, 2;s, 1;c, end;uc, 8", Data().U16(1, 2, 0, kDefined), 8},
      // Objects: by a definition, by a row, null, earlier ones.
      {"obj, moDefined_c, 3", Data().U16(kDefined).Zeros(3).U16(0, 4), 9},
      {"obj, moFavoriteHandle_c, cnt, s", Data().U16(1, kWithRow), 16},
      {"i2, 1;obj, virtual-Some, var, i2", Data().U32(1).U16(kDefined), 9},
      {"obj, virtual-Some, cnt, s", Data().U16(0xFFFF).U32(1).U16(kDefined), 11},
      {"obj, virtual-Some, 1", Data().U16(kWithRow), kFails},
      {"obj, virtual-Some, 1", Data().Object("moFavoriteHandle_c"), 36},
      {"obj, virtual-Some, 1", Data().Object("moUndefined_c"), kFails},
      {"obj, moDefined_c, 1", Data().U16(0x8009), kFails},
      // Blocks and structures.
      {"sRelMgr_s;1;uc, 1;uc, 1;sRelMgr_e;uc, 10", Data().U16(3), 15},
      {"nothing_st, 1;missing_st, 1", Data(), kFails},
      {"loop_st, 1", Data(), kFails},
      // Words that keep numbers.
      {"iAtomId, 1;lAtomId, iAtomId", Data().U32(3, 1), 16},
      {"lAtomId, iAtomId", Data().U32(1), 4},
      {"iOrdFaceArray, 1;uc, 1", Data().U32(1), 1},
      {"iUc, 1;uc, iUc*48;uc, 1", Data().U32(2), 101},
      {"iCtxFeatHldrImp, 1;uc, 1;uc, 1;uc, 1;uc, 10", Data(), 14},
      {"iFlatPatternCnt, 1;iFlatPatternExit, 1;uc, 1;iFlatPatternExit, 1;uc, 1;uc, 1", Data().U32(2), 21},
      {"i3SheetMetal, 1;iSheetMetalBendAllow, 1;iSheetMetalBendAllow, 1",
       Data().U32(1, 0, 0, 2).Zeros(20).U32(1, 0, 0, 3), 124},
      {"iGCRef, 1;uc, 10", Data().U32(-1).U16(7), 4},
      {"iThinFeatDir, 1;iThinFeatDirImp, 1;uc, 10", Data().U32(-1), 14},
      {"sEntity, 1", Data().U16(2).U32(0, 16, 0, 25), 22},
      {"sLoop_start;obj, virtual-PerBodyChooserData_c, cnt, s;sLoop_end;uc, 1", Data().U16(0), 3},
      {"sLoop_start;obj, virtual-PerBodyChooserData_c, cnt, s;sLoop_end", Data().U16(1, 0), kFails},
      {"iLoftedBendCdn, 1;iLoftedBendImp, 1", Data().U32(0x7FFFFFFF), kFails},
  };
  for (const auto& it : cases) EXPECT_EQ(BytesRead(it.statements, it.data), it.bytes) << it.statements;
}

TEST(Interpreter, KnowsEveryWordOnceAndAllThatTheyAskFor) {
  std::set<std::string_view> names;
  for (const Word& word : AllWords()) {
    EXPECT_TRUE(names.insert(word.name).second) << word.name;
    EXPECT_TRUE(word.asks.empty() || FindWord(word.asks)) << word.name;
  }
}

TEST(FeatureSchema, IsThereForTheThirteenVersions) {
  EXPECT_EQ(FeatureSchema::Of(4700).Find("nodeName_st")->statements.size(), 2u);
  EXPECT_EQ(FeatureSchema::Of(16000).Find("nodeName_st")->statements.size(), 4u);
  EXPECT_EQ(FeatureSchema::Of(4800).Find("nodeName_st"), nullptr);
}
