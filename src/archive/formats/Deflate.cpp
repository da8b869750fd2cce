#include "archive/formats/Deflate.h"

#include <algorithm>
#include <limits>
#include <memory>
#include <new>

namespace {
enum class Fit { Exact, TooMuch, No };
}

// One of two libraries does the work. libdeflate takes half the time, but not every system has it.
#ifdef SWREADER_DEFLATE
#include <libdeflate.h>

namespace {
Fit InflateInto(std::span<std::uint8_t> room, Bytes packed, DeflateForm form) {
  const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> state(
      libdeflate_alloc_decompressor(), &libdeflate_free_decompressor);
  if (!state) throw std::bad_alloc();
  const auto inflate =
      form == DeflateForm::Raw ? &libdeflate_deflate_decompress : &libdeflate_zlib_decompress;
  const libdeflate_result result =
      inflate(state.get(), packed.data(), packed.size(), room.data(), room.size(), nullptr);
  if (result == LIBDEFLATE_INSUFFICIENT_SPACE) return Fit::TooMuch;
  return result == LIBDEFLATE_SUCCESS ? Fit::Exact : Fit::No;
}
}  // namespace

std::uint32_t Crc32(Bytes data) { return libdeflate_crc32(0, data.data(), data.size()); }

#else
#include <zlib.h>

namespace {
Fit InflateInto(std::span<std::uint8_t> room, Bytes packed, DeflateForm form) {
  if (std::max(packed.size(), room.size()) > std::numeric_limits<uInt>::max()) return Fit::No;
  z_stream stream{};
  stream.next_in = const_cast<Bytef*>(packed.data());
  stream.avail_in = static_cast<uInt>(packed.size());
  stream.next_out = room.data();
  stream.avail_out = static_cast<uInt>(room.size());
  if (inflateInit2(&stream, form == DeflateForm::Raw ? -MAX_WBITS : MAX_WBITS) != Z_OK)
    throw std::bad_alloc();
  const int result = inflate(&stream, Z_FINISH);
  inflateEnd(&stream);
  if (stream.avail_out > 0) return Fit::No;
  return result == Z_STREAM_END ? Fit::Exact : result == Z_BUF_ERROR ? Fit::TooMuch : Fit::No;
}
}  // namespace

std::uint32_t Crc32(Bytes data) { return crc32_z(0, data.data(), data.size()); }

#endif

bool AppendInflated(Buffer& data, Bytes packed, std::uint64_t size, DeflateForm form) {
  if (size == 0 || packed.empty()) return size == 0;
  const std::size_t start = data.size();
  std::uint64_t room = std::min(size, kUsualTimes * packed.size());
  while (true) {
    data.resize(start + room);
    const Fit fit = InflateInto(std::span(data).subspan(start), packed, form);
    if (fit != Fit::TooMuch || room == size) return fit == Fit::Exact && room == size;
    room = std::min(size, 4 * room);
  }
}
