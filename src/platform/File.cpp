#include "platform/File.h"

#include <utility>

File::File(File&& other) noexcept
    : handle_(std::exchange(other.handle_, kClosed)), size_(other.size_), lastWrite_(other.lastWrite_) {}

File& File::operator=(File&& other) noexcept {
  std::swap(handle_, other.handle_);
  std::swap(size_, other.size_);
  std::swap(lastWrite_, other.lastWrite_);
  return *this;
}

std::optional<Buffer> ReadWholeFile(std::u16string_view path) {
  const std::optional<File> file = File::Open(path);
  if (!file) return {};
  Buffer data(file->Size());
  if (!file->ReadAt(0, data)) return {};
  return data;
}
