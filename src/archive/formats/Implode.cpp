#include "archive/formats/Implode.h"

#include <array>
#include <string_view>

namespace {

// Bits arrive lowest first; behind the end of the data there are zeros.
class BitReader {
 public:
  explicit BitReader(Bytes data) : data_(data) {}

  unsigned Peek(unsigned count) {
    for (; held_ < count; held_ += 8, ++next_) {
      if (next_ < data_.size()) bits_ |= std::uint64_t{data_[next_]} << held_;
    }
    return static_cast<unsigned>(bits_ & ((1u << count) - 1));
  }
  void Drop(unsigned count) {
    bits_ >>= count;
    held_ -= count;
  }
  unsigned Take(unsigned count) {
    const unsigned bits = Peek(count);
    Drop(count);
    return bits;
  }
  bool Overrun() const { return next_ - held_ / 8 > data_.size(); }

 private:
  Bytes data_;
  std::size_t next_ = 0;
  std::uint64_t bits_ = 0;
  unsigned held_ = 0;
};

// A prefix code, given by the length of each symbol's code as a hexadecimal digit. Codes are numbered by
// length, then by symbol, and stored inverted with their first bit first.
template <unsigned kLongest>
class Code {
 public:
  consteval explicit Code(std::string_view lengths) {
    unsigned code = 0;
    for (unsigned length = 1; length <= kLongest; ++length, code <<= 1) {
      for (std::size_t symbol = 0; symbol < lengths.size(); ++symbol) {
        const char digit = lengths[symbol];
        if (length != unsigned(digit <= '9' ? digit - '0' : digit - 'A' + 10)) continue;
        unsigned stored = 0;
        for (unsigned bit = 0; bit < length; ++bit) stored |= (~code >> (length - 1 - bit) & 1) << bit;
        for (; stored < entries_.size(); stored += 1u << length) {
          entries_[stored] = {static_cast<std::uint8_t>(symbol), static_cast<std::uint8_t>(length)};
        }
        ++code;
      }
    }
  }

  unsigned Decode(BitReader& in) const {
    const Entry entry = entries_[in.Peek(kLongest)];
    in.Drop(entry.length);
    return entry.symbol;
  }

 private:
  struct Entry {
    std::uint8_t symbol;
    std::uint8_t length;
  };
  std::array<Entry, 1u << kLongest> entries_{};
};

constexpr Code<13> kLiterals(
    "BCCCCCCCC87CC7CCCCCCCCCCCCDCCCCC4A8CACA87789767876777787788CB79B"
    "C676657886B967667B66679899B8B9C8C566656665B756556A55558788ABBCCC"
    "DDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDDCCCCCCCCCCCCCCCC"
    "CCCCCCCCCCCCCCCCCCCCCCCCCCCCCCCCDCDDDCDDDCDDDDCDDDCCCDDDDDDDDDDD");
constexpr Code<7> kLengths("2333444555566677");
constexpr Code<8> kDistances("2445555666666666666666777777777777777777777777778888888888888888");

// The length that a symbol stands for, plus the bits that follow it.
constexpr struct {
  std::uint16_t least;
  std::uint8_t bits;
} kLengthRanges[] = {{3, 0},  {2, 0},  {4, 0},  {5, 0},  {6, 0},  {7, 0},  {8, 0},   {9, 0},
                     {10, 1}, {12, 2}, {16, 3}, {24, 4}, {40, 5}, {72, 6}, {136, 7}, {264, 8}};
constexpr unsigned kEnd = 519;

}  // namespace

bool Explode(Bytes imploded, std::uint64_t most, Buffer& data) {
  if (imploded.size() < 2 || imploded[0] > 1 || imploded[1] < 4 || imploded[1] > 6) return false;
  const bool literalsAreCoded = imploded[0] == 1;
  const unsigned lowDistanceBits = imploded[1];

  BitReader in(imploded.subspan(2));
  while (!in.Overrun() && data.size() < most) {
    if (in.Take(1) == 0) {
      data.push_back(static_cast<std::uint8_t>(literalsAreCoded ? kLiterals.Decode(in) : in.Take(8)));
      continue;
    }
    const auto [least, bits] = kLengthRanges[kLengths.Decode(in)];
    const unsigned length = least + in.Take(bits);
    if (length == kEnd) return true;
    const unsigned low = length == 2 ? 2 : lowDistanceBits;
    std::size_t distance = kDistances.Decode(in) << low;
    distance += in.Take(low) + 1;
    if (distance > data.size() || length > most - data.size()) return false;
    for (unsigned i = 0; i < length; ++i) data.push_back(data[data.size() - distance]);  // may overlap
  }
  return false;
}
