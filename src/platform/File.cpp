#include "platform/File.h"

#include <utility>

File::File(File&& other) noexcept : handle_(std::exchange(other.handle_, kClosed)), size_(other.size_) {}

File& File::operator=(File&& other) noexcept {
  std::swap(handle_, other.handle_);
  std::swap(size_, other.size_);
  return *this;
}

std::optional<Buffer> ReadWholeFile(std::u16string_view path) {
  const std::optional<File> file = File::Open(path);
  if (!file) return {};
  Buffer data(file->Size());
  if (!file->ReadAt(0, data)) return {};
  return data;
}

Buffer Joined(std::initializer_list<Bytes> parts) {
  std::size_t size = 0;
  for (const Bytes part : parts) size += part.size();
  Buffer joined;
  joined.reserve(size);
  for (const Bytes part : parts) joined.insert(joined.end(), part.begin(), part.end());
  return joined;
}
