#include "document/container/DocumentInfo.h"

#include <gtest/gtest.h>

#include "kit/writers/DocumentWriter.h"

TEST(DocumentInfo, TellsVersionsApart) {
  for (const DocumentForm form : {DocumentForm::Compound, DocumentForm::SingleFile}) {
    const auto writer =
        DocumentWriter(12001, DocumentType::Drawing, form).Add(u"_DL_VERSION_10800/x", Buffer(6));
    const TestDocument document(writer);
    DocumentInfo info;
    ASSERT_EQ(ReadDocumentInfo(document.Path(), info), READER_RES_OK);
    EXPECT_EQ(info.type, DocumentType::Drawing);
    EXPECT_EQ(info.version, -1);
    EXPECT_EQ(info.versionNumber, 12001);
    EXPECT_EQ(info.displayListVersion, 10800);  // unlike documents, display lists may lie between releases
  }
}

TEST(DocumentInfo, RefusesWhatIsNoDocument) {
  const TestDocument document(DocumentWriter(9000));
  const Buffer whole = DocumentWriter(9000).Write();
  const struct {
    std::u16string_view extension;
    Buffer bytes;
    READER_RES result;
  } cases[] = {
      {u".PRT", whole, READER_RES_OK},
      {u".sldprt.bak", whole, READER_RES_BAD_DOCUMENT},
      {u"", whole, READER_RES_BAD_DOCUMENT},
      {u".sldprt", {}, READER_RES_BAD_DOCUMENT},
      {u".sldprt", Buffer(whole.begin(), whole.end() - 40), READER_RES_BAD_DOCUMENT},
  };
  DocumentInfo info;
  for (const auto& [extension, bytes, result] : cases) {
    const auto file = TempFile::Create({}, u"Test", extension);
    ASSERT_TRUE(file && WriteWholeFile(file->Path(), bytes));
    EXPECT_EQ(ReadDocumentInfo(file->Path(), info), result);
  }
  EXPECT_EQ(ReadDocumentInfo(u"missing.sldprt", info), READER_RES_FILE_NOT_FOUND);
}

TEST(DocumentInfo, KnowsTheReleases) {
  const std::pair<std::int32_t, std::uint32_t> cases[] = {
      {44, 0},
      {1137, 6},
      {1500, 8},
      {1950, 10},
      {8000, 23},
      {16000, 31},
      {1332, kNoReleaseIndex},
      {0, kNoReleaseIndex},
  };
  for (const auto& [version, index] : cases) EXPECT_EQ(GetReleaseIndexOfVersion(version), index) << version;
}
