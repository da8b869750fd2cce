#pragma once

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
