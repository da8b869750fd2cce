#include "platform/File.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>

#include "platform/Path.h"
#include "platform/Text.h"

namespace {

bool CanAccess(const std::string& path, int mode = F_OK) { return access(path.c_str(), mode) == 0; }

}  // namespace

std::optional<File> File::Open(std::u16string_view path, READER_RES* failure) {
  if (failure) *failure = READER_RES_FAILED;
  // Without O_NONBLOCK a pipe would keep us waiting for its writer.
  const int handle = open(ToNativePath(path).c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK);
  if (handle < 0) {
    if (failure && errno == EACCES) *failure = READER_RES_ACCESS_DENIED;
    return {};
  }
  File file(handle);
  struct stat info;
  if (fstat(handle, &info) != 0 || !S_ISREG(info.st_mode)) return {};
  file.size_ = info.st_size;
  file.lastWrite_ = info.st_mtim.tv_sec * 1'000'000'000 + info.st_mtim.tv_nsec;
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
  const int handle = open(ToNativePath(path).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (handle < 0) return false;
  while (!data.empty()) {
    const ssize_t count = write(handle, data.data(), data.size());
    if (count <= 0) break;
    data = data.subspan(count);
  }
  return close(handle) == 0 && data.empty();
}

bool Exists(std::u16string_view path) { return CanAccess(ToNativePath(path)); }

bool IsFolder(std::u16string_view path) {
  struct stat info;
  return stat(ToNativePath(path).c_str(), &info) == 0 && S_ISDIR(info.st_mode);
}

bool IsReadable(std::u16string_view path) { return CanAccess(ToNativePath(path), R_OK); }
bool IsWritable(std::u16string_view path) { return CanAccess(ToNativePath(path), W_OK); }

std::u16string PathOnDisk(std::u16string_view path) {
  const std::string found = ToNativePath(path);
  return CanAccess(found) ? WithBackslashes(Utf8ToWide(found)) : std::u16string();
}

Created CreateNewFile(std::u16string_view path) {
  const int handle = open(ToNativePath(path).c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
  if (handle < 0) return errno == EEXIST ? Created::Exists : Created::Failed;
  close(handle);
  return Created::Yes;
}

Created CreateNewFolder(std::u16string_view path) {
  if (mkdir(ToNativePath(path).c_str(), 0700) == 0) return Created::Yes;
  return errno == EEXIST ? Created::Exists : Created::Failed;
}

void RemoveFile(std::u16string_view path) { unlink(ToNativePath(path).c_str()); }
void RemoveFolder(std::u16string_view path) { rmdir(ToNativePath(path).c_str()); }
