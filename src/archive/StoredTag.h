#pragma once

#include <compare>

#include "archive/DataParser.h"

// A tag begins with a word: one of these two, or a number. That of a class has the mark.
constexpr std::uint16_t kFullName = 0xFFFF;  // the schema, the length of the name and the name follow
constexpr std::uint16_t kLongTag = 0x7FFF;   // the number follows in 32 bits
constexpr std::uint16_t kClassMark = 0x8000;
constexpr std::int64_t kShortTagSize = 2, kLongTagSize = 6;
// How most tags begin that name their class: with the schema 1.
constexpr std::uint8_t kNewClass[] = {0xFF, 0xFF, 0x01, 0x00};

// The tag in front of an object as it stands in the stream, for readers that don't know the numbering. The
// first object of a class bears the name of the class, all later ones its number.
struct StoredTag {
  bool isObject = false;         // a new one, whose data follow
  std::uint32_t number = 0;      // of its class, or of the earlier object that is meant; 0: null
  std::string_view className{};  // a view of the stream
  std::uint16_t schema = 0;      // comes with the name

  explicit operator bool() const { return isObject; }
  bool IsReference() const { return !isObject && number != 0; }
  // Whether it names its class, as classes are named. Readers that search meet other bytes that say so.
  bool HasClassName() const;
  auto operator<=>(const StoredTag&) const = default;
};

inline StoredTag ReadStoredTag(CDataParser& in) {
  std::uint32_t word = in.Read<std::uint16_t>();
  if (word == kFullName) {
    const auto schema = in.Read<std::uint16_t>();
    const auto length = in.Read<std::uint16_t>();
    if (length == 0 || length > 63) in.Fail();
    const Bytes name = in.ReadBytes(length);
    return in ? StoredTag{true, 0, AsChars(name), schema} : StoredTag();
  }
  if (word == kLongTag) {
    word = in.Read<std::uint32_t>();
  } else if (word >= kClassMark) {
    word ^= 0x80008000;  // the long form has the mark of a class in bit 31
  }
  return {word > 0x80000000, word & 0x7FFFFFFF};
}

inline StoredTag PeekStoredTag(CDataParser in, std::int64_t ahead = 0) {
  in.Skip(ahead);
  return ReadStoredTag(in);
}

// The size of a tag that bears a number.
inline std::int64_t TagSizeAt(const CDataParser& in) {
  return in.Peek<std::uint16_t>() == kLongTag ? kLongTagSize : kShortTagSize;
}

// The tag of a new object that ends at this place; null when there is none. Moves to its beginning.
StoredTag ReadStoredTagBackward(CDataParser& in);

// For readers that scan and do not care for classes. This one says whether data follow.
inline bool PassTag(CDataParser& in) { return ReadStoredTag(in).isObject; }
// An object of the layout is only its tag, and its data stand in the group that depends on it: "?obj(str)".
void PassWithTags(CDataParser& in, Layout layout);
// Moves to the count of a list whose first object names its class.
bool FindList(CDataParser& in, std::string_view className);

class BareTags final : public ObjectReader {
  bool ReadObject(CDataParser& in, std::string_view) override { return PassTag(in); }
};
