#include "archive/formats/Deflate.h"

#include <algorithm>
#include <limits>
#include <new>

// One of two libraries does the work. libdeflate takes half the time, but not every system has it.
#ifdef SWREADER_DEFLATE
#include <libdeflate.h>

Inflater::Inflater(DeflateForm form)
    : form_(form), state_(libdeflate_alloc_decompressor(), [](void* state) {
        libdeflate_free_decompressor(static_cast<libdeflate_decompressor*>(state));
      }) {
  if (!state_) throw std::bad_alloc();
}

Inflater::Fit Inflater::InflateInto(std::span<std::uint8_t> room, Bytes packed) {
  const auto inflate =
      form_ == DeflateForm::Raw ? &libdeflate_deflate_decompress : &libdeflate_zlib_decompress;
  const libdeflate_result result = inflate(static_cast<libdeflate_decompressor*>(state_.get()), packed.data(),
                                           packed.size(), room.data(), room.size(), nullptr);
  if (result == LIBDEFLATE_INSUFFICIENT_SPACE) return Fit::TooMuch;
  return result == LIBDEFLATE_SUCCESS ? Fit::Exact : Fit::No;
}

std::uint32_t Crc32(Bytes data) { return libdeflate_crc32(0, data.data(), data.size()); }

#else
#include <zlib.h>

Inflater::Inflater(DeflateForm form)
    : form_(form), state_(new z_stream{}, [](void* state) {
        inflateEnd(static_cast<z_stream*>(state));
        delete static_cast<z_stream*>(state);
      }) {
  const int bits = form == DeflateForm::Raw ? -MAX_WBITS : MAX_WBITS;
  if (inflateInit2(static_cast<z_stream*>(state_.get()), bits) != Z_OK) throw std::bad_alloc();
}

Inflater::Fit Inflater::InflateInto(std::span<std::uint8_t> room, Bytes packed) {
  if (std::max(packed.size(), room.size()) > std::numeric_limits<uInt>::max()) return Fit::No;
  z_stream& stream = *static_cast<z_stream*>(state_.get());
  inflateReset(&stream);
  stream.next_in = const_cast<Bytef*>(packed.data());
  stream.avail_in = static_cast<uInt>(packed.size());
  stream.next_out = room.data();
  stream.avail_out = static_cast<uInt>(room.size());
  const int result = inflate(&stream, Z_FINISH);
  if (stream.avail_out > 0) return Fit::No;
  return result == Z_STREAM_END ? Fit::Exact : result == Z_BUF_ERROR ? Fit::TooMuch : Fit::No;
}

std::uint32_t Crc32(Bytes data) { return crc32_z(0, data.data(), data.size()); }

#endif

bool Inflater::Append(Buffer& data, Bytes packed, std::uint64_t size) {
  constexpr std::uint64_t kMostTimes = 1032;  // deflate packs no more bytes into one
  if (size == 0) return true;
  if (size > kMostTimes * packed.size()) return false;
  const std::size_t start = data.size();
  std::uint64_t room = std::min<std::uint64_t>(size, std::max<std::uint64_t>(1 << 20, 16 * packed.size()));
  while (true) {
    data.resize(start + room);
    const Fit fit = InflateInto(std::span(data).subspan(start), packed);
    if (fit != Fit::TooMuch || room == size) return fit == Fit::Exact && room == size;
    room = std::min(size, 4 * room);
  }
}
