#include "platform/Text.h"

#include <algorithm>
#include <charconv>

namespace {

char16_t LowerAscii(char16_t c) { return c >= u'A' && c <= u'Z' ? c + (u'a' - u'A') : c; }

}  // namespace

std::u16string LowerAscii(std::u16string_view text) {
  std::u16string result(text);
  for (char16_t& c : result) c = LowerAscii(c);
  return result;
}

bool EqualNoCaseAscii(std::u16string_view a, std::u16string_view b) {
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [](char16_t x, char16_t y) { return LowerAscii(x) == LowerAscii(y); });
}

std::u16string ToWide(std::int64_t number) {
  const std::string digits = std::to_string(number);
  return {digits.begin(), digits.end()};
}
