#include "platform/Path.h"

#include <dirent.h>
#include <unistd.h>

#include <algorithm>
#include <memory>

#include "platform/Text.h"

namespace {

// The entry of a folder with that name, whatever its case; the name itself when there is none.
std::string FindInFolder(const std::string& folder, const std::string& name) {
  if (access((folder + name).c_str(), F_OK) == 0) return name;
  const std::u16string wanted = Lower(Utf8ToWide(name));
  const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir(folder.empty() ? "." : folder.c_str()), closedir);
  while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
    if (Lower(Utf8ToWide(entry->d_name)) == wanted) return entry->d_name;
  }
  return name;
}

}  // namespace

// Only a path with a drive letter, or with a 0 in it, cannot be meant here.
std::string ToNativePath(std::u16string_view path) {
  if (path.find(u'\0') != path.npos || path.substr(0, 2).ends_with(u':')) return {};
  std::string wanted = WideToUtf8(path);
  std::replace(wanted.begin(), wanted.end(), '\\', '/');
  if (access(wanted.c_str(), F_OK) == 0) return wanted;

  std::string found;
  for (std::size_t at = 0, end; at < wanted.size(); at = end + 1) {
    end = std::min(wanted.find('/', at), wanted.size());
    if (end > at) found += FindInFolder(found, wanted.substr(at, end - at));
    if (end < wanted.size()) found += '/';
  }
  return found;
}
