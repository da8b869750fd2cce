#pragma once

#include "platform/Bytes.h"

// The first and the last match that begins from one place to the other; -1 without one. The pattern is not
// empty, and fits behind the last place.
std::int64_t FindFirst(Bytes data, Bytes pattern, std::int64_t from, std::int64_t to);
std::int64_t FindLast(Bytes data, Bytes pattern, std::int64_t from, std::int64_t to);
