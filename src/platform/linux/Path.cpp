#include "platform/Path.h"

#include <dirent.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <memory>
#include <optional>

#include "platform/Text.h"

namespace {

// The entry of a folder with that name, whatever its case.
std::optional<std::string> FindInFolder(const std::string& folder, const std::string& name) {
  const std::u16string wanted = Lower(Utf8ToWide(name));
  const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir(folder.empty() ? "." : folder.c_str()), closedir);
  while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
    if (Lower(Utf8ToWide(entry->d_name)) == wanted) return entry->d_name;
  }
  return {};
}

bool IsThere(const std::string& path) { return access(path.c_str(), F_OK) == 0; }

std::u16string FromNative(const std::filesystem::path& path) {
  return WithBackslashes(Utf8ToWide(path.native()));
}

// Where a link leads to, only the system knows what is above.
std::u16string FolderAbove(const std::u16string& folder) {
  const std::filesystem::path native = ToNativePath(folder);
  const std::u16string real =
      std::filesystem::is_symlink(native) && exists(native) ? FromNative(canonical(native)) : folder;
  return real.substr(0, real.rfind(u'\\'));
}

}  // namespace

std::u16string FullPath(std::u16string_view path) {
  std::u16string wanted = WithBackslashes(path);
  if (ToNativePath(wanted).empty()) return wanted;
  if (!IsFullPath(wanted)) wanted = FromNative(std::filesystem::current_path()) + u'\\' + wanted;
  std::u16string full;
  for (std::size_t at = 0, end; at < wanted.size(); at = end + 1) {
    end = std::min(wanted.find(u'\\', at), wanted.size());
    const std::u16string name = wanted.substr(at, end - at);
    if (name == u"..") {
      full = FolderAbove(full);
    } else if (!name.empty() && name != u".") {
      full += u'\\' + name;
    }
  }
  return full.empty() ? u"\\" : full;
}

bool IsFullPath(std::u16string_view path) { return path.starts_with(u'\\') || path.starts_with(u'/'); }

// Only a path with a drive letter, or with a 0 in it, cannot be meant here.
std::string ToNativePath(std::u16string_view path) {
  if (path.find(u'\0') != path.npos || path.substr(0, 2).ends_with(u':')) return {};
  std::string wanted = WideToUtf8(path);
  std::replace(wanted.begin(), wanted.end(), '\\', '/');

  // Back to a folder that is there as it is spelt, and from there on as far as the names are found.
  std::size_t at = wanted.size();
  while (at > 0 && !IsThere(wanted.substr(0, at))) at = at == 1 ? 0 : wanted.rfind('/', at - 2) + 1;
  while ((at = wanted.find_first_not_of('/', at)) != wanted.npos) {
    const std::string folder = wanted.substr(0, at), name = wanted.substr(at, wanted.find('/', at) - at);
    const std::optional<std::string> found = IsThere(folder + name) ? name : FindInFolder(folder, name);
    if (!found) break;
    wanted.replace(at, name.size(), *found);
    at += found->size();
  }
  return wanted;
}
