#include "archive/StoredTag.h"

#include <algorithm>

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
    const StoredTag longTag = ofSize(6);
    return longTag ? longTag : ofSize(2);
  }
  for (std::int64_t length = 1; length <= std::min<std::int64_t>(63, end - 6); ++length) {
    if (in.Data()[end - length - 1] == 0) return ofSize(6 + length);
  }
  return {};
}
