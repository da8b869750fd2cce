#include "archive/Inflate.h"

#include <zlib.h>

#include <algorithm>
#include <limits>
#include <new>

#include "archive/DataParser.h"
#include "archive/Implode.h"

namespace {

constexpr int kRaw = -MAX_WBITS;
constexpr int kWithChecksum = MAX_WBITS;
constexpr std::size_t kStep = 1 << 20;

// Deflate packs at most 1032 bytes into one: a larger claim is refused before room is made for it.
bool CanHold(Bytes packed, std::uint64_t size) {
  constexpr std::uint64_t kMostAtOnce = std::numeric_limits<uInt>::max();
  return packed.size() <= kMostAtOnce && size <= kMostAtOnce && size <= 1032 * packed.size();
}

class Inflater {
 public:
  explicit Inflater(int format) {
    if (inflateInit2(&stream_, format) != Z_OK) throw std::bad_alloc();
  }
  Inflater(const Inflater&) = delete;
  ~Inflater() { inflateEnd(&stream_); }

  // Appends what the packed data holds; false unless it is of that size. Memory is taken as the data
  // comes: a false size costs little.
  bool Append(Bytes packed, std::uint64_t size, Buffer& data) {
    if (!CanHold(packed, size)) return false;
    if (data.empty()) data.reserve(std::min<std::uint64_t>(size, 64 * packed.size()));
    inflateReset(&stream_);
    stream_.next_in = const_cast<Bytef*>(packed.data());
    stream_.avail_in = static_cast<uInt>(packed.size());
    const std::size_t end = data.size() + size;
    int result = Z_OK;
    while (result == Z_OK && data.size() < end) {
      const std::size_t at = data.size();
      data.resize(std::min(end, at + kStep));
      stream_.next_out = data.data() + at;
      stream_.avail_out = static_cast<uInt>(data.size() - at);
      result = inflate(&stream_, data.size() == end ? Z_FINISH : Z_NO_FLUSH);
    }
    return size == 0 || (result == Z_STREAM_END && stream_.avail_out == 0 && data.size() == end);
  }

 private:
  z_stream stream_{};
};

// Pairs of an inflated and a packed size, each with a chunk behind it; a size of 0 ends them.
std::optional<Buffer> InflateChunks(CDataParser in) {
  Buffer data;
  Inflater inflater(kWithChecksum);
  while (true) {
    const auto size = in.Read<std::uint32_t>();
    const auto packedSize = in.Read<std::uint32_t>();
    if (in.Spent()) return {};
    if (size == 0 || packedSize == 0) return data;
    if (!inflater.Append(in.ReadBytes(packedSize), size, data)) return {};
  }
}

}  // namespace

std::optional<Buffer> InflateRaw(Bytes packed, std::uint64_t size) {
  Buffer data;
  if (!Inflater(kRaw).Append(packed, size, data)) return {};
  return data;
}

std::optional<Buffer> InflateStreamData(Bytes data) {
  CDataParser chunks(data);
  const bool hasChunks = chunks.FindBytes(kChunksMarker);
  CDataParser imploded(hasChunks ? data.first(chunks.Position()) : data);
  if (!imploded.FindBytes(kImplodedBodyStart) && hasChunks) {
    chunks.Skip(sizeof kChunksMarker);
    return InflateChunks(chunks);
  }

  // Old bodies begin behind their size, or a few bytes later.
  for (const std::int64_t start : {0, 4, 5, 9}) {
    CDataParser in(data.subspan(imploded.Position()));
    in.Skip(start);
    if (std::optional<Buffer> exploded = Explode(in.Rest())) return exploded;
  }
  return {};
}
