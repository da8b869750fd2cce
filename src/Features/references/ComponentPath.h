#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class moReferenceChain_c;

// Assemblies name a component by the way to it, from the outside in: "wheel-1@nut-2".
constexpr char16_t kPathSeparator = u'@';

struct ComponentPath {
  std::u16string names;
  std::vector<std::uint32_t> ids{};  // of these names, each in its assembly; not every source has them
};
ComponentPath PathOf(const moReferenceChain_c* chain);  // an empty one for null

// Between two separators stands an empty piece, and so does an empty text.
std::vector<std::u16string_view> Split(std::u16string_view text, char16_t separator = kPathSeparator);
std::u16string JoinPath(std::u16string_view outer, std::u16string_view inner);
inline bool IsNested(std::u16string_view path) { return path.find(kPathSeparator) != path.npos; }

// As people are shown it, each name has its assembly: "wheel-1@car/nut-2@wheel".
std::u16string PathOfFullName(std::u16string_view name);
