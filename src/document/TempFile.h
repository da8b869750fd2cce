#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

// A file that the library wrote and deletes again, with the object.
class TempFile {
 public:
  // Makes "FOLDER\NAME_1_4711_815.EXTENSION", new and empty; an empty folder stands for the system's. The
  // name may come from a document. Nothing when the folder is not writable.
  static std::optional<TempFile> Create(std::u16string_view folder, std::u16string_view name,
                                        std::u16string_view extension);
  // Only such a name, of a file that is not there yet.
  static TempFile Name(std::u16string_view folder, std::u16string_view name, std::u16string_view extension);
  // The name of one that belongs to this file; nothing when something of that name is there.
  std::optional<TempFile> NameBeside(std::u16string_view extension) const;

  TempFile(TempFile&& other) noexcept : path_(std::exchange(other.path_, {})) {}
  TempFile& operator=(TempFile&& other) noexcept {
    std::swap(path_, other.path_);
    return *this;
  }
  ~TempFile();

  const std::u16string& Path() const { return path_; }

 private:
  explicit TempFile(std::u16string path) : path_(std::move(path)) {}
  std::u16string path_;
};
