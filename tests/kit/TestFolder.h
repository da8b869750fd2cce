#pragma once

#include <filesystem>

#include "kit/writers/DocumentWriter.h"

// A folder for files that know each other by their names. It goes with the object, and so do they; whatever
// else is left in it fails the test.
class TestFolder {
 public:
  TestFolder();
  TestFolder(const TestFolder&) = delete;
  ~TestFolder();

  const std::u16string& Path() const { return path_; }  // without a '\' at its end
  // Both give the file's path.
  std::u16string Add(std::u16string_view name, const Buffer& data);
  std::u16string Add(std::u16string_view name, const DocumentWriter& document) {
    return Add(name, document.Write());
  }

 private:
  std::u16string path_;
  std::vector<std::u16string> files_;
};

std::filesystem::path ToSystemPath(std::u16string_view path);

// The process is in that folder as long as the object lasts.
class CurrentFolder {
 public:
  explicit CurrentFolder(std::u16string_view path) { current_path(ToSystemPath(path)); }
  CurrentFolder(const CurrentFolder&) = delete;
  ~CurrentFolder() { current_path(before_); }

 private:
  std::filesystem::path before_ = std::filesystem::current_path();
};
