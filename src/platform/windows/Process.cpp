#include "platform/Process.h"

#include "platform/File.h"
#include "platform/windows/Native.h"

namespace {

std::u16string Environment(const wchar_t* name) {
  std::wstring value(GetEnvironmentVariableW(name, nullptr, 0), L'\0');
  value.resize(GetEnvironmentVariableW(name, value.data(), static_cast<DWORD>(value.size())));
  return FromNative(value);
}

std::u16string CurrentFolder() {
  std::wstring folder(GetCurrentDirectoryW(0, nullptr), L'\0');
  folder.resize(GetCurrentDirectoryW(static_cast<DWORD>(folder.size()), folder.data()));
  return FromNative(folder);
}

}  // namespace

std::uint32_t CurrentThreadId() { return GetCurrentThreadId(); }
std::uint32_t CurrentProcessId() { return GetCurrentProcessId(); }

std::u16string TempFolder() { return Environment(L"TEMP"); }

bool PrepareTempFolder() {
  if (IsWritable(TempFolder())) return true;
  for (const std::u16string& folder : {Environment(L"TMP"), Environment(L"USERPROFILE"), CurrentFolder()}) {
    if (IsWritable(folder)) return SetEnvironmentVariableW(L"TEMP", Native(folder).c_str());
  }
  return false;
}
