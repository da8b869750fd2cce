#pragma once

#include <optional>
#include <utility>

#include "api/ReaderResult.h"

// A value that a reader makes on first use. The result code is kept with it, so a failed read is not
// tried again; a reader that throws leaves nothing behind and is asked anew.
template <class T>
class Once {
 public:
  // read(T&) -> READER_RES
  template <class Reader>
  const T& Get(Reader&& read) {
    if (!result_) {
      T value{};
      result_ = read(value);
      value_ = std::move(value);
    }
    return value_;
  }
  READER_RES Result() const { return result_.value_or(READER_RES_OK); }

 private:
  T value_{};
  std::optional<READER_RES> result_;
};
