#include "host/Text.h"

namespace {

constexpr char32_t kReplacement = 0xFFFD;

void Append(std::string& text, char32_t c) {
  if (c < 0x80) {
    text += static_cast<char>(c);
    return;
  }
  int more = c < 0x800 ? 1 : c < 0x10000 ? 2 : 3;
  text += static_cast<char>((0xFF00 >> (more + 1)) | (c >> (6 * more)));
  while (more-- > 0) text += static_cast<char>(0x80 | (c >> (6 * more) & 0x3F));
}

}  // namespace

std::string ToUtf8(std::u16string_view text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    char32_t c = text[i];
    if (c >= 0xD800 && c < 0xE000) {
      const char32_t low = i + 1 < text.size() ? text[i + 1] : 0;
      const bool isPair = c < 0xDC00 && low >= 0xDC00 && low < 0xE000;
      c = isPair ? 0x10000 + ((c - 0xD800) << 10) + (low - 0xDC00) : kReplacement;
      i += isPair;
    }
    Append(result, c);
  }
  return result;
}

// Windows keeps names in UTF-16, others as bytes that are mostly UTF-8.
std::string PathToUtf8(const std::filesystem::path& path) {
#ifdef _WIN32
  return ToUtf8(PathToUtf16(path));
#else
  return path.native();
#endif
}

std::u16string PathToUtf16(const std::filesystem::path& path) {
#ifdef _WIN32
  return {path.native().begin(), path.native().end()};
#else
  try {
    return path.u16string();
  } catch (const std::exception&) {
    throw std::runtime_error("its name is not UTF-8");
  }
#endif
}

std::string ToLower(std::string text) {
  for (char& c : text) c = c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c;
  return text;
}

std::string ToPrintable(std::string utf8) {
  for (std::size_t i = 0; i < utf8.size(); ++i) {
    const auto c = static_cast<unsigned char>(utf8[i]);
    const auto next = i + 1 < utf8.size() ? static_cast<unsigned char>(utf8[i + 1]) : 0;
    if (c < 0x20 || c == 0x7F) utf8[i] = ' ';
    if (c == 0xC2 && next >= 0x80 && next < 0xA0) utf8.replace(i, 2, " ");
  }
  return utf8;
}
