#include "platform/Text.h"

#include <algorithm>
#include <bit>
#include <charconv>
#include <limits>

namespace {

char16_t LowerAscii(char16_t c) { return c >= u'A' && c <= u'Z' ? c + (u'a' - u'A') : c; }

bool IsSurrogate(char32_t c) { return c >= 0xD800 && c <= 0xDFFF; }

// Takes the next character off the text; false when that is not UTF-8.
bool TakeUtf8(std::string_view& text, char32_t& c) {
  constexpr char32_t kSmallest[] = {0, 0, 0x80, 0x800, 0x10000};
  const auto lead = static_cast<std::uint8_t>(text[0]);
  const std::size_t ones = std::countl_one(lead);
  const std::size_t length = std::max<std::size_t>(ones, 1);
  if (ones == 1 || ones > 4 || length > text.size()) return false;
  c = lead & (0xFF >> ones);
  for (const char next : text.substr(1, length - 1)) {
    if ((next & 0xC0) != 0x80) return false;
    c = c << 6 | (next & 0x3F);
  }
  text.remove_prefix(length);
  return c >= kSmallest[ones] && c <= 0x10FFFF && !IsSurrogate(c);
}

std::u16string FromLatin1(std::string_view text) {
  std::u16string result;
  for (const char c : text) result += static_cast<std::uint8_t>(c);
  return result;
}

void AppendUtf8(std::string& text, char32_t c) {
  const int more = c < 0x80 ? 0 : c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
  text += static_cast<char>(more == 0 ? c : (0xFF00 >> (more + 1)) | (c >> 6 * more));
  for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | ((c >> 6 * i) & 0x3F));
}

// The number that the text begins with, behind blanks and a '+'. Digits are ASCII, so that the text
// may be cut to bytes.
template <class Number>
Number Parse(std::u16string_view text) {
  text.remove_prefix(std::min(text.find_first_not_of(u" \t\r\n"), text.size()));
  if (text.starts_with(u'+')) text.remove_prefix(1);
  std::string bytes;
  for (const char16_t c : text) {
    if (c >= 0x80) break;
    bytes += static_cast<char>(c);
  }
  Number number{};
  const auto [end, error] = std::from_chars(bytes.data(), bytes.data() + bytes.size(), number);
  if (error != std::errc::result_out_of_range) return number;
  return bytes[0] == '-' ? std::numeric_limits<Number>::lowest() : std::numeric_limits<Number>::max();
}

}  // namespace

std::u16string Utf8ToWide(std::string_view text) {
  std::u16string result;
  result.reserve(text.size());
  for (std::string_view rest = text; !rest.empty();) {
    char32_t c;
    if (!TakeUtf8(rest, c)) return FromLatin1(text);
    if (c < 0x10000) {
      result += static_cast<char16_t>(c);
    } else {
      result += static_cast<char16_t>(0xD7C0 + (c >> 10));
      result += static_cast<char16_t>(0xDC00 | (c & 0x3FF));
    }
  }
  return result;
}

std::string WideToUtf8(std::u16string_view text) {
  std::string result;
  result.reserve(text.size());
  for (std::size_t i = 0; i < text.size(); ++i) {
    char32_t c = text[i];
    if (IsSurrogate(c)) {
      const bool pair = c < 0xDC00 && i + 1 < text.size() && (text[i + 1] & 0xFC00) == 0xDC00;
      c = pair ? ((c - 0xD7C0) << 10) + (text[++i] & 0x3FF) : 0xFFFD;
    }
    AppendUtf8(result, c);
  }
  return result;
}

int CompareNoCaseLocale(std::u16string_view a, std::u16string_view b) { return Lower(a).compare(Lower(b)); }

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

std::int32_t ParseInt(std::u16string_view text) { return Parse<std::int32_t>(text); }
double ParseDouble(std::u16string_view text) { return Parse<double>(text); }
