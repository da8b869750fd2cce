#include "archive/formats/Inflate.h"

#include <algorithm>
#include <utility>

#include "archive/DataParser.h"
#include "archive/formats/Deflate.h"
#include "archive/formats/Implode.h"

namespace {

// What a document may unpack to. Real ones reach 33 times their size.
constexpr std::int64_t kMostOfAnyFile = 16 << 20;
constexpr std::int64_t kMostTimes = 100;
constexpr std::int64_t kUsualTimes = 64;  // room for so much more than the packed data is reserved

// Takes what it inflates from what is left.
bool Append(Inflater& inflater, Buffer& data, Bytes packed, std::uint64_t size, std::uint64_t& left) {
  if (size > left) return false;
  const std::size_t before = data.size();
  const bool isWhole = inflater.Append(data, packed, size);
  left -= data.size() - before;
  return isWhole;
}

// Pairs of an inflated and a packed size, each with a chunk behind it; a size of 0 ends them.
template <class Take>
bool ForEachChunk(CDataParser in, Take take) {
  while (true) {
    const auto size = in.Read<std::uint32_t>();
    const auto packedSize = in.Read<std::uint32_t>();
    if (in.Spent()) return false;
    if (size == 0 || packedSize == 0) return true;
    if (!take(in.ReadBytes(packedSize), size)) return false;
  }
}

std::optional<Buffer> InflateChunks(const CDataParser& in, std::uint64_t& left) {
  std::uint64_t total = 0;
  if (!ForEachChunk(in, [&](Bytes, std::uint32_t size) { return (total += size) <= left; })) return {};
  Buffer data;
  data.reserve(std::min<std::uint64_t>(total, kUsualTimes * in.Left()));
  Inflater inflater(DeflateForm::WithChecksum);
  const auto append = [&](Bytes packed, std::uint32_t size) {
    return Append(inflater, data, packed, size, left);
  };
  if (!ForEachChunk(in, append)) return {};
  return data;
}

std::optional<Buffer> UnpackFirst(Bytes data, std::uint64_t& left) {
  CDataParser chunks(data);
  const bool hasChunks = chunks.FindBytes(kChunksMarker);
  CDataParser imploded(hasChunks ? data.first(chunks.Position()) : data);
  if (!imploded.FindBytes(kImplodedBodyStart) && hasChunks) {
    chunks.Skip(sizeof kChunksMarker);
    return InflateChunks(chunks, left);
  }

  // Old bodies begin behind their size, or a few bytes later.
  for (const std::int64_t start : {0, 4, 5, 9}) {
    CDataParser in(data.subspan(imploded.Position()));
    in.Skip(start);
    Buffer exploded;
    const bool isWhole = Explode(in.Rest(), left, exploded);
    left -= exploded.size();
    if (isWhole) return exploded;
  }
  return {};
}

}  // namespace

Unpacker::Unpacker(std::int64_t fileSize) : left_(kMostOfAnyFile + kMostTimes * fileSize) {}

// What turns out to be damaged has cost its time as well.
template <class Unpack>
std::optional<Buffer> Unpacker::Count(const void* source, Unpack unpack) {
  std::uint64_t& counted = counted_[source];
  const std::uint64_t before = left_ += std::exchange(counted, 0);
  std::optional<Buffer> data = unpack();
  counted = before - left_;
  return data;
}

std::optional<Buffer> Unpacker::InflateRaw(Bytes packed, std::uint64_t size, const void* source) {
  return Count(source ? source : packed.data(), [&]() -> std::optional<Buffer> {
    Buffer data;
    Inflater inflater(DeflateForm::Raw);
    if (!Append(inflater, data, packed, size, left_)) return {};
    return data;
  });
}

std::optional<Buffer> Unpacker::InflateStreamData(Bytes data, const void* source) {
  return Count(source ? source : data.data(), [&] { return UnpackFirst(data, left_); });
}
