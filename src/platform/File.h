#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "api/ReaderResult.h"
#include "platform/Bytes.h"

// A file open for reading; others may read, write and replace it meanwhile.
class File {
 public:
  // On failure *failure says why: in use, no access, a name that cannot be, or -1 for anything else.
  static std::optional<File> Open(std::u16string_view path, READER_RES* failure = nullptr);
  File(File&& other) noexcept;
  File& operator=(File&& other) noexcept;
  ~File();

  std::int64_t Size() const { return size_; }
  std::int64_t LastWrite() const { return lastWrite_; }  // in a unit of the system's
  // Fills the whole buffer or answers false.
  bool ReadAt(std::int64_t offset, std::span<std::uint8_t> into) const;

 private:
  static constexpr std::intptr_t kClosed = -1;
  explicit File(std::intptr_t handle) : handle_(handle) {}
  std::intptr_t handle_;
  std::int64_t size_ = 0;
  std::int64_t lastWrite_ = 0;
};

std::optional<Buffer> ReadWholeFile(std::u16string_view path);
bool WriteWholeFile(std::u16string_view path, Bytes data);

bool Exists(std::u16string_view path);
bool IsFolder(std::u16string_view path);
bool IsReadable(std::u16string_view path);
bool IsWritable(std::u16string_view path);
// A full path as the disk spells it; empty when there is no such file.
std::u16string PathOnDisk(std::u16string_view path);

enum class Created { Yes, Exists, Failed };
// Creates a new, empty file or folder; never touches one that is there.
Created CreateNewFile(std::u16string_view path);
Created CreateNewFolder(std::u16string_view path);
void RemoveFile(std::u16string_view path);
void RemoveFolder(std::u16string_view path);  // one that is not empty stays
