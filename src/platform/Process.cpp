#include "platform/Process.h"

#include <atomic>

#include "platform/Text.h"

namespace {

std::atomic<std::uint32_t> lastNumber = 0;

}  // namespace

std::u16string NextTempName() {
  return ToWide(++lastNumber) + u'_' + ToWide(CurrentThreadId()) + u'_' + ToWide(CurrentProcessId());
}

void RestartTempNames() { lastNumber = 0; }
