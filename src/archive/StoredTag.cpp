#include "archive/StoredTag.h"

#include <algorithm>

// In real documents schemas go up to 5, those of add-ins, and the shortest names are such as "moFR_c".
bool StoredTag::HasClassName() const {
  constexpr std::size_t kShortest = 6;
  constexpr std::uint16_t kLastSchema = 5;
  const auto isLetter = [](char c) { return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'z'); };
  return schema <= kLastSchema && className.size() >= kShortest && std::ranges::all_of(className, isLetter);
}

StoredTag ReadStoredTagBackward(CDataParser& in) {
  const std::int64_t end = in.Position();
  const auto ofSize = [&](std::int64_t size) {
    CDataParser start = in;
    start.Back(size);
    CDataParser behind = start;
    const StoredTag tag = ReadStoredTag(behind);
    if (!tag || behind.Position() != end) return StoredTag();
    in = start;
    return tag;
  };
  if (end > 0 && in.Data()[end - 1] >= 0x80) {  // a number; names end with a letter
    const StoredTag longTag = ofSize(kLongTagSize);
    return longTag ? longTag : ofSize(kShortTagSize);
  }
  for (std::int64_t length = 1; length <= std::min<std::int64_t>(63, end - 6); ++length) {
    if (in.Data()[end - length - 1] == 0) return ofSize(6 + length);
  }
  return {};
}

void PassWithTags(CDataParser& in, Layout layout) {
  BareTags tags;
  in.Pass(layout, tags);
}

bool FindList(CDataParser& in, std::string_view className) {
  if (!in.FindClassTag(className)) return false;
  in.Back(sizeof(std::uint16_t));
  return !in.Spent();
}
