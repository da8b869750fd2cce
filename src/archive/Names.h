#pragma once

#include <cstdint>
#include <string>

// Many things may get a copy of one name or path, and so it has a limit. Those of real documents stay below
// 300 characters.
constexpr std::size_t kLongestCopied = 2048;

inline std::u16string CutName(std::u16string name) {
  if (name.size() > kLongestCopied) return name.substr(0, kLongestCopied);
  return name;
}

// Scans take no longer text for a name: it could hold its own beginning too often.
constexpr std::int64_t kLongestSought = 1000;
