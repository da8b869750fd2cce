#include "platform/Bytes.h"

#include <algorithm>

Buffer Joined(std::initializer_list<Bytes> parts) {
  std::size_t size = 0;
  for (const Bytes part : parts) size += part.size();
  Buffer joined(size);
  std::uint8_t* end = joined.data();
  for (const Bytes part : parts) end = std::copy_n(part.data(), part.size(), end);
  return joined;
}
