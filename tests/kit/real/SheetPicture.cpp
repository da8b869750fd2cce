#include "kit/real/SheetPicture.h"

#include <zlib.h>

#include <algorithm>
#include <cmath>
#include <map>

#include "kit/ask/Answer.h"

namespace {

class Picture {
 public:
  static constexpr int kColumns = 640, kRows = 480;

  explicit Picture(CDataParser png) : pixels_(kRows * (1 + 4 * kColumns)) {
    Buffer packed;
    for (png.Skip(8); png.Left() > 0; png.Skip(4)) {
      const auto size = png.Read<std::array<std::uint8_t, 4>>();
      const bool hasPixels = AsChars(png.ReadBytes(4)) == "IDAT";
      const Bytes chunk = png.ReadBytes(size[1] << 16 | size[2] << 8 | size[3]);
      if (hasPixels) packed.insert(packed.end(), chunk.begin(), chunk.end());
    }
    uLongf size = static_cast<uLongf>(pixels_.size());
    EXPECT_EQ(uncompress(pixels_.data(), &size, packed.data(), static_cast<uLong>(packed.size())), Z_OK);
    pixelSize_ = static_cast<int>(size / kRows / kColumns);
    for (int y = 0; y < kRows; ++y) {
      for (int i = 0; i < pixelSize_ * kColumns; ++i) pixels_[Place(i, y)] += Predicted(i, y);
    }
  }

  // Its red, green and blue together.
  int At(int x, int y) const {
    const int i = std::clamp(x, 0, kColumns - 1) * pixelSize_;
    y = std::clamp(y, 0, kRows - 1);
    return Byte(i, y) << 16 | Byte(i + 1, y) << 8 | Byte(i + 2, y);
  }

  // Some show nothing but paper, whatever is on the sheet.
  bool IsBlank() const {
    constexpr int kLight = 0xC0C0C0;
    for (int i = 0; i < kRows * kColumns; ++i) {
      if ((At(i % kColumns, i / kColumns) & kLight) != kLight) return false;
    }
    return true;
  }

 private:
  // Each row begins with the number of its filter.
  std::size_t Place(int i, int y) const { return y * (1 + pixelSize_ * kColumns) + 1 + i; }
  int Byte(int i, int y) const { return i < 0 || y < 0 ? 0 : pixels_[Place(i, y)]; }
  int Predicted(int i, int y) const {
    enum { kNone, kLeft, kAbove, kMean };
    const int filter = pixels_[Place(-1, y)];
    if (filter == kNone) return 0;
    const int left = Byte(i - pixelSize_, y), above = Byte(i, y - 1), corner = Byte(i - pixelSize_, y - 1);
    if (filter <= kMean) return filter == kLeft ? left : filter == kAbove ? above : (left + above) / 2;
    const auto error = [&](int it) { return std::abs(left + above - corner - it); };
    return std::ranges::min({left, above, corner}, {}, error);
  }

  Buffer pixels_;
  int pixelSize_;
};

// Lays lines over the picture of their sheet, which is as large as fits, and centred.
class Overlay {
 public:
  Overlay(const Picture& picture, IDrwSheet* sheet)
      : picture_(picture),
        width_(Answer(sheet, &IDrwSheet::GetValueA)),
        height_(Answer(sheet, &IDrwSheet::GetValueB)),
        scale_(std::min(kColumns / width_, kRows / height_)) {
    std::map<int, int> counts;
    for (int i = 1; i < 100; ++i) ++counts[ColourAt({width_ * i / 100, height_ * (i * 37 % 100) / 100})];
    const auto most = std::ranges::max_element(counts, {}, [](const auto& it) { return it.second; });
    paper_ = most->first;
  }

  void Draw(const std::vector<Vector>& line) {
    for (std::size_t i = 1; i < line.size(); ++i) {
      const Vector &a = line[i - 1], &b = line[i];
      const double steps = std::ceil(std::hypot(b[0] - a[0], b[1] - a[1]) * scale_);
      for (double step = 0; step < steps; ++step)
        DrawDot({std::lerp(a[0], b[0], step / steps), std::lerp(a[1], b[1], step / steps)});
    }
  }

  Ink ink;

 private:
  static constexpr int kColumns = Picture::kColumns, kRows = Picture::kRows;
  static constexpr int kReach = 2;

  int ColourAt(const Vector& at, int right = 0, int down = 0) const {
    return picture_.At(static_cast<int>(kColumns / 2. + (at[0] - width_ / 2) * scale_) + right,
                       static_cast<int>(kRows / 2. - (at[1] - height_ / 2) * scale_) + down);
  }

  void DrawDot(const Vector& at) {
    const double margin = std::min({at[0], width_ - at[0], at[1], height_ - at[1]});
    if (margin * scale_ < 1) return;
    ++ink.dots;
    for (int right = -kReach; right <= kReach; ++right) {
      for (int down = -kReach; down <= kReach; ++down) {
        if (ColourAt(at, right, down) != paper_) return;
      }
    }
    ++ink.offInk;
  }

  const Picture& picture_;
  double width_, height_, scale_;
  int paper_;
};

}  // namespace

Ink LayOver(CDataParser png, IDrwSheet* sheet, const std::vector<std::vector<Vector>>& lines) {
  const Picture picture(png);
  if (picture.IsBlank()) return {};
  Overlay overlay(picture, sheet);
  for (const std::vector<Vector>& line : lines) overlay.Draw(line);
  return overlay.ink;
}
