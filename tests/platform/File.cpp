/*
 * Drives the file layer with paths that exist, are held open, are malformed or name nothing, and
 * checks the outcome and, in the first test, the reason given. What the tests create lies under
 * the temporary folder, with names from TempFile or NextTempName. The steps of the creating test
 * build on each other: folder, file, contents, then removal from the inside out.
 */
#include "platform/File.h"

#include <gtest/gtest.h>

#include "document/TempFile.h"
#include "platform/Process.h"

#ifdef _WIN32
#include "platform/windows/Native.h"
#endif

TEST(File, TellsWhyItDoesNotOpen) {
  const auto why = [](std::u16string_view path) {
    READER_RES failure = READER_RES_OK;
    EXPECT_FALSE(File::Open(path, &failure));
    return failure;
  };
  const std::optional<TempFile> file = TempFile::Create({}, u"file", u"tmp");
  ASSERT_TRUE(file);
  EXPECT_EQ(why(file->Path() + u"x"), READER_RES_FAILED);
#ifdef _WIN32
  EXPECT_EQ(why(u"a?.sldprt"), READER_RES_INVALID_PATH);
  // Share mode 0 denies all other opens while the handle is held, so the path that exists now
  // fails as in use.
  const HANDLE held = CreateFileW(NativePath(file->Path()).c_str(), GENERIC_READ, 0, nullptr, OPEN_EXISTING,
                                  FILE_ATTRIBUTE_NORMAL, nullptr);
  EXPECT_EQ(why(file->Path()), READER_RES_FILE_IN_USE);
  CloseHandle(held);
#endif
}

TEST(File, CreatesOnlyWhatIsNotThere) {
  const std::u16string folder = TempFolder() + u"\\new" + NextTempName();
  EXPECT_EQ(CreateNewFolder(folder), Created::Yes);
  EXPECT_EQ(CreateNewFolder(folder), Created::Exists);
  const std::u16string file = folder + u"\\\u00DCber.tmp";
  EXPECT_EQ(CreateNewFile(file), Created::Yes);
  const Buffer data = {1, 2, 3};
  EXPECT_TRUE(WriteWholeFile(file, data));
  // Names match whatever their case.
  EXPECT_EQ(CreateNewFile(folder + u"/\u00FCBER.TMP"), Created::Exists);
  EXPECT_EQ(ReadWholeFile(folder + u"/\u00FCBER.TMP"), data);
  EXPECT_EQ(CreateNewFile(folder + u"\\none\\file.tmp"), Created::Failed);
  // The folder still holds the file, so this call must leave it standing; the one behind
  // RemoveFile finds it empty.
  RemoveFolder(folder);
  EXPECT_TRUE(IsFolder(folder));
  RemoveFile(file);
  RemoveFolder(folder);
  EXPECT_FALSE(Exists(folder));
}

TEST(File, OpensNothingButFiles) {
  EXPECT_FALSE(File::Open(TempFolder()));
  EXPECT_FALSE(File::Open(u"Q:\\file.sldprt"));
  EXPECT_FALSE(File::Open(u""));
  const std::optional<TempFile> file = TempFile::Create({}, u"file", u"tmp");
  // The count of 8 keeps the leading null. Without it the string would be empty and the path would
  // name the file that exists.
  EXPECT_FALSE(File::Open(file->Path() + std::u16string(u"\0.sldprt", 8)));
}
