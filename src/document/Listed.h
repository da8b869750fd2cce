#pragma once

#include <vector>

#include "api/ReaderResult.h"

// What a reader has found, or the code that the host gets in its place.
template <class Item>
struct Listed {
  READER_RES result = READER_RES_OK;
  std::vector<Item> items{};
};
