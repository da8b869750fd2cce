#pragma once

#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "archive/Layout.h"
#include "platform/File.h"

// What Unicode texts begin with, before their length.
constexpr std::uint8_t kTextMarker[] = {0xFF, 0xFE, 0xFF};

// A place in the bytes of one stream. It is a value: copy it to look ahead or to keep a place.
//
// Its failure sticks. The first read that does not fit makes it spent; from then on it gives zeros, moves
// nowhere and ends every loop, so that a reader is written without a test per field and asks once at the end.
// Searches are questions: one that finds nothing leaves the place as it was. The bytes belong to whoever made
// the parser and must outlive it.
class CDataParser {
 public:
  CDataParser() = default;
  // The version is that of the document, on which most layouts depend.
  explicit CDataParser(Bytes data, std::int32_t version = 0) : data_(data), version_(version) {}

  explicit operator bool() const { return !spent_; }
  bool Spent() const { return spent_; }
  void Fail() { spent_ = true; }

  std::int32_t Version() const { return version_; }
  std::int64_t Position() const { return position_; }
  std::int64_t Size() const { return static_cast<std::int64_t>(data_.size()); }
  std::int64_t Left() const { return spent_ ? 0 : Size() - position_; }
  Bytes Data() const { return data_; }
  Bytes Rest() const { return data_.subspan(position_); }

  void Seek(std::int64_t position) {
    if (position < 0 || position > Size()) spent_ = true;
    if (!spent_) position_ = position;
  }
  void Skip(std::int64_t count) {
    if (count < 0 || count > Left()) spent_ = true;
    if (!spent_) position_ += count;
  }
  // For formats that step back by a fixed amount.
  void Back(std::int64_t count) { Seek(position_ - count); }

  // Copies: one at that place, and one at this place in data that end sooner.
  [[nodiscard]] CDataParser At(std::int64_t position) const {
    CDataParser copy = *this;
    copy.Seek(position);
    return copy;
  }
  [[nodiscard]] CDataParser Until(std::int64_t end) const {
    return CDataParser(data_.first(end), version_).At(position_);
  }

  // The next value, little-endian; 0 when it does not fit.
  template <class T>
  T Read() {
    T value{};
    Read(&value);
    return value;
  }
  // Leaves the value alone when the data has ended: for fields with a preset.
  template <class T>
  bool Read(T* value) {
    static_assert(std::is_trivially_copyable_v<T>);
    if (Left() < static_cast<std::int64_t>(sizeof(T))) spent_ = true;
    if (spent_) return false;
    std::memcpy(value, data_.data() + position_, sizeof(T));
    position_ += sizeof(T);
    return true;
  }
  // The next value without moving; 0 when it does not fit, which spends nothing.
  template <class T>
  T Peek(std::int64_t ahead = 0) const {
    CDataParser copy = *this;
    copy.Skip(ahead);
    return copy.Read<T>();
  }

  Bytes ReadBytes(std::int64_t count);  // a view; empty when they don't fit
  std::u16string ReadWideChars(std::int64_t count);
  // An archive string: a length of 1, 2 or 4 bytes, perhaps behind the marker FF FE FF, then UTF-16.
  std::u16string ReadCString() { return ReadWideChars(ReadCStringLength()); }
  std::int64_t ReadCStringLength();
  // The count of an archive's list: 2 bytes, and 4 more when they are FF FF.
  std::uint32_t ReadCount();
  // u32 element size (0: nothing follows), 8 bytes, u32 count, the elements.
  Bytes ReadCountedBlock();

  // Passes over the fields of the layout. Its objects are read by the reader; without one it has none.
  void Pass(Layout layout);
  void Pass(Layout layout, ObjectReader& objects);

  // Runs the reader that many times, or until the data is spent.
  template <class Count, class Reader>
  void Times(Count count, Reader&& read) {
    for (Count i = 0; i < count && !spent_; ++i) read();
  }

  // Reads so many values, or as many as were tried until the data were spent.
  template <class T>
  std::vector<T> ReadSeveral(std::int64_t count) {
    std::vector<T> values;
    Times(count, [&] { values.push_back(Read<T>()); });
    return values;
  }

  bool StartsWith(Bytes pattern) const;
  bool HasAhead(std::int64_t distance, Bytes pattern) const {
    return At(position_ + distance).StartsWith(pattern);
  }

  // The searches look at this place and behind it. FindBytes stops on the match, FindClassTag on the tag that
  // names the class, FindClassHeader behind it, on the data of the class's first object, and FindCString on
  // the first character.
  bool FindBytes(Bytes pattern);
  bool FindClassTag(std::string_view className);
  bool FindClassHeader(std::string_view className);
  bool FindCString(std::u16string_view text);
  // Looks at this place and before it, down to the limit.
  bool FindBytesBackward(Bytes pattern, std::int64_t limit = 0);

 private:
  bool MoveTo(std::int64_t found) {
    if (found >= 0) position_ = found;
    return found >= 0;
  }

  Bytes data_;
  std::int64_t position_ = 0;
  std::int32_t version_ = 0;
  bool spent_ = false;
};
