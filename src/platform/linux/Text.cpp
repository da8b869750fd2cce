#include "platform/Text.h"

#include <wctype.h>

std::u16string Lower(std::u16string_view text) {
  // Whatever LANG says: names on a disk are compared by it.
  static const locale_t locale = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
  std::u16string result(text);
  if (!locale) return LowerAscii(text);
  for (char16_t& c : result) c = static_cast<char16_t>(towlower_l(c, locale));
  return result;
}
