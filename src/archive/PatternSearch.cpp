#include "archive/PatternSearch.h"

#include <bit>
#include <cstring>

#if defined(__SSE2__) || defined(_M_X64)
#include <emmintrin.h>
#define SWREADER_SSE2
#endif

namespace {

// Streams are full of 0 and FF and of beginnings that thousands of records share, so that a search for the
// first byte would stop at every step: this one looks for two telling bytes at 64 places at once.
class Finder {
 public:
  Finder(Bytes data, Bytes pattern) : data_(data.data()), pattern_(pattern), second_(pattern.size() - 1) {
    const auto isTelling = [&](std::size_t i) { return pattern[i] != 0 && pattern[i] != 0xFF; };
    while (first_ + 1 < second_ && !isTelling(first_)) ++first_;
    while (second_ > first_ + 1 && !isTelling(second_)) --second_;
  }

  std::int64_t First(std::int64_t from, std::int64_t to) const {
    for (std::uint64_t found; (found = Candidates(from, to - from, 64)) != 0; from += 64) {
      for (; found != 0; found &= found - 1) {
        const std::int64_t at = from + std::countr_zero(found);
        if (Matches(at)) return at;
      }
    }
    while (from <= to && !Matches(from)) ++from;
    return from <= to ? from : -1;
  }
  std::int64_t Last(std::int64_t from, std::int64_t to) const {
    std::int64_t block = to - 63;
    for (std::uint64_t found; (found = Candidates(block, block + 63 - from, -64)) != 0; block -= 64) {
      for (; found != 0; found ^= std::bit_floor(found)) {
        const std::int64_t at = block + std::bit_width(found) - 1;
        if (Matches(at)) return at;
      }
    }
    for (to = block + 63; from <= to; --to) {
      if (Matches(to)) return to;
    }
    return -1;
  }

 private:
  // Goes on by that step until 64 places have candidates among them: these, as bits. 0 when less are left.
  std::uint64_t Candidates(std::int64_t& block, std::int64_t left, int step) const {
    for (; left >= 63; left -= 64, block += step) {
      if (const std::uint64_t found = CandidatesAt(data_ + block)) return found;
    }
    return 0;
  }
#ifdef SWREADER_SSE2
  std::uint64_t CandidatesAt(const std::uint8_t* block) const {
    const auto both = [&](int i) {
      const auto has = [&](std::size_t at) {
        const __m128i bytes = _mm_loadu_si128(reinterpret_cast<const __m128i*>(block + i + at));
        return _mm_cmpeq_epi8(bytes, _mm_set1_epi8(pattern_[at]));
      };
      return _mm_and_si128(has(first_), has(second_));
    };
    const auto bits = [](__m128i found) { return static_cast<std::uint64_t>(_mm_movemask_epi8(found)); };
    const __m128i a = both(0), b = both(16), c = both(32), d = both(48);
    if (bits(_mm_or_si128(_mm_or_si128(a, b), _mm_or_si128(c, d))) == 0) return 0;
    return bits(a) | bits(b) << 16 | bits(c) << 32 | bits(d) << 48;
  }
#else
  std::uint64_t CandidatesAt(const std::uint8_t* block) const {
    std::uint64_t found = 0;
    for (int i = 0; i < 64; ++i) {
      const bool isCandidate =
          block[i + first_] == pattern_[first_] && block[i + second_] == pattern_[second_];
      found |= std::uint64_t{isCandidate} << i;
    }
    return found;
  }
#endif
  bool Matches(std::int64_t at) const {
    return std::memcmp(data_ + at, pattern_.data(), pattern_.size()) == 0;
  }

  const std::uint8_t* data_;
  Bytes pattern_;
  std::size_t first_ = 0;
  std::size_t second_;
};

}  // namespace

std::int64_t FindFirst(Bytes data, Bytes pattern, std::int64_t from, std::int64_t to) {
  return Finder(data, pattern).First(from, to);
}

std::int64_t FindLast(Bytes data, Bytes pattern, std::int64_t from, std::int64_t to) {
  return Finder(data, pattern).Last(from, to);
}
