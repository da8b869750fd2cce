#pragma once

#include <algorithm>
#include <cstring>

#include <string_view>
#include "platform/File.h"

// Appends a number, or a plain record, as it lies in memory; the ones that follow take the first one's type.
template <class T, class... More>
void Put(Buffer& out, const T& value, const More&... more) {
  const std::size_t at = out.size();
  out.resize(at + sizeof value);
  std::memcpy(out.data() + at, &value, sizeof value);
  (Put<T>(out, static_cast<T>(more)), ...);
}

inline Buffer ToBuffer(std::string_view text) { return {text.begin(), text.end()}; }

inline void Append(Buffer& out, Bytes data) {
  const std::size_t at = out.size();
  out.resize(at + data.size());
  std::copy(data.begin(), data.end(), out.begin() + at);
}
