/*
 * Reads strings, counts and blocks at the cursor, and searches the stream for byte patterns. Sizes
 * found in the stream are compared with what is left before they are multiplied or used, and one
 * that does not fit spends the cursor. The searches for names and texts first build the bytes an
 * archive would hold, then move only on a match.
 */
#include "archive/DataParser.h"

#include <algorithm>

#include "archive/PatternSearch.h"

namespace {

std::string LittleEndian16(std::size_t value) {
  return {static_cast<char>(value), static_cast<char>(value >> 8)};
}

// The tag of a new class with schema 1.
std::string ClassHeader(std::string_view className) {
  // The length is given because the zero byte would end the literal early.
  std::string header("\xFF\xFF\x01\x00", 4);
  return header.append(LittleEndian16(className.size())).append(className);
}

// A Unicode text: its marker, its length, its characters.
std::string CString(std::u16string_view text) {
  std::string bytes = "\xFF\xFE\xFF";
  // 5 characters give the length 05, and 300 give FF 2C 01.
  bytes += text.size() < 0xFF ? std::string(1, static_cast<char>(text.size()))
                              : "\xFF" + LittleEndian16(text.size());
  return bytes.append(AsChars(AsBytes(text)));
}

}  // namespace

Bytes CDataParser::ReadBytes(std::int64_t count) {
  const std::int64_t from = position_;
  Skip(count);
  return spent_ ? Bytes() : data_.subspan(from, count);
}

std::u16string CDataParser::ReadWideChars(std::int64_t count) {
  // Dividing avoids an overflow of 2 * count: with 7 bytes left, 3 characters fit and 4 do not. It
  // also bounds the memory taken below.
  if (count > Left() / 2) spent_ = true;
  const Bytes bytes = ReadBytes(spent_ ? 0 : 2 * count);
  std::u16string text(bytes.size() / 2, u'\0');
  if (!bytes.empty()) std::memcpy(text.data(), bytes.data(), bytes.size());
  return text;
}

// FF FE FF 05 gives 5: after the first FF, the next two bytes read as 0xFFFE, and the loop starts
// again at the length. A third marker in a row spends the cursor.
std::int64_t CDataParser::ReadCStringLength() {
  constexpr int kMostMarkers = 2;  // readers that scan would go through a longer run from each of them
  for (int markers = 0; markers <= kMostMarkers; ++markers) {
    const auto n = Read<std::uint8_t>();
    if (n < 0xFF) return n;
    const auto m = Read<std::uint16_t>();
    if (m == 0xFFFE) continue;  // the Unicode marker: the length follows
    return m < 0xFFFF ? m : Read<std::uint32_t>();
  }
  spent_ = true;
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
  // The product of two 32-bit numbers may not fit into a signed 64-bit one, so the count is tested
  // by division, which the return for size 0 makes possible.
  if (count > static_cast<std::uint64_t>(Left()) / size) spent_ = true;
  return ReadBytes(static_cast<std::int64_t>(spent_ ? 0 : size * count));
}

bool CDataParser::StartsWith(Bytes pattern) const {
  return !spent_ && AsChars(Rest()).starts_with(AsChars(pattern));
}

bool CDataParser::FindBytes(Bytes pattern) {
  if (pattern.empty() || Left() < std::ssize(pattern)) return false;
  // The last argument is the last place at which the whole pattern still fits.
  return MoveTo(FindFirst(data_, pattern, position_, Size() - std::ssize(pattern)));
}

bool CDataParser::FindClassTag(std::string_view className) {
  return FindBytes(AsBytes(ClassHeader(className)));
}

bool CDataParser::FindClassHeader(std::string_view className) {
  const std::string header = ClassHeader(className);
  if (!FindBytes(AsBytes(header))) return false;
  Skip(std::ssize(header));
  return true;
}

bool CDataParser::FindCString(std::u16string_view text) {
  const std::string string = CString(text);
  if (!FindBytes(AsBytes(string))) return false;
  // Passes the marker and the length only: for 5 characters, 14 - 10 = 4 bytes.
  Skip(std::ssize(string) - std::ssize(AsBytes(text)));
  return true;
}

bool CDataParser::FindBytesBackward(Bytes pattern, std::int64_t limit) {
  if (spent_ || pattern.empty()) return false;
  // A match may begin at the cursor and reach behind it, but not past the end of the data.
  const std::int64_t last = std::min(position_, Size() - std::ssize(pattern));
  return MoveTo(FindLast(data_, pattern, std::max<std::int64_t>(limit, 0), last));
}
