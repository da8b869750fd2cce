#include "streams/Header.h"

#include <gtest/gtest.h>

#include "kit/ArchiveWriter.h"
#include "kit/DocumentWriter.h"

namespace {

struct TestStamp {
  int kind;  // 0 created, 1 modified, 2 deleted
  int time;
};

class HeaderWriter : public ArchiveWriter {
 public:
  // The header belongs to another object.
  explicit HeaderWriter(std::int32_t version) : ArchiveWriter(version, 40) {
    Object("moPart_c").Object("moHeader_c").Fill("[>14000 u32]");
    Object("su_CStringArray", 0).Count(1).String(u"somebody").Object("su_CStringArray", 0).Count(0);
  }

  void Named(int id, std::u16string_view name, const std::vector<TestStamp>& stamps) {
    Object("moLogs_c").Count(static_cast<std::uint32_t>(stamps.size()));
    for (const TestStamp& stamp : stamps) Object("moStamp_c").U16(stamp.kind).U32(0, stamp.time).String(u"");
    U32(id).String(name);
  }

  // A text is an object of its own since version 2800. One that was written before is referred to.
  void Text(std::u16string_view text) {
    if (Parser().Version() < 2800) {
      String(text);
    } else if (const auto known = texts_.find(text); known != texts_.end()) {
      Reference(known->second);
    } else {
      Object("moCStringHandle_c").String(text);
      texts_.emplace(text, LastObject());
    }
  }

  std::uint32_t External(std::u16string_view path, std::u16string_view name, int componentUses) {
    Object("moExtObject_c");
    const std::uint32_t number = LastObject();
    if (Parser().Version() >= 4100) {
      Text(path);
      Text(name);
      U16(2).U8(1).U32(100).Fill("[>8000 str] [>9000 str] [>12000 str] [>13000 u8] u8").U32(200);
    } else {
      Object("moObjFileDef_c");
      Text(name);
      U32(100);
      Text(path);
      Fill("[>1950 u32] u32").U16(2);
    }
    U32(componentUses, 0).Fill("[>2200 u32 str u32] [>2500 u32] [>3400 u32]");
    return number;
  }

 private:
  std::map<std::u16string, std::uint32_t, std::less<>> texts_;
};

}  // namespace

TEST(Header, IsReadInEveryVersion) {
  for (const int version : {1950, 2800, 3800, 4100, 9000, 10000, 13000, 14000, 15000}) {
    HeaderWriter out(version);
    out.Object("suObList").Count(1);
    out.Named(7, u"Boss", {{0, 5}, {1, 6}});
    out.U32(0, 0).Object("moExtObjectList_c").Count(2);
    out.External(u"C:\\pin.sldprt", u"pin", 3);
    const std::uint32_t second = out.External(u"C:\\pin.sldprt", u"pin", 0);
    out.U32(9);
    out.External(u"C:\\box.sldasm", u"box", 1);
    out.U32(0, 1);

    const DocumentHeader header = ReadDocumentHeader(out.Parser());
    ASSERT_EQ(header.objects.size(), 1) << version;
    EXPECT_EQ(header.objects[0].id, 7);
    EXPECT_EQ(header.objects[0].name, u"Boss");
    EXPECT_EQ(header.objects[0].created, 5);
    ASSERT_EQ(header.references.size(), 2) << version;
    for (const ExternalObject& reference : header.references) {
      EXPECT_EQ(reference.path, u"C:\\pin.sldprt") << version;
      EXPECT_EQ(reference.name, u"pin") << version;
      EXPECT_EQ(reference.created, 100) << version;
    }
    EXPECT_EQ(header.references[1].index, second) << version;
    EXPECT_TRUE(header.references[0].IsUsedBy(DocumentType::Assembly));
    EXPECT_FALSE(header.references[0].IsUsedBy(DocumentType::Part));
    EXPECT_FALSE(header.references[1].IsUsedBy(DocumentType::Assembly));
    EXPECT_EQ(header.updateStamp, 9) << version;
    EXPECT_EQ(header.document.name, u"box") << version;
    EXPECT_TRUE(header.referencesAreFixed) << version;
  }
}

TEST(Header, FindsObjectsThatExistAndNamesThoseThatDid) {
  HeaderWriter out(9000);
  out.Object("suObList").Count(4);
  out.Named(1, u"Boss", {{0, 5}});
  out.Named(2, u"Hole", {{0, 5}, {2, 6}});
  out.Named(1, u"Other", {{0, 7}});
  out.Named(3, u"Boss", {{0, 8}});
  TestDocument document(DocumentWriter(9000).Add(u"Contents/Config-4", out.Data()));
  const CHeader& header = document->Get<CHeader>(4);
  EXPECT_EQ(header.Find(1)->name, u"Boss");
  EXPECT_EQ(header.Find(u"Boss")->id, 1);
  EXPECT_EQ(header.Find(2), nullptr);
  EXPECT_EQ(header.FindDeleted(2)->name, u"Hole");
  EXPECT_EQ(header.ById().rbegin()->first, 3);
}

TEST(Header, KeepsWhatStandsBeforeDamage) {
  HeaderWriter out(9000);
  out.Object("suObList").Count(0xFFFFFFFF);
  out.Named(1, u"Boss", {});
  EXPECT_EQ(ReadDocumentHeader(out.Parser()).objects[0].name, u"Boss");

  // A long text that a thousand references repeat would fill the memory.
  HeaderWriter bomb(9000);
  const std::u16string text(20'000, u'x');
  bomb.Null().U32(0, 0).Object("moExtObjectList_c").Count(1000);
  for (int i = 0; i < 1000; ++i) bomb.External(text, text, 1);
  EXPECT_LT(ReadDocumentHeader(bomb.Parser()).references.size(), 10);
}
