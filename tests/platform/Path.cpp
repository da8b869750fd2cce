/*
 * Checks how paths and file names are taken apart, made harmless and made full. Tables pair an
 * input with its expected result, and both slash and backslash separate folders in the input. Full
 * paths depend on the current folder or on links on disk, so those tests set up folders of their
 * own first.
 */
#include "platform/Path.h"

#include <gtest/gtest.h>

#include "kit/TestFolder.h"
#include "platform/Text.h"

TEST(Path, MakesHarmlessFileNamesOfWhatADocumentSays) {
  // What is left of a name is the part behind the last separator or colon, without leading dots
  // and forbidden characters. Device names are known by what stands before the dot, less trailing
  // blanks: Nul .x gets an underscore, con rod.sldprt does not.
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

TEST(Path, IsFullWhereverTheHostGoes) {
  const TestFolder folder;
  const std::u16string here = folder.Path() + u'\\', drive = here.substr(0, 2);
  const std::pair<std::u16string, std::u16string> cases[] = {
      {u"a.sldprt", here + u"a.sldprt"},
      {u"./b/a.sldprt", here + u"b\\a.sldprt"},
      {u"b\\..\\.\\a.sldprt", here + u"a.sldprt"},
      {here + u"b/../a.sldprt", here + u"a.sldprt"},
      {here + u"a.sldprt", here + u"a.sldprt"},
      {u"", u""},
#ifdef _WIN32
      {drive + u"a.sldprt", here + u"a.sldprt"},
      {u"\\b\\a.sldprt", drive + u"\\b\\a.sldprt"},
      {uR"(\\server\share\b\..\a.sldprt)", uR"(\\server\share\a.sldprt)"},
      {uR"(\\?\C:\b\..\a.sldprt)", uR"(\\?\C:\b\..\a.sldprt)"},
#else
      {u"C:/b/../a.sldprt", u"C:\\b\\..\\a.sldprt"},  // there is none
#endif
  };
  // Relative inputs are resolved against this folder, so it has to stay current until the loop is
  // done.
  const CurrentFolder current(folder.Path());
  for (const auto& [path, full] : cases) {
    EXPECT_EQ(WideToUtf8(FullPath(path)), WideToUtf8(full));
    if (full.starts_with(drive)) {
      // Of these inputs only those spelled from the folder on count as full. A drive with a bare
      // name, or a path that begins with one separator, ends up on the same drive but depends on
      // what is current.
      EXPECT_EQ(IsFullPath(path), path.starts_with(here)) << WideToUtf8(path);
    }
  }
}

#ifndef _WIN32
TEST(Path, LeadsUpFromWhereALinkLeads) {
  const TestFolder folder, target;
  const std::u16string link = folder.Path() + u"\\link";
  std::filesystem::create_directory_symlink(ToSystemPath(target.Path()), ToSystemPath(link));
  EXPECT_EQ(FullPath(link + u"\\a.sldprt"), link + u"\\a.sldprt");
  // The link is followed before the two dots are applied, so this is the folder around the target.
  // Striking out the link and the dots as mere text would give the folder that holds the link.
  EXPECT_EQ(FullPath(link + u"\\..\\a.sldprt"), std::u16string(FolderOf(target.Path())) + u"a.sldprt");
  RemoveFile(link);
}
#endif
