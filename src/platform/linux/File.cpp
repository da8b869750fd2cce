#include "platform/File.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <memory>

#include "platform/Path.h"
#include "platform/Text.h"

namespace {

bool CanAccess(const std::string& path, int mode = F_OK) { return access(path.c_str(), mode) == 0; }

// The entry of a folder with that name, whatever its case; the name itself when there is none.
std::string FindInFolder(const std::string& folder, const std::string& name) {
  if (CanAccess(folder + name)) return name;
  const std::u16string wanted = Lower(Utf8ToWide(name));
  const std::unique_ptr<DIR, int (*)(DIR*)> entries(opendir(folder.empty() ? "." : folder.c_str()), closedir);
  while (const dirent* entry = entries ? readdir(entries.get()) : nullptr) {
    if (Lower(Utf8ToWide(entry->d_name)) == wanted) return entry->d_name;
  }
  return name;
}

// The path as this system spells it. Empty, which opens nothing, for what can only be meant elsewhere:
// a path with a drive letter, or with a 0 in it.
std::string NativePath(std::u16string_view path) {
  if (path.find(u'\0') != path.npos || path.substr(0, 2).ends_with(u':')) return {};
  std::string wanted = WideToUtf8(path);
  std::replace(wanted.begin(), wanted.end(), '\\', '/');
  if (CanAccess(wanted)) return wanted;

  std::string found;
  for (std::size_t at = 0, end; at < wanted.size(); at = end + 1) {
    end = std::min(wanted.find('/', at), wanted.size());
    if (end > at) found += FindInFolder(found, wanted.substr(at, end - at));
    if (end < wanted.size()) found += '/';
  }
  return found;
}

}  // namespace

std::optional<File> File::Open(std::u16string_view path, READER_RES* failure) {
  if (failure) *failure = READER_RES_FAILED;
  // Without O_NONBLOCK a pipe would keep us waiting for its writer.
  const int handle = open(NativePath(path).c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
  if (handle < 0) {
    if (failure && errno == EACCES) *failure = READER_RES_ACCESS_DENIED;
    return {};
  }
  File file(handle, 0);
  struct stat info;
  if (fstat(handle, &info) != 0 || !S_ISREG(info.st_mode)) return {};
  file.size_ = info.st_size;
  return file;
}

File::~File() {
  if (handle_ != kClosed) close(static_cast<int>(handle_));
}

bool File::ReadAt(std::int64_t offset, std::span<std::uint8_t> into) const {
  while (!into.empty()) {
    const ssize_t count = pread(static_cast<int>(handle_), into.data(), into.size(), offset);
    if (count <= 0) return false;
    into = into.subspan(count);
    offset += count;
  }
  return true;
}

bool WriteWholeFile(std::u16string_view path, Bytes data) {
  const int handle = open(NativePath(path).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (handle < 0) return false;
  while (!data.empty()) {
    const ssize_t count = write(handle, data.data(), data.size());
    if (count <= 0) break;
    data = data.subspan(count);
  }
  return close(handle) == 0 && data.empty();
}

bool Exists(std::u16string_view path) { return CanAccess(NativePath(path)); }

bool IsFolder(std::u16string_view path) {
  struct stat info;
  return stat(NativePath(path).c_str(), &info) == 0 && S_ISDIR(info.st_mode);
}

bool IsReadable(std::u16string_view path) { return CanAccess(NativePath(path), R_OK); }
bool IsWritable(std::u16string_view path) { return CanAccess(NativePath(path), W_OK); }

std::u16string NameOnDisk(std::u16string_view path) {
  const std::string found = NativePath(path);
  return CanAccess(found) ? Utf8ToWide(found.substr(found.rfind('/') + 1)) : std::u16string();
}

Created CreateNewFile(std::u16string_view path) {
  const int handle = open(NativePath(path).c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
  if (handle < 0) return errno == EEXIST ? Created::Exists : Created::Failed;
  close(handle);
  return Created::Yes;
}

Created CreateNewFolder(std::u16string_view path) {
  if (mkdir(NativePath(path).c_str(), 0700) == 0) return Created::Yes;
  return errno == EEXIST ? Created::Exists : Created::Failed;
}

void RemoveFile(std::u16string_view path) { unlink(NativePath(path).c_str()); }
void RemoveFolder(std::u16string_view path) { rmdir(NativePath(path).c_str()); }
