#pragma once

#include "document/Listed.h"
#include "objects/Host.h"

// Answers from what a reader has listed, or with its code.

template <class Item>
READER_RES HandOutCount(std::uint32_t* count, const Listed<Item>& list) {
  if (list.items.empty() && list.result != READER_RES_OK) return list.result;
  return HandOutWith(list.result, count, list.items.size());
}

// What `use` makes of the item at that index. Outside, these lists answer -1.
template <class List, class Use>
READER_RES WithItem(List& list, std::int32_t index, Use use) {
  if (list.items.empty() && list.result != READER_RES_OK) return list.result;
  return At(list.items, index, use, READER_RES_FAILED);
}
