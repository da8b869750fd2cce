#pragma once

#include "platform/Bytes.h"

enum class DeflateForm {
  Raw,
  WithChecksum,  // as zlib writes it
};

// Appends what the packed data hold; false unless that is exactly so many bytes. A false size never takes
// more memory than this many times the packed data, or four times what they hold.
constexpr std::uint64_t kUsualTimes = 64;
bool AppendInflated(Buffer& data, Bytes packed, std::uint64_t size, DeflateForm form);

std::uint32_t Crc32(Bytes data);
