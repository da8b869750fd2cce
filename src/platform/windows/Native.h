#pragma once

#include <windows.h>

#include <string>
#include <string_view>

inline std::wstring Native(std::u16string_view text) { return {text.begin(), text.end()}; }

inline std::u16string FromNative(std::wstring_view text) { return {text.begin(), text.end()}; }

// Windows takes what follows as it stands, "." and ".." too.
constexpr std::u16string_view kLiteralPrefix = uR"(\\?\)";

// A path with a 0 in it would be cut there and name another file: it names none.
inline std::wstring NativePath(std::u16string_view path) {
  return path.find(u'\0') == path.npos ? Native(path) : std::wstring();
}
