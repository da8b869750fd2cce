#include <gtest/gtest.h>

#include "api/swreader.h"
#include "kit/TestKernel.h"
#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/HeaderWriter.h"
#include "platform/File.h"
#include "platform/Process.h"
#include "platform/Text.h"

#ifdef _WIN32
#include "platform/windows/Native.h"
#endif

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
  EXPECT_EQ(SetSearchDirectory(1, nullptr), READER_RES_FAILED);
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
  expect(folder + u"\\none\\.././pART1.sldprt", READER_RES_OK, file);
#ifdef _WIN32
  expect(uR"(\\?\)" + folder + u"\\pART1.sldprt", READER_RES_OK, uR"(\\?\)" + file);
#endif
  expect(folder + u"/none.sldprt", READER_RES_INVALID_PATH, folder + u"\\none.sldprt");
  expect(folder + u"\\*.sldprt", READER_RES_INVALID_PATH, folder + u"\\*.sldprt");
  expect(folder + u"\\Part1.txt", READER_RES_BAD_DOCUMENT, u"");
  RemoveFile(file);
  RemoveFolder(folder);
}

TEST(Exports, TellWhatADocumentRefersTo) {
  using namespace std::literals;
  HeaderWriter header(9000);
  header.Null().U32(0, 0).Object("moExtObjectList_c").Count(2);
  header.External(u"C:\\old\\pin.sldprt", u"pin", 0);
  header.External(u"C:\\old\\box.sldprt", u"box", 1);
  const TestDocument document(DocumentWriter(9000, DocumentType::Assembly).Add(u"Header2", header.Data()));
  const TestDocument empty{DocumentWriter(9000)};
  ASSERT_EQ(Initialize(), READER_RES_OK);
  const auto ask = [](const TestDocument& asked, bool resolve) {
    std::uint32_t count = 7;
    WideChar** names = nullptr;
    EXPECT_EQ(GetReferredDocumentNames(asked.Path().c_str(), &count, &names, resolve), READER_RES_OK);
    return std::pair(count, WideToUtf8(TakeJoined(count, names)));
  };
  EXPECT_EQ(ask(document, false), std::pair(2u, "pin|box"s));
  EXPECT_EQ(ask(document, true), std::pair(1u, "C:\\old\\box.sldprt"s));
  EXPECT_EQ(ask(empty, false), std::pair(7u, ""s));  // nothing is written
  Terminate();
}

TEST(Exports, GiveThePreviewOfAnyDocument) {
  const Buffer png = {0x89, 'P', 'N', 'G'};
  const TestDocument document(DocumentWriter(9000).Add(u"PreviewPNG", png));
  std::int32_t size = 0;
  std::uint8_t* image = nullptr;
  EXPECT_EQ(GetPreview(document.Path().c_str(), &size, &image), READER_RES_FAILED);
  ASSERT_EQ(GetPreviewPNG(document.Path().c_str(), &size, &image), READER_RES_OK);
  EXPECT_EQ(Take(size, image), png);
  const TempFile copy = TempFile::Create({}, u"Copy", u".bak").value();
  WriteWholeFile(copy.Path(), DocumentWriter(7000).Add(u"PreviewPNG", png).Write());
  ASSERT_EQ(GetPreviewPNG(copy.Path().c_str(), &size, &image), READER_RES_OK);
  DeleteMemory(image);
  EXPECT_EQ(GetPreviewPNG((copy.Path() + u".sldprt").c_str(), &size, &image), READER_RES_FAILED);
#ifdef _WIN32
  const HANDLE held = CreateFileW(NativePath(document.Path()).c_str(), GENERIC_READ, 0, nullptr,
                                  OPEN_EXISTING, FILE_ATTRIBUTE_NORMAL, nullptr);
  EXPECT_EQ(GetPreviewPNG(document.Path().c_str(), &size, &image), READER_RES_FILE_IN_USE);
  CloseHandle(held);
#endif
}

}  // namespace
