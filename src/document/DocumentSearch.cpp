#include "document/DocumentSearch.h"

#include "platform/File.h"
#include "platform/Path.h"

namespace {

constexpr std::size_t kLongestPath = 260;  // that a document can have been saved under
constexpr int kQuestion = 10;              // what the disk costs, compared with what we know already

std::u16string_view FolderAbove(std::u16string_view folder) {
  return FolderOf(folder.substr(0, folder.size() - 1));
}

std::u16string Join(std::u16string_view folder, std::u16string_view rest) {
  return std::u16string(folder).append(rest);
}

// Whether no folder leads nowhere or back, as "." and ".." do. By such a path, documents would find each
// other under ever longer names.
bool IsStraight(std::u16string_view path) {
  for (auto folder = FolderOf(path); folder.size() > 2; folder = FolderAbove(folder)) {
    const std::u16string_view name = folder.substr(FolderAbove(folder).size());
    if (name.find_first_not_of(u". \\/") == name.npos) return false;
  }
  return true;
}

}  // namespace

std::u16string DocumentSearch::Find(std::u16string_view storedPath) {
  std::u16string found;
  if (storedPath.size() > kLongestPath || patience_ <= 0) return std::u16string(storedPath);
  for (auto place = places_.begin(); found.empty() && place != places_.end(); ++place) {
    found = FindFrom(*place, storedPath);
  }
  for (auto folder = foundFolders_.begin(); found.empty() && folder != foundFolders_.end(); ++folder) {
    found = FindFrom(*folder, storedPath);
  }
  if (found.empty()) found = storedPath;
  if (Exists(found)) foundFolders_.emplace(FolderOf(found));
  return found;
}

std::u16string DocumentSearch::FindFrom(std::u16string_view folder, std::u16string_view storedPath) {
  if (patience_ <= 0) return {};
  patience_ -= kQuestion;
  std::u16string path = Join(folder, FileNameOf(storedPath));
  if (Exists(path)) return path;
  if (!IsStraight(storedPath)) return {};
  // What is left of "C:\" or "\\server\" is no folder, and the drive of the stored path never counts.
  for (; folder.size() > 2; folder = FolderAbove(folder)) {
    for (auto cut = FolderAbove(FolderOf(storedPath)); !cut.empty(); cut = FolderAbove(cut)) {
      path = Join(folder, storedPath.substr(cut.size()));
      if (ExistsInFolder(path)) return path;
    }
  }
  return {};
}

// Asks only once for each missing folder: the places may lie on a slow network.
bool DocumentSearch::ExistsInFolder(const std::u16string& path) {
  std::u16string folder(FolderOf(path));
  --patience_;
  if (missingFolders_.contains(folder)) return false;
  patience_ -= kQuestion;
  if (IsFolder(folder)) return Exists(path);
  missingFolders_.insert(std::move(folder));
  return false;
}
