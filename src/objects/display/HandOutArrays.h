#pragma once

#include "display/Strided.h"
#include "objects/Host.h"

// Arrays that may be large, and so are copied only once: into the host's block.

// One that lies in a stream as the host wants it, but for its alignment.
template <class Number>
READER_RES HandOutView(Number** out, Bytes view) {
  if (!out || view.empty()) return HandOut(out, nullptr);
  return HandOut(out, static_cast<Number*>(CopyForHost(view.data(), view.size())));
}

// One whose items are made by at(index), which must not throw. An item may be several numbers.
template <class Number, class At>
READER_RES HandOutMade(Number** out, std::size_t count, At at) {
  if (!out || count == 0) return HandOut(out, nullptr);
  constexpr std::size_t kSize = sizeof at(0);
  auto* block = static_cast<Number*>(NewHostBlock(count * kSize));
  for (std::size_t i = 0; i < count; ++i) {
    const auto item = at(i);
    std::memcpy(block + i * (kSize / sizeof(Number)), &item, kSize);
  }
  return HandOut(out, block);
}

template <class Number, class Item>
READER_RES HandOutView(Number** out, const Strided<Item>& items) {
  return HandOutMade(out, items.size(), [&](std::size_t i) { return items[i]; });
}
