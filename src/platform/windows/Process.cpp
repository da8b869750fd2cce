#include "platform/Process.h"

#include <algorithm>
#include <iterator>

#include "platform/File.h"
#include "platform/Path.h"
#include "platform/windows/Native.h"

namespace {

std::u16string Environment(const wchar_t* name) {
  std::wstring value(GetEnvironmentVariableW(name, nullptr, 0), L'\0');
  value.resize(GetEnvironmentVariableW(name, value.data(), static_cast<DWORD>(value.size())));
  return FromNative(value);
}

}  // namespace

std::uint32_t CurrentThreadId() { return GetCurrentThreadId(); }
std::uint32_t CurrentProcessId() { return GetCurrentProcessId(); }

std::u16string TempFolder() { return Environment(L"TEMP"); }

// Every folder counts as writable, as for the runtime's own test.
bool PrepareTempFolder() {
  const std::u16string folders[] = {TempFolder(), Environment(L"TMP"), Environment(L"USERPROFILE"), u"."};
  const auto found = std::ranges::find_if(folders, IsFolder);
  if (found == std::end(folders)) return false;
  const bool isSet = found == folders && IsFullPath(*found);
  return isSet || SetEnvironmentVariableW(L"TEMP", Native(FullPath(*found)).c_str());
}
