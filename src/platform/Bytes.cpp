#include "platform/Bytes.h"

Buffer Joined(std::initializer_list<Bytes> parts) {
  std::size_t size = 0;
  for (const Bytes part : parts) size += part.size();
  Buffer joined;
  joined.reserve(size);
  for (const Bytes part : parts) joined.insert(joined.end(), part.begin(), part.end());
  return joined;
}
