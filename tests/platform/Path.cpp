#include "platform/Path.h"

#include <gtest/gtest.h>

TEST(Path, MakesHarmlessFileNamesOfWhatADocumentSays) {
  const std::pair<const char16_t*, const char16_t*> cases[] = {
      {u"Part 1.sldprt", u"Part 1.sldprt"},
      {u"..\\..\\Startup\\run.bat", u"run.bat"},
      {u"/etc/passwd", u"passwd"},
      {u"C:run.bat", u"run.bat"},
      {u"part.sldprt:stream", u"stream"},
      {u"..", u""},
      {u".hidden", u"hidden"},
      {u"a\nb\"c?.tmp", u"abc.tmp"},
      {u"con", u"_con"},
      {u"COM1.sldprt", u"_COM1.sldprt"},
      {u"Nul .x", u"_Nul .x"},
      {u"Console", u"Console"},
      {u"con rod.sldprt", u"con rod.sldprt"},
      {u"comb.sldprt", u"comb.sldprt"},
  };
  for (const auto& [name, expected] : cases) EXPECT_EQ(SafeFileName(name), expected);
}

TEST(Path, TakesBothSeparatorsApart) {
  EXPECT_EQ(FolderOf(u"C:\\a/b.x\\c.sldprt"), u"C:\\a/b.x\\");
  EXPECT_EQ(FileNameOf(u"C:\\a/c.sldprt"), u"c.sldprt");
  EXPECT_EQ(ExtensionOf(u"C:\\a.b/c"), u"");
  EXPECT_EQ(FolderOf(u"c.sldprt"), u"");
}
