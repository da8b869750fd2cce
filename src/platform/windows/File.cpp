#include "platform/File.h"

#include <algorithm>

#include "platform/Path.h"
#include "platform/windows/Native.h"

namespace {

HANDLE AsHandle(std::intptr_t handle) { return reinterpret_cast<HANDLE>(handle); }

DWORD Attributes(std::u16string_view path) { return GetFileAttributesW(NativePath(path).c_str()); }

std::int64_t FromHalves(DWORD high, DWORD low) { return std::int64_t{high} << 32 | low; }

// Windows moves at most 4 GB at a time.
constexpr std::size_t kMostAtOnce = 1u << 30;

READER_RES WhyNotOpened(DWORD error) {
  switch (error) {
    case ERROR_SHARING_VIOLATION:
    case ERROR_LOCK_VIOLATION:
      return READER_RES_FILE_IN_USE;
    case ERROR_ACCESS_DENIED:
      return READER_RES_ACCESS_DENIED;
    case ERROR_INVALID_NAME:
      return READER_RES_INVALID_PATH;
    default:
      return READER_RES_FAILED;
  }
}

}  // namespace

std::optional<File> File::Open(std::u16string_view path, READER_RES* failure) {
  if (failure) *failure = READER_RES_FAILED;
  const HANDLE handle = CreateFileW(NativePath(path).c_str(), GENERIC_READ,
                                    FILE_SHARE_READ | FILE_SHARE_WRITE | FILE_SHARE_DELETE, nullptr,
                                    OPEN_EXISTING, FILE_ATTRIBUTE_NORMAL, nullptr);
  if (handle == INVALID_HANDLE_VALUE) {
    if (failure) *failure = WhyNotOpened(GetLastError());
    return {};
  }
  File file(reinterpret_cast<std::intptr_t>(handle));
  BY_HANDLE_FILE_INFORMATION info;
  if (GetFileType(handle) != FILE_TYPE_DISK || !GetFileInformationByHandle(handle, &info)) return {};
  file.size_ = FromHalves(info.nFileSizeHigh, info.nFileSizeLow);
  file.lastWrite_ = FromHalves(info.ftLastWriteTime.dwHighDateTime, info.ftLastWriteTime.dwLowDateTime);
  return file;
}

File::~File() {
  if (handle_ != kClosed) CloseHandle(AsHandle(handle_));
}

bool File::ReadAt(std::int64_t offset, std::span<std::uint8_t> into) const {
  while (!into.empty()) {
    OVERLAPPED at{};
    at.Offset = static_cast<DWORD>(offset);
    at.OffsetHigh = static_cast<DWORD>(offset >> 32);
    DWORD count = 0;
    const auto wanted = static_cast<DWORD>(std::min(into.size(), kMostAtOnce));
    if (!ReadFile(AsHandle(handle_), into.data(), wanted, &count, &at) || count == 0) return false;
    into = into.subspan(count);
    offset += count;
  }
  return true;
}

bool WriteWholeFile(std::u16string_view path, Bytes data) {
  const HANDLE handle = CreateFileW(NativePath(path).c_str(), GENERIC_WRITE, FILE_SHARE_READ, nullptr,
                                    CREATE_ALWAYS, FILE_ATTRIBUTE_NORMAL, nullptr);
  if (handle == INVALID_HANDLE_VALUE) return false;
  bool written = true;
  while (written && !data.empty()) {
    DWORD count = 0;
    const auto wanted = static_cast<DWORD>(std::min(data.size(), kMostAtOnce));
    written = WriteFile(handle, data.data(), wanted, &count, nullptr) && count != 0;
    data = data.subspan(count);
  }
  return CloseHandle(handle) && written;
}

bool Exists(std::u16string_view path) { return Attributes(path) != INVALID_FILE_ATTRIBUTES; }

bool IsFolder(std::u16string_view path) {
  const DWORD attributes = Attributes(path);
  return attributes != INVALID_FILE_ATTRIBUTES && (attributes & FILE_ATTRIBUTE_DIRECTORY);
}

bool IsReadable(std::u16string_view path) { return Exists(path); }

bool IsWritable(std::u16string_view path) {
  const DWORD attributes = Attributes(path);
  return attributes != INVALID_FILE_ATTRIBUTES &&
         ((attributes & FILE_ATTRIBUTE_DIRECTORY) || !(attributes & FILE_ATTRIBUTE_READONLY));
}

std::u16string PathOnDisk(std::u16string_view path) {
  const std::size_t names = path.starts_with(kLiteralPrefix) ? kLiteralPrefix.size() : 0;
  if (path.find_first_of(u"*?<>\"", names) != path.npos) return {};  // would match another file
  // Windows tells the spelling of a last component only, so they are cut off one after the other.
  std::wstring rest = NativePath(path);
  std::wstring found;
  while (!rest.ends_with(L':')) {
    WIN32_FIND_DATAW entry;
    const HANDLE search = FindFirstFileW(rest.c_str(), &entry);
    if (search == INVALID_HANDLE_VALUE) break;
    FindClose(search);
    const std::size_t separator = rest.rfind(L'\\');
    const bool isFirst = separator == rest.npos;
    found = (isFirst ? L"" : L"\\") + (entry.cFileName + found);
    rest.resize(isFirst ? 0 : separator);
  }
  return found.empty() ? std::u16string() : FromNative(rest + found);
}

Created CreateNewFile(std::u16string_view path) {
  const HANDLE handle = CreateFileW(NativePath(path).c_str(), GENERIC_WRITE, 0, nullptr, CREATE_NEW,
                                    FILE_ATTRIBUTE_NORMAL, nullptr);
  if (handle == INVALID_HANDLE_VALUE) {
    return GetLastError() == ERROR_FILE_EXISTS ? Created::Exists : Created::Failed;
  }
  CloseHandle(handle);
  return Created::Yes;
}

Created CreateNewFolder(std::u16string_view path) {
  if (CreateDirectoryW(NativePath(path).c_str(), nullptr)) return Created::Yes;
  return GetLastError() == ERROR_ALREADY_EXISTS ? Created::Exists : Created::Failed;
}

void RemoveFile(std::u16string_view path) { DeleteFileW(NativePath(path).c_str()); }

void RemoveFolder(std::u16string_view path) { RemoveDirectoryW(NativePath(path).c_str()); }
