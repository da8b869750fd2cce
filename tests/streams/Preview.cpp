#include "streams/Preview.h"

#include <gtest/gtest.h>

#include "kit/writers/DocumentWriter.h"

// Some programs keep the bitmap in the place of the PNG image too.
TEST(Preview, IsNoPngImageWhereTheDocumentHoldsNone) {
  const Buffer png = {0x89, 'P', 'N', 'G', 9}, bitmap = {1, 0, 0, 0, 40};
  TestDocument document(DocumentWriter(8000)
                            .Add(u"Config-9-PreviewPNG", bitmap)
                            .Add(u"Config-9-Preview", bitmap)
                            .Add(u"Config-7-PreviewPNG", png));
  const StreamDirectory& streams = document->Streams();
  EXPECT_EQ(ReadPreview(streams, PreviewFormat::Png, 9), std::nullopt);
  EXPECT_TRUE(ReadPreview(streams, PreviewFormat::Bitmap, 9));
  EXPECT_EQ(ReadPreview(streams, PreviewFormat::Png, 7), png);
}
