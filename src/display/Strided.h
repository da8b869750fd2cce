#pragma once

#include <cstring>
#include <memory>
#include <vector>

#include "platform/Bytes.h"

// Values that lie at equal distances in a stream, and stay there: a scan can have millions. Those that had to
// be converted are shared by all copies.
template <class T>
class Strided {
 public:
  Strided() = default;
  explicit Strided(Bytes records, std::size_t stride = sizeof(T), std::size_t offset = 0)
      : records_(records), stride_(stride), offset_(offset) {}
  explicit Strided(std::vector<T> values) : own_(std::make_shared<std::vector<T>>(std::move(values))) {
    records_ = AsBytes<T>(*own_);
  }

  std::size_t size() const { return records_.size() / stride_; }
  T operator[](std::size_t index) const {
    T value;
    std::memcpy(&value, &records_[index * stride_ + offset_], sizeof value);
    return value;
  }

 private:
  std::shared_ptr<const std::vector<T>> own_;
  Bytes records_;
  std::size_t stride_ = sizeof(T);
  std::size_t offset_ = 0;
};
