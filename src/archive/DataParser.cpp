#include "archive/DataParser.h"

#include <algorithm>

namespace {

std::string_view AsChars(Bytes bytes) { return {reinterpret_cast<const char*>(bytes.data()), bytes.size()}; }

Bytes AsBytes(std::u16string_view text) {
  return {reinterpret_cast<const std::uint8_t*>(text.data()), text.size() * sizeof(char16_t)};
}

constexpr std::uint8_t kUnicodeMarker[] = {0xFF, 0xFE, 0xFF};
constexpr std::uint8_t kNewClass[] = {0xFF, 0xFF, 0x01, 0x00};

}  // namespace

Bytes CDataParser::ReadBytes(std::int64_t count) {
  const std::int64_t from = position_;
  Skip(count);
  return spent_ ? Bytes() : data_.subspan(from, count);
}

std::u16string CDataParser::ReadWideChars(std::int64_t count) {
  if (count > Left() / 2) spent_ = true;
  const Bytes bytes = ReadBytes(spent_ ? 0 : 2 * count);
  std::u16string text(bytes.size() / 2, u'\0');
  if (!bytes.empty()) std::memcpy(text.data(), bytes.data(), bytes.size());
  return text;
}

std::int64_t CDataParser::ReadCStringLength() {
  while (!spent_) {
    const auto n = Read<std::uint8_t>();
    if (n < 0xFF) return n;
    const auto m = Read<std::uint16_t>();
    if (m == 0xFFFE) continue;  // the Unicode marker: the length follows
    return m < 0xFFFF ? m : Read<std::uint32_t>();
  }
  return 0;
}

std::uint32_t CDataParser::ReadCount() {
  const auto count = Read<std::uint16_t>();
  return count < 0xFFFF ? count : Read<std::uint32_t>();
}

Bytes CDataParser::ReadCountedBlock() {
  const std::uint64_t size = Read<std::uint32_t>();
  if (size == 0) return {};
  Skip(8);
  const std::uint64_t count = Read<std::uint32_t>();
  if (count > static_cast<std::uint64_t>(Left()) / size) spent_ = true;
  return ReadBytes(static_cast<std::int64_t>(spent_ ? 0 : size * count));
}

std::string_view CDataParser::ReadTextLine() {
  if (spent_) return {};
  const std::string_view rest = AsChars(Rest());
  const std::size_t end = rest.find("\r\n");
  Skip(end == rest.npos ? rest.size() : end + 2);
  return rest.substr(0, end);
}

bool CDataParser::StartsWith(Bytes pattern) const {
  return !spent_ && AsChars(Rest()).starts_with(AsChars(pattern));
}

bool CDataParser::FindBytes(Bytes pattern) {
  if (spent_ || pattern.empty()) return false;
  const std::size_t at = AsChars(data_).find(AsChars(pattern), position_);
  if (at == std::string_view::npos) return false;
  position_ = at;
  return true;
}

bool CDataParser::FindClassHeader(std::string_view className) {
  CDataParser in = *this;
  while (in.FindBytes(kNewClass)) {
    in.Skip(sizeof kNewClass);
    const auto length = in.Read<std::uint16_t>();
    if (length == className.size() && !in.spent_ && AsChars(in.Rest()).starts_with(className)) {
      in.Skip(length);
      *this = in;
      return true;
    }
  }
  return false;
}

bool CDataParser::FindWideText(std::u16string_view text) { return FindBytes(AsBytes(text)); }

bool CDataParser::FindCString(std::u16string_view text) {
  CDataParser in = *this;
  while (in.FindBytes(kUnicodeMarker)) {
    in.Skip(sizeof kUnicodeMarker);
    CDataParser string = in;
    std::size_t length = string.Read<std::uint8_t>();
    if (length == 0xFF) length = string.Read<std::uint16_t>();
    if (length == text.size() && string.StartsWith(AsBytes(text))) {
      *this = string;
      return true;
    }
  }
  return false;
}

bool CDataParser::FindBytesBackward(Bytes pattern, std::int64_t limit) {
  if (spent_ || pattern.empty()) return false;
  const std::size_t at = AsChars(data_).rfind(AsChars(pattern), position_);
  if (at == std::string_view::npos || static_cast<std::int64_t>(at) < limit) return false;
  position_ = at;
  return true;
}

bool CDataParser::FindCStringBackward(std::u16string_view text, std::int64_t limit) {
  CDataParser in = *this;
  while (in.FindBytesBackward(kUnicodeMarker, limit)) {
    CDataParser string = in;
    string.Skip(sizeof kUnicodeMarker);
    if (string.Read<std::uint8_t>() == text.size() && string.StartsWith(AsBytes(text))) {
      *this = string;
      return true;
    }
    if (in.position_ == 0) break;
    --in.position_;
  }
  return false;
}
