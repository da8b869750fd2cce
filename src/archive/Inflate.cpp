#include "archive/Inflate.h"

#include <zlib.h>

#include <limits>
#include <new>

#include "archive/DataParser.h"
#include "archive/Implode.h"

namespace {

constexpr int kRaw = -MAX_WBITS;
constexpr int kWithChecksum = MAX_WBITS;

class Inflater {
 public:
  explicit Inflater(int format) {
    if (inflateInit2(&stream_, format) != Z_OK) throw std::bad_alloc();
  }
  Inflater(const Inflater&) = delete;
  ~Inflater() { inflateEnd(&stream_); }

  // False unless the data fills the room exactly.
  bool Inflate(Bytes packed, std::span<std::uint8_t> into) {
    inflateReset(&stream_);
    stream_.next_in = const_cast<Bytef*>(packed.data());
    stream_.avail_in = static_cast<uInt>(packed.size());
    stream_.next_out = into.data();
    stream_.avail_out = static_cast<uInt>(into.size());
    return inflate(&stream_, Z_FINISH) == Z_STREAM_END && stream_.avail_out == 0;
  }

 private:
  z_stream stream_{};
};

// Deflate packs at most 1032 bytes into one: a larger claim is refused before room is made for it.
bool CanHold(Bytes packed, std::uint64_t size) {
  constexpr std::uint64_t kMostAtOnce = std::numeric_limits<uInt>::max();
  return packed.size() <= kMostAtOnce && size <= kMostAtOnce && size <= 1032 * packed.size();
}

std::optional<Buffer> Inflate(Bytes packed, std::uint64_t size, int format) {
  if (!CanHold(packed, size)) return {};
  Buffer data(size);
  if (!data.empty() && !Inflater(format).Inflate(packed, data)) return {};
  return data;
}

// Pairs of an inflated and a packed size, each with a chunk behind it; a size of 0 ends them.
std::optional<Buffer> InflateChunks(CDataParser in, std::vector<std::uint32_t>* chunkSizes) {
  std::vector<Bytes> chunks;
  std::vector<std::uint32_t> sizes;
  std::uint64_t total = 0;
  while (true) {
    const auto size = in.Read<std::uint32_t>();
    const auto packedSize = in.Read<std::uint32_t>();
    if (in.Spent()) return {};
    if (size == 0 || packedSize == 0) break;
    chunks.push_back(in.ReadBytes(packedSize));
    sizes.push_back(size);
    total += size;
    if (!CanHold(chunks.back(), size)) return {};
  }

  Buffer data(total);
  Inflater inflater(kWithChecksum);
  std::size_t at = 0;
  for (std::size_t i = 0; i < chunks.size(); at += sizes[i++]) {
    if (!inflater.Inflate(chunks[i], std::span(data).subspan(at, sizes[i]))) return {};
  }
  if (chunkSizes) *chunkSizes = std::move(sizes);
  return data;
}

}  // namespace

std::optional<Buffer> InflateRaw(Bytes packed, std::uint64_t size) { return Inflate(packed, size, kRaw); }

std::optional<Buffer> InflateZlib(Bytes packed, std::uint64_t size) {
  return Inflate(packed, size, kWithChecksum);
}

std::optional<Buffer> InflateStreamData(Bytes data, std::vector<std::uint32_t>* chunkSizes) {
  CDataParser chunked(data);
  const bool hasChunks = chunked.FindBytes(kChunksMarker);
  CDataParser imploded(hasChunks ? data.first(chunked.Position()) : data);
  if (!imploded.FindBytes(kImplodedBodyStart) && hasChunks) {
    chunked.Skip(sizeof kChunksMarker);
    return InflateChunks(chunked, chunkSizes);
  }

  // Old bodies begin behind their size, or a few bytes later.
  for (const std::int64_t start : {0, 4, 5, 9}) {
    CDataParser in(data.subspan(imploded.Position()));
    in.Skip(start);
    std::optional<Buffer> exploded = Explode(in.Rest());
    if (!exploded) continue;
    if (chunkSizes) chunkSizes->assign(1, static_cast<std::uint32_t>(exploded->size()));
    return exploded;
  }
  return {};
}
