#include <gtest/gtest.h>

#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "streams/Preview.h"

namespace {

void ExpectImages(const StreamDirectory& streams, std::optional<std::int32_t> configId) {
  if (const auto png = ReadPreview(streams, PreviewFormat::Png, configId)) {
    EXPECT_TRUE(AsChars(*png).starts_with("\x89PNG\r\n\x1A\n"));
    EXPECT_TRUE(AsChars(*png).ends_with("IEND\xAE\x42\x60\x82"));
  }
  if (const auto bitmap = ReadPreview(streams, PreviewFormat::Bitmap, configId)) {
    CDataParser in(*bitmap);
    EXPECT_EQ(in.Read<std::uint16_t>(), 0x4D42);
    EXPECT_EQ(in.Read<std::uint32_t>(), bitmap->size());
    in.Seek(14 + 20);
    EXPECT_EQ(in.Read<std::uint32_t>(), bitmap->size() - 1078);  // of the pixels, as the image itself says
  }
}

}  // namespace

TEST(RealPreviews, AreWholeImageFiles) {
  Tally both("documents with a PNG and a bitmap");
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    ExpectImages(root.Streams(), {});
    for (std::int32_t id = 0; id < 100; ++id) ExpectImages(root.Streams(), id);
    // Some are saved without any; newer ones with a PNG alone.
    if (document.version >= 12000 || !ReadPreview(root.Streams(), PreviewFormat::Png)) return;
    both.Count();
    EXPECT_TRUE(ReadPreview(root.Streams(), PreviewFormat::Bitmap));
  });
}
