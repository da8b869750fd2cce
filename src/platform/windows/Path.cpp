#include "platform/Path.h"

#include "platform/Text.h"
#include "platform/windows/Native.h"

std::u16string FullPath(std::u16string_view path) {
  const std::u16string wanted = WithBackslashes(path);
  if (wanted.starts_with(kLiteralPrefix)) return wanted;
  constexpr DWORD kLongest = 1 << 15;  // that Windows knows
  std::wstring full(kLongest, L'\0');
  const DWORD length = GetFullPathNameW(NativePath(wanted).c_str(), kLongest, full.data(), nullptr);
  return length == 0 || length >= kLongest ? wanted : FromNative({full.data(), length});
}

// Not "C:part.sldprt", nor "\parts\part.sldprt".
bool IsFullPath(std::u16string_view path) {
  const std::u16string start = WithBackslashes(path.substr(0, 3));
  return start.starts_with(uR"(\\)") || start.ends_with(uR"(:\)");
}

std::string ToNativePath(std::u16string_view path) { return WideToUtf8(path); }
