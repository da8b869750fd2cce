#pragma once

#include <memory>

#include "platform/Bytes.h"

enum class DeflateForm {
  Raw,
  WithChecksum,  // as zlib writes it
};

// Inflates one piece of data after another.
class Inflater {
 public:
  explicit Inflater(DeflateForm form);

  // Appends what the packed data hold; false unless that is exactly so many bytes. A false size takes room
  // for a megabyte, for 16 times the packed data, or for four times what they hold.
  bool Append(Buffer& data, Bytes packed, std::uint64_t size);

 private:
  enum class Fit { Exact, TooMuch, No };
  Fit InflateInto(std::span<std::uint8_t> room, Bytes packed);

  DeflateForm form_;
  std::unique_ptr<void, void (*)(void*)> state_;
};

std::uint32_t Crc32(Bytes data);
