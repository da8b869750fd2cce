#pragma once

#include <map>

#include "platform/File.h"

// Documents pack single streams and bodies themselves: in chunks behind this marker, or imploded. What lies
// before it, such as a size, is not packed.
constexpr std::uint8_t kChunksMarker[] = {0x23, 0x1D, 0xD5, 0x71, 0xDA, 0x81, 0x48, 0xA2,
                                          0xA8, 0x58, 0x98, 0xB2, 0x1B, 0x89, 0xEF, 0x99};
// How imploded bodies begin.
constexpr std::uint8_t kImplodedBodyStart[] = {0x01, 0x06, 0x48, 0x6C};

// Unpacks the data of one document. Packed data hold packed data, and the layers multiply: so all of them
// together may give no more than the size of the file makes believable. What comes from the same source
// counts once, however often it is asked for; it is the packed data themselves, where they stay in their
// place.
class Unpacker {
 public:
  explicit Unpacker(std::int64_t fileSize = 0);

  // Deflated data of a known size; nothing unless they hold exactly that many bytes.
  std::optional<Buffer> InflateRaw(Bytes packed, std::uint64_t size, const void* source = nullptr);
  // The first packed data in a stream, unpacked whole; nothing when any part of it is damaged.
  std::optional<Buffer> InflateStreamData(Bytes data, const void* source = nullptr);

 private:
  template <class Unpack>
  std::optional<Buffer> Count(const void* source, Unpack unpack);

  std::uint64_t left_;
  std::map<const void*, std::uint64_t> counted_;
};
