#pragma once

#include <cstring>

#include "objects/Host.h"

// An array whose items are made in the host's block, by at(index), which must not throw. An item may be
// several numbers.
template <class Number, class At>
READER_RES HandOutEach(Number** out, std::size_t count, At at) {
  if (!out || count == 0) return HandOut(out, nullptr);
  constexpr std::size_t kSize = sizeof at(0);
  auto* block = static_cast<Number*>(NewHostBlock(count * kSize));
  for (std::size_t i = 0; i < count; ++i) {
    const auto item = at(i);
    std::memcpy(block + i * (kSize / sizeof(Number)), &item, kSize);
  }
  return HandOut(out, block);
}

// Those of a list that is not an array.
template <class Number, class Items>
READER_RES HandOutEach(Number** out, const Items& items) {
  return HandOutEach(out, items.size(), [&](std::size_t i) { return items[i]; });
}
