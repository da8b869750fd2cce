#include "platform/Text.h"

#include "platform/windows/Native.h"

std::u16string Lower(std::u16string_view text) {
  std::wstring result = Native(text);
  const int length = static_cast<int>(result.size());
  LCMapStringEx(LOCALE_NAME_USER_DEFAULT, LCMAP_LOWERCASE, result.data(), length, result.data(), length,
                nullptr, nullptr, 0);
  return FromNative(result);
}

std::u16string CodePageToWide(std::string_view text, std::uint32_t codePage) {
  if (codePage == CP_ACP || codePage == CP_UTF8) return Utf8ToWide(text);
  const int size = static_cast<int>(text.size());
  std::wstring result(text.size(), L'\0');  // no page needs more
  const int length = MultiByteToWideChar(codePage, 0, text.data(), size, result.data(), size);
  return length > 0 ? FromNative({result.data(), static_cast<std::size_t>(length)}) : Utf8ToWide(text);
}
