#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

using Bytes = std::span<const std::uint8_t>;
using Buffer = std::vector<std::uint8_t>;

inline Bytes AsBytes(std::string_view text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size()};
}
inline Bytes AsBytes(std::u16string_view text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size() * sizeof(char16_t)};
}
template <class T>
Bytes AsBytes(std::span<const T> values) {
  return {reinterpret_cast<const std::uint8_t*>(values.data()), values.size_bytes()};
}
// The bytes of one number, as streams store it.
template <class T>
Bytes BytesOf(const T& value) {
  return AsBytes(std::span(&value, 1));
}
inline std::string_view AsChars(Bytes bytes) {
  return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
}

// One behind the other.
Buffer Joined(std::initializer_list<Bytes> parts);
