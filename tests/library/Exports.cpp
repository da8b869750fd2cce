#include <gtest/gtest.h>

#include "api/swreader.h"
#include "host/Library.h"
#include "kit/DocumentWriter.h"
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
  decltype(Validate)* const validate = library.Get<decltype(Validate)>("Validate");
  decltype(GetDocumentVersion)* const getDocumentVersion =
      library.Get<decltype(GetDocumentVersion)>("GetDocumentVersion");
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

TEST_F(Exports, TellTheVersionOfADocument) {
  const struct {
    std::int32_t version;
    std::uint32_t releaseIndex;
    READER_RES result;
  } cases[] = {
      {16000, 31, READER_RES_OK},
      {1950, 10, READER_RES_OK},
      {16001, kNoReleaseIndex, READER_RES_VERSION_TOO_NEW},
      {1500, 8, READER_RES_VERSION_TOO_OLD},
      {2471, kNoReleaseIndex, READER_RES_VERSION_TOO_OLD},
      {9001, kNoReleaseIndex, READER_RES_VERSION_TOO_OLD},
  };
  std::uint32_t version, releaseIndex;
  for (const auto& expected : cases) {
    const TestDocument document{DocumentWriter(expected.version)};
    EXPECT_EQ(validate(document.Path().c_str()), READER_RES_OK);
    EXPECT_EQ(getDocumentVersion(document.Path().c_str(), &version, &releaseIndex), expected.result);
    EXPECT_EQ(version, static_cast<std::uint32_t>(expected.version));
    EXPECT_EQ(releaseIndex, expected.releaseIndex);
  }
  EXPECT_EQ(validate(u"missing.sldprt"), READER_RES_FILE_NOT_FOUND);
  EXPECT_EQ(getDocumentVersion(u"missing.sldprt", &version, &releaseIndex), READER_RES_VERSION_TOO_OLD);
  EXPECT_EQ(version, 0xFFFFFFFF);
  EXPECT_EQ(releaseIndex, 0xFFFFFFFF);
}

}  // namespace
