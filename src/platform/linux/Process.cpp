#include "platform/Process.h"

#include <unistd.h>

#include <cstdlib>

#include "platform/File.h"
#include "platform/Path.h"
#include "platform/Text.h"

std::uint32_t CurrentThreadId() { return gettid(); }
std::uint32_t CurrentProcessId() { return getpid(); }

// One that is relative would go with the host from folder to folder.
std::u16string TempFolder() {
  const char* folder = std::getenv("TMPDIR");
  return WithBackslashes(Utf8ToWide(folder && *folder == '/' ? folder : "/tmp"));
}

bool PrepareTempFolder() { return IsFolder(TempFolder()) && IsWritable(TempFolder()); }
