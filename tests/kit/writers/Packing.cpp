#include "kit/writers/Packing.h"

#include <zlib.h>

#include <algorithm>

#include "archive/formats/Inflate.h"
#include "kit/writers/Bytes.h"

namespace {

Buffer Deflate(Bytes data, int format) {
  z_stream stream{};
  // Most streams of tests are a few bytes, and to set up full tables would be all that they cost.
  const bool isTiny = format < 0 && data.size() < 4096;
  deflateInit2(&stream, Z_BEST_SPEED, Z_DEFLATED, isTiny ? -12 : format, isTiny ? 4 : 8, Z_DEFAULT_STRATEGY);
  Buffer packed(deflateBound(&stream, data.size()));
  stream.next_in = const_cast<Bytef*>(data.data());
  stream.avail_in = data.size();
  stream.next_out = packed.data();
  stream.avail_out = packed.size();
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

}  // namespace

Buffer DeflateRaw(Bytes data) { return Deflate(data, -MAX_WBITS); }

Buffer PackInChunks(Bytes data, std::size_t chunkSize) {
  Buffer packed(std::begin(kChunksMarker), std::end(kChunksMarker));
  for (; !data.empty(); data = data.subspan(std::min(chunkSize, data.size()))) {
    const Bytes part = data.first(std::min(chunkSize, data.size()));
    const Buffer chunk = Deflate(part, MAX_WBITS);
    Put<std::uint32_t>(packed, part.size(), chunk.size());
    Append(packed, chunk);
  }
  packed.resize(packed.size() + 8);  // no further chunk
  return packed;
}
