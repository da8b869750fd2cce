#include "platform/Text.h"

#include <iconv.h>
#include <wctype.h>

std::u16string Lower(std::u16string_view text) {
  // Whatever LANG says: names on a disk are compared by it.
  static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  std::u16string result(text);
  if (!locale) return LowerAscii(text);
  for (char16_t& c : result) c = static_cast<char16_t>(towlower_l(c, locale));
  return result;
}

std::u16string CodePageToWide(std::string_view text, std::uint32_t codePage) {
  const iconv_t converter = iconv_open("UTF-16LE", ("CP" + std::to_string(codePage)).c_str());
  if (converter == iconv_t(-1)) return Utf8ToWide(text);
  std::u16string result(text.size(), u'\0');  // no page needs more
  char* from = const_cast<char*>(text.data());
  char* to = reinterpret_cast<char*>(result.data());
  std::size_t left = text.size(), room = 2 * result.size();
  const bool converted = iconv(converter, &from, &left, &to, &room) != std::size_t(-1);
  iconv_close(converter);
  if (!converted) return Utf8ToWide(text);
  result.resize(result.size() - room / 2);
  return result;
}
