#pragma once

#include "config/scene/Listed.h"
#include "objects/Host.h"

// Several results, as place, value, place, value …: none is written unless all have a place.
template <class Out, class Value, class... More>
READER_RES HandOutEach(Out* out, const Value& value, const More&... more) {
  if (!out) return READER_RES_FAILED;
  if constexpr (sizeof...(more) > 0) {
    if (const READER_RES result = HandOutEach(more...)) return result;
  }
  return HandOut(out, value);
}

template <class Item>
READER_RES HandOutCount(std::uint32_t* count, const Listed<Item>& list) {
  return list.result == READER_RES_OK ? HandOut(count, list.items.size()) : list.result;
}

// What `use` makes of the item at that index. Outside, the lists of the scene answer -1.
template <class List, class Use>
READER_RES WithItem(List& list, std::int32_t index, Use use) {
  if (list.result != READER_RES_OK) return list.result;
  return index >= 0 && index < std::ssize(list.items) ? use(list.items[index]) : READER_RES_FAILED;
}
