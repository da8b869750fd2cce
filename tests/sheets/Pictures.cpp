#include "sheets/Pictures.h"

#include <gtest/gtest.h>

#include <numeric>

#include "kit/writers/ArchiveWriter.h"

TEST(Pictures, BecomeBitmapFiles) {
  const struct {
    std::uint32_t columns, rows, bytes;
    Buffer image;  // empty: no file
  } cases[] = {
      {1, 2, 6, {3, 2, 1, 0, 6, 5, 4, 0}},
      {2, 1, 8, {3, 2, 1, 4, 7, 6, 5, 8}},
      {2, 1, 5, {}},
      {2, 1, 7, {}},
      {0, 1, 3, {}},
      {0x10000, 0x10000, 3, {}},
  };
  for (const auto& [columns, rows, bytes, image] : cases) {
    Buffer pixels(bytes);
    std::iota(pixels.begin(), pixels.end(), 1);
    const Buffer stream = ArchiveWriter().Count(bytes).Append(pixels).Data();
    const std::optional<Buffer> file = MakeBitmapFile(CDataParser(stream), columns, rows);
    ASSERT_EQ(file.has_value(), !image.empty()) << bytes;
    if (!file) continue;
    ArchiveWriter expected;
    expected.U8('B', 'M').U32(54 + image.size(), 0, 54, 40, columns, -rows).U16(1, 8 * bytes / 2);
    EXPECT_EQ(*file, expected.U32(0, image.size()).Zeros(16).Append(image).Data());
  }
}

TEST(Pictures, ArePlacedFromTheInsideOut) {
  moSketchBitmap_c picture;
  picture.inner = {.translation = {1, 0, 0}, .scale = 2};
  picture.outer = {.rotation = {0, 1, 0, -1, 0, 0, 0, 0, 1}, .translation = {0, 100, 0}, .scale = 10};
  EXPECT_EQ((PictureTransform(picture) * Vector{1, 0, 0}), (Vector{0, 130, 0}));
}
