#include <gtest/gtest.h>

#include "api/swreader.h"
#include "kit/TestKernel.h"
#include "platform/File.h"
#include "platform/Process.h"

namespace {

TEST(Exports, NeedInitializeAndStartCleanAfterTerminate) {
  const std::u16string folder = TempFolder();
  const WideChar* const folders[] = {folder.c_str()};
  for (int round = 0; round < 2; ++round) {
    EXPECT_EQ(Terminate(), READER_RES_NOT_INITIALIZED);
    EXPECT_EQ(SetTempDir(folder.c_str()), READER_RES_NOT_INITIALIZED);
    EXPECT_EQ(SetSearchDirectory(1, folders), READER_RES_NOT_INITIALIZED);
    EXPECT_EQ(Initialize(), READER_RES_OK);
    EXPECT_EQ(Initialize(), READER_RES_OK);
    EXPECT_EQ(SetTempDir(folder.c_str()), READER_RES_OK);
    EXPECT_EQ(SetTempDir((folder + u"\\missing").c_str()), READER_RES_FOLDER_NOT_FOUND);
    EXPECT_EQ(Terminate(), READER_RES_OK);
  }
}

TEST(Exports, StopAtASearchFolderThatCannotBeOne) {
  ASSERT_EQ(Initialize(), READER_RES_OK);
  const std::u16string longest(256, u'x'), tooLong(257, u'x');
  const WideChar* const folders[] = {u"D:/parts", longest.c_str(), u"D:", tooLong.c_str(), nullptr};
  EXPECT_EQ(SetSearchDirectory(0, nullptr), READER_RES_OK);
  EXPECT_EQ(SetSearchDirectory(2, folders), READER_RES_OK);
  for (int i = 2; i < 5; ++i) EXPECT_EQ(SetSearchDirectory(1, folders + i), READER_RES_FAILED) << i;
  Terminate();
}

TEST(Exports, SpellAPathAsTheDiskDoes) {
  const std::u16string name = u"\\Work" + NextTempName(), other = u"/wORK" + name.substr(5);
  const std::u16string folder = TempFolder() + name;
  const std::u16string file = folder + u"\\Part1.SLDPRT";
  ASSERT_EQ(CreateNewFolder(folder), Created::Yes);
  ASSERT_EQ(CreateNewFile(file), Created::Yes);
  const auto expect = [](std::u16string path, READER_RES result, std::u16string spelt) {
    WideChar* text = nullptr;
    EXPECT_EQ(GetPathAsOnDisk(path.c_str(), &text), result);
    EXPECT_EQ(text ? text : std::u16string(), spelt);
    DeleteMemory(text);
  };
  expect(TempFolder() + other + u"/pART1.sldprt", READER_RES_OK, file);
  expect(folder + u"/none.sldprt", READER_RES_INVALID_PATH, folder + u"\\none.sldprt");
  expect(folder + u"\\*.sldprt", READER_RES_INVALID_PATH, folder + u"\\*.sldprt");
  expect(folder + u"\\Part1.txt", READER_RES_BAD_DOCUMENT, u"");
  RemoveFile(file);
  RemoveFolder(folder);
}

}  // namespace
