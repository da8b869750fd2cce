#include <gtest/gtest.h>

#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/BiographyWriter.h"
#include "streams/Biography.h"
#include "streams/VersionHistory.h"

TEST(VersionHistory, ReadsTheBuildsOfEveryEra) {
  ArchiveWriter out;
  out.Object("moVersionHistory_c").U32(7).U16(0);
  const auto version = [&](int number) { out.U32(0, 0).String(u"").U16(number, 0); };
  version(372);
  out.U16(3);
  version(373);
  out.U32(1997012).U16(3);
  version(374);
  out.U32(1997100).U16(2);  // it didn't save the document
  version(4400);
  out.Object("moDateCodeHistory_c").U32(2, 0x1000000 | 2010018, 2010281).U16(3);
  version(379);
  out.U32(1998001).U16(3);
  version(380);
  out.Null();
  version(4400);
  out.Object("moDateCodeHistory_c").U32(1, 2011006).U16(0);
  TestDocument document(DocumentWriter(4400).Add(u"_MO_VERSION_4400/History", out.Data()));
  EXPECT_EQ(document->Get<CVersion>().Texts(),
            (std::vector<std::u16string>{u"372[0/0]", u"373[1997/12]", u"379[1998/1]",
                                         u"4400[2010/18,2010/281,2011/6]"}));
}

TEST(Biography, TellsTheFirstAndTheLastName) {
  struct {
    std::vector<std::pair<std::u16string_view, std::u16string_view>> saves;  // opened as, saved as
    int first, last;                                                         // 1 is the first save
  } const cases[] = {
      {{}, 0, 0},
      {{{u"", u"C:\\part.prtdot"}}, 0, 0},
      {{{u"", u"C:\\part.PRTDOT"}, {u"C:\\part.PRTDOT", u"C:\\a.sldprt"}, {u"C:\\a.sldprt", u"*"}}, 2, 0},
      {{{u"", u"a.sldprt"}, {u"a.sldprt", u"b.sldprt"}, {u"b.sldprt", u"c.sldprt"}, {u"*", u"*"}}, 1, 3},
      {{{u"", u"a.SLDPRT"}, {u"a.sldprt", u"b.sldprt"}, {u"b.sldprt", u"B.SLDPRT"}}, 1, 2},
  };
  for (const auto& [saves, first, last] : cases) {
    ArchiveWriter out;
    out.Object("moBiography_c").U32(saves.size());
    for (int time = 1; const auto& [openedAs, savedAs] : saves) WriteSave(out, openedAs, savedAs, time++);
    TestDocument document(DocumentWriter(4400).Add(u"_MO_VERSION_4400/Biography", out.Data()));
    const CBiography& biography = document->Get<CBiography>();
    EXPECT_EQ(biography.Saves().size(), saves.size());
    EXPECT_EQ(biography.First() ? biography.First()->time : 0, first);
    EXPECT_TRUE(!biography.First() || biography.First()->savedAs.ends_with(u".sldprt"));
    EXPECT_EQ(biography.Last() ? biography.Last()->time : 0, last);
  }
}
