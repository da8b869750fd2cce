#include "archive/Archive.h"

#include <gtest/gtest.h>

#include <set>

#include "Features/references/ComponentPath.h"
#include "Features/references/ExternalObjects.h"
#include "Features/references/References.h"
#include "archive/Collections.h"
#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

namespace {

constexpr std::int32_t kVersion = 9000;

}  // namespace

TEST(Archive, HandsOutTheSameObjectForEveryReference) {
  ArchiveWriter out(kVersion);
  out.Object("su_CObList").Count(3);
  const std::uint32_t list = out.LastObject();
  out.Object("suHyperlink_c").String(u"first").Reference(out.LastObject()).Reference(list);
  su_CArchive in(out.Parser());
  const auto* read = in.ReadObject<su_CObList>();
  ASSERT_TRUE(read);
  ASSERT_EQ(read->objects.size(), 3);
  EXPECT_EQ(dynamic_cast<suHyperlink_c*>(read->objects[0])->text, u"first");
  EXPECT_EQ(read->objects[1], read->objects[0]);
  EXPECT_EQ(read->objects[2], nullptr);  // it was still being read
  EXPECT_EQ(in.OutOfStep(), "");
}

TEST(Archive, StaysInStepWhereAnotherClassIsWanted) {
  ArchiveWriter out(kVersion);
  out.Object("suObList").Count(0).Object("moNodeName_c").String(u"name").Reference(out.LastObject()).U16(7);
  su_CArchive in(out.Parser());
  EXPECT_TRUE(in.ReadObject("su_CObList"));  // the base of suObList
  EXPECT_EQ(in.ReadObject("moFR_c"), nullptr);
  EXPECT_EQ(in.ReadObject("moFR_c"), nullptr);
  EXPECT_EQ(in.Read<std::uint16_t>(), 7);
  EXPECT_EQ(in.Result(), READER_RES_OK);
  EXPECT_EQ(in.OutOfStep().substr(0, 26), "moNodeName_c instead of mo");
}

TEST(Archive, EndsAtWhatItCannotRead) {
  const struct {
    const char* className;
    std::uint16_t schema;
    const char* why;
  } cases[] = {
      {"moStranger_c", 1, "unknown class moStranger_c"},
      {"su_cObList", 1, "unknown class su_cObList"},
      {"su_CObject", 1, "unknown class su_CObject"},
      {"moDatumAttachPoint_c", 1, "no layout for moDatumAttachPoint_c"},
      {"su_CObList", 2, "unknown class su_CObList"},
  };
  for (const auto& one : cases) {
    ArchiveWriter out(kVersion);
    out.Object("suObList").Count(2).Object(one.className, one.schema).U32(1, 1);
    su_CArchive in(out.Parser());
    in.ReadObject();
    EXPECT_EQ(in.Result(), READER_RES_READ_FAILED);
    EXPECT_EQ(in.OutOfStep().substr(0, std::strlen(one.why)), one.why);
    EXPECT_EQ(in.Read<std::uint32_t>(), 0);
  }
}

TEST(Archive, KeepsWhatAShortStreamHolds) {
  ArchiveWriter out(kVersion);
  out.Object("su_CStringArray", 0).U16(3).String(u"a").String(u"b");
  su_CArchive in(out.Parser());
  const auto* read = in.ReadObject<su_CStringArray>();
  ASSERT_TRUE(read);
  EXPECT_EQ(read->texts.front(), u"a");
  EXPECT_EQ(in.Result(), READER_RES_OK);
  EXPECT_NE(in.OutOfStep(), "");
}

TEST(Archive, LeavesOutTheNumbersOfAnotherStream) {
  ArchiveWriter out(kVersion, 1000000007);
  out.Object("moNodeName_c").String(u"name").Reference(out.LastObject());
  su_CArchive in(out.Parser());
  in.AdvanceMapCount(1000000006);
  const su_CObject* name = in.ReadObject();
  EXPECT_EQ(in.ReadObject(), name);
  EXPECT_EQ(in.OutOfStep(), "");
}

TEST(Archive, ReadsObjectsWhoseClassWasFirstMetByItsTagAlone) {
  ArchiveWriter out(kVersion);
  out.Object("moNodeName_c").String(u"a").Object("moNodeName_c").String(u"b");
  su_CArchive in(out.Parser());
  EXPECT_TRUE(in.Names().Read(in));
  in.ReadCString();
  EXPECT_TRUE(in.ReadObject("moNodeName_c"));
  EXPECT_EQ(in.OutOfStep(), "");
}

TEST(Archive, EndsWhereObjectsNestWithoutEnd) {
  ArchiveWriter out(kVersion);
  for (int i = 0; i < 100000; ++i) out.Object("suObList").Count(1);
  su_CArchive in(out.Parser());
  EXPECT_TRUE(in.ReadObject());
  EXPECT_EQ(in.Result(), READER_RES_READ_FAILED);
}

// Each list of ids ends with the one before it.
TEST(Archive, EndsWhereDataGrowByRepeatingThemselves) {
  ArchiveWriter out(5000);
  out.Object("moSurfaceIdRep_c").Null().Null();
  constexpr int kNames = 5000;
  for (int i = 0; i < kNames; ++i) {
    const std::uint32_t origin = out.LastObject();
    out.Object("moShellSurfIdRep_c").Null().Null().Reference(origin);
  }
  su_CArchive in(out.Parser());
  std::size_t ids = 0;
  for (int i = 0; i <= kNames; ++i) {
    if (const auto* name = in.ReadObject<moXXIdRep_c>()) ids += name->ids.size();
  }
  EXPECT_EQ(in.Result(), READER_RES_READ_FAILED);
  EXPECT_LT(ids, 20 * out.Data().size());
}

// The list of a path stands inside its one component, whose long name comes later, and names it many times.
TEST(Archive, DoesNotGrowByWhatIsStillBeingRead) {
  ArchiveWriter out(kVersion);
  const std::uint32_t component = out.Object("moExtFeature_c").LastObject();
  const std::uint32_t chain = out.Object("moReferenceChain_c").U16(0).LastObject();
  out.Object("moExtFeatureList_c").U32(1000);
  for (int i = 0; i < 1000; ++i) out.Reference(component);
  out.Fill("u32 str u32 obj skip7 str*2 skip9")
      .Object("moCStringHandle_c")
      .String(std::u16string(1000, u'x'));
  out.Fill("obj u32").Reference(chain);
  su_CArchive in(out.Parser());
  in.ReadObject();
  const auto* read = in.ReadObject<moReferenceChain_c>();
  ASSERT_EQ(in.OutOfStep(), "");
  EXPECT_EQ(PathOf(read).names.find(u'x'), std::u16string::npos);
}

// Where a reader has taken the first objects by their tags, or has an index, no model lies around a record.
TEST(Archive, ReadsEveryClassWithoutARoot) {
  for (const RecordClass* one : AllRecordClasses()) {
    ArchiveWriter out(kVersion);
    su_CArchive in(out.Object("moAttachment_c").Object(one->name, one->schema).Zeros(5000).Parser());
    in.Names().Read(in);
    EXPECT_EQ(in.ReadObject() != nullptr, one->isKnown) << one->name;
  }
}

TEST(Archive, EndsWhereFramesWouldTakeFarMoreMemoryThanTheirBytes) {
  ArchiveWriter out(kVersion);
  out.Object("moGtolData_c").Fill("obj skip12 nodeend u16 obj arr u32*2 obj str skip28 obj skip98");
  su_CArchive in(out.U32(10000).Zeros(21000).Parser());
  in.ReadObject();
  EXPECT_EQ(in.OutOfStep().substr(0, 20), "too much is repeated");
}

TEST(Archive, KeepsThePairsOfAMapInTheirOrder) {
  ArchiveWriter out(kVersion);
  out.Object("su_CMapStringToString", 0).Count(3);
  for (const char16_t* text : {u"key", u"1", u"key", u"2", u"Key", u"3"}) out.String(text);
  su_CArchive in(out.Parser());
  const auto* map = in.ReadObject<su_CMapStringToString>();
  ASSERT_TRUE(map);
  EXPECT_TRUE(map->pairs == (decltype(map->pairs){{u"key", u"1"}, {u"key", u"2"}, {u"Key", u"3"}}));
}

TEST(RecordClasses, AreAllThereOnce) {
  std::set<std::string_view> names;
  for (const RecordClass* one : AllRecordClasses()) {
    EXPECT_TRUE(names.insert(one->name).second) << one->name;
    EXPECT_TRUE(one->base.empty() || FindRecordClass(one->base)) << one->name;
  }
  EXPECT_GE(names.size(), 672);
}
