#include "platform/Clock.h"

#include <time.h>

CalendarTime LocalTime(std::uint64_t fileTime) {
  const auto seconds = static_cast<time_t>(fileTime / 10'000'000) - 11644473600;
  tm local{};
  if (!localtime_r(&seconds, &local)) return {};
  return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour,
          local.tm_min,         local.tm_sec,     local.tm_wday};
}
