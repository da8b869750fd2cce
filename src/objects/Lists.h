#pragma once

#include "document/Listed.h"
#include "objects/Host.h"

// Answers from what a reader has listed, or with its code.

template <class Item>
READER_RES HandOutCount(std::uint32_t* count, const Listed<Item>& list) {
  return list.result == READER_RES_OK ? HandOut(count, list.items.size()) : list.result;
}

// What `use` makes of the item at that index. Outside, these lists answer -1.
template <class List, class Use>
READER_RES WithItem(List& list, std::int32_t index, Use use) {
  return list.result == READER_RES_OK ? At(list.items, index, use, READER_RES_FAILED) : list.result;
}
