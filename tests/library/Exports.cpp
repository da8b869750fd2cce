#include <gtest/gtest.h>

#include "api/swreader.h"
#include "host/Library.h"
#include "kit/TestKernel.h"
#include "platform/File.h"
#include "platform/Path.h"
#include "platform/Process.h"

namespace {

// The library as hosts have it: loaded by name, with a state of its own.
class Exports : public testing::Test {
 protected:
  void TearDown() override { terminate(); }

  const Library library;
  decltype(Initialize)* const initialize = library.Get<decltype(Initialize)>("Initialize");
  decltype(Terminate)* const terminate = library.Get<decltype(Terminate)>("Terminate");
  decltype(RegisterPSComponent)* const registerKernel =
      library.Get<decltype(RegisterPSComponent)>("RegisterPSComponent");
  decltype(SetTempDir)* const setTempDir = library.Get<decltype(SetTempDir)>("SetTempDir");
  decltype(SetSearchDirectory)* const setSearchDirectory =
      library.Get<decltype(SetSearchDirectory)>("SetSearchDirectory");
  decltype(GetPathAsOnDisk)* const getPathAsOnDisk =
      library.Get<decltype(GetPathAsOnDisk)>("GetPathAsOnDisk");
  decltype(DeleteMemory)* const deleteMemory = library.Get<decltype(DeleteMemory)>("DeleteMemory");
};

TEST_F(Exports, NeedInitializeAndStartCleanAfterTerminate) {
  const std::u16string folder = TempFolder();
  const WideChar* const folders[] = {folder.c_str()};
  for (int round = 0; round < 2; ++round) {
    EXPECT_EQ(terminate(), READER_RES_NOT_INITIALIZED);
    EXPECT_EQ(setTempDir(folder.c_str()), READER_RES_NOT_INITIALIZED);
    EXPECT_EQ(setSearchDirectory(1, folders), READER_RES_NOT_INITIALIZED);
    EXPECT_EQ(initialize(), READER_RES_OK);
    EXPECT_EQ(initialize(), READER_RES_OK);
    EXPECT_EQ(setTempDir(folder.c_str()), READER_RES_OK);
    EXPECT_EQ(setTempDir((folder + u"\\missing").c_str()), READER_RES_FOLDER_NOT_FOUND);
    EXPECT_EQ(terminate(), READER_RES_OK);
  }
}

TEST_F(Exports, StopAtASearchFolderThatCannotBeOne) {
  ASSERT_EQ(initialize(), READER_RES_OK);
  const std::u16string longest(256, u'x'), tooLong(257, u'x');
  const WideChar* const folders[] = {u"D:/parts", longest.c_str(), u"D:", tooLong.c_str(), nullptr};
  EXPECT_EQ(setSearchDirectory(0, nullptr), READER_RES_OK);
  EXPECT_EQ(setSearchDirectory(2, folders), READER_RES_OK);
  for (int i = 2; i < 5; ++i) EXPECT_EQ(setSearchDirectory(1, folders + i), READER_RES_FAILED) << i;
}

TEST_F(Exports, TakeAKernelByValue) {
  PsFunctionTable table = TestKernel::Table();
  EXPECT_EQ(registerKernel(table), READER_RES_OK);
  table.PsAskVertexFaces = nullptr;
  EXPECT_EQ(registerKernel(table), READER_RES_PARASOLID_NOT_REGISTERED);
}

TEST_F(Exports, SpellAPathAsTheDiskDoes) {
  const std::u16string folder = TempFolder() + u"\\Work" + NextTempName();
  const std::u16string file = folder + u"\\Part1.SLDPRT";
  ASSERT_EQ(CreateNewFolder(folder), Created::Yes);
  ASSERT_EQ(CreateNewFile(file), Created::Yes);
  const auto spelt = [&](std::u16string path, READER_RES expected) {
    WideChar* text = nullptr;
    EXPECT_EQ(getPathAsOnDisk(path.c_str(), &text), expected);
    const std::u16string result = text ? text : u"";
    deleteMemory(text);
    return result;
  };
  std::u16string other = TempFolder() + u"/wORK" + folder.substr(TempFolder().size() + 5) + u"/pART1.sldprt";
  EXPECT_EQ(spelt(other, READER_RES_OK), file);
  EXPECT_EQ(spelt(folder + u"/none.sldprt", READER_RES_INVALID_PATH), folder + u"\\none.sldprt");
  EXPECT_EQ(spelt(folder + u"\\*.sldprt", READER_RES_INVALID_PATH), folder + u"\\*.sldprt");
  EXPECT_EQ(spelt(folder + u"\\part1.txt", READER_RES_BAD_DOCUMENT), u"");
  RemoveFile(file);
  RemoveFolder(folder);
}

}  // namespace
