#include "platform/Text.h"

#include "platform/windows/Native.h"

std::u16string Lower(std::u16string_view text) {
  std::wstring result = Native(text);
  const int length = static_cast<int>(result.size());
  LCMapStringEx(LOCALE_NAME_USER_DEFAULT, LCMAP_LOWERCASE, result.data(), length, result.data(), length,
                nullptr, nullptr, 0);
  return FromNative(result);
}
