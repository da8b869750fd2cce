#pragma once

#include <compare>

#include "archive/DataParser.h"

// The tag in front of an object as it stands in the stream, for readers that don't know the numbering. The
// first object of a class bears the name of the class, all later ones its number.
struct StoredTag {
  bool isObject = false;         // a new one, whose data follow
  std::uint32_t number = 0;      // of its class, or of the earlier object that is meant; 0: null
  std::string_view className{};  // a view of the stream
  std::uint16_t schema = 0;      // comes with the name

  explicit operator bool() const { return isObject; }
  bool IsReference() const { return !isObject && number != 0; }
  auto operator<=>(const StoredTag&) const = default;
};

inline StoredTag ReadStoredTag(CDataParser& in) {
  std::uint32_t word = in.Read<std::uint16_t>();
  if (word == 0xFFFF) {
    const auto schema = in.Read<std::uint16_t>();
    const auto length = in.Read<std::uint16_t>();
    if (length == 0 || length > 63) in.Fail();
    const Bytes name = in.ReadBytes(length);
    return in ? StoredTag{true, 0, AsChars(name), schema} : StoredTag();
  }
  if (word == 0x7FFF) {
    word = in.Read<std::uint32_t>();
  } else if (word >= 0x8000) {
    word ^= 0x80008000;  // the long form has the mark of a class in bit 31
  }
  return {word > 0x80000000, word & 0x7FFFFFFF};
}

// The tag of a new object that ends at this place; null when there is none. Moves to its beginning.
StoredTag ReadStoredTagBackward(CDataParser& in);
