#include "objects/documents/ModelDoc.h"

#include <gtest/gtest.h>

#include "drawing/DrawingDoc.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/HeaderWriter.h"

namespace {

// A file time, or 0 when nothing was written.
std::uint64_t Ask(READER_RES expected, auto operation) {
  std::uint32_t low = 0, high = 0;
  EXPECT_EQ(operation(&low, &high), expected);
  return std::uint64_t{high} << 32 | low;
}

}  // namespace

TEST(ModelDoc, TellsWhenTheDocumentWasMadeAndSaved) {
  const struct {
    int version;
    bool hasHeader;
    READER_RES created, modified;
  } cases[] = {
      {9000, true, READER_RES_OK, READER_RES_OK},
      {9000, false, READER_RES_FAILED, READER_RES_FAILED},
      {1950, true, READER_RES_OK, READER_RES_NOT_AVAILABLE},
  };
  for (const auto& [version, hasHeader, created, modified] : cases) {
    HeaderWriter header(version);
    header.Null().U32(0, 0).Null().U32(0);
    header.External(u"C:\\a.slddrw", u"a", 0);
    DocumentWriter writer(version, DocumentType::Drawing);
    if (hasHeader) writer.Add(u"Contents/Definition", header.Data());
    TestDocument document(writer);
    CDrawingDoc drawing(std::shared_ptr<CSolidWorksDoc>(&*document, [](CSolidWorksDoc*) {}));

    const auto fileTime = [](READER_RES result, int seconds) {
      return result == READER_RES_OK ? 116444736000000000 + seconds * 10'000'000 : 0;
    };
    std::uint32_t seconds = 0;
    EXPECT_EQ(drawing.GetCreatedTime(&seconds), created);
    EXPECT_EQ(seconds, created == READER_RES_OK ? 100 : 0);
    EXPECT_EQ(Ask(created, [&](auto... out) { return drawing.GetCreatedFileTime(out...); }),
              fileTime(created, 100));
    EXPECT_EQ(Ask(modified, [&](auto... out) { return drawing.GetModifiedFileTime(out...); }),
              fileTime(modified, 200));
  }
}
