#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

// Looks for the documents that a document refers to. They are moved and sent around, so the stored paths
// rarely exist: each is looked for by its name and by the ends of its path, in the given places and the
// folders above them, and then in the folders where others were found.
class DocumentSearch {
 public:
  // Folders that end with '\', the most likely one first.
  explicit DocumentSearch(std::vector<std::u16string> places) : places_(std::move(places)) {}

  // The stored path itself when nothing is found.
  std::u16string Find(std::u16string_view storedPath);

 private:
  std::u16string FindFrom(std::u16string_view folder, std::u16string_view storedPath);
  bool ExistsInFolder(const std::u16string& path);

  std::vector<std::u16string> places_;
  std::set<std::u16string> foundFolders_;
  std::set<std::u16string> missingFolders_;
  // A document may name as many paths as it likes: when this is used up, they stay as they are stored. It is
  // enough for five thousand lost parts.
  int patience_ = 1'000'000;
};
