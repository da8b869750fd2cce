#pragma once

#include <cstdint>

// File times are 100-nanosecond steps since 1601, UTC.
constexpr std::uint64_t FileTimeOf(std::int64_t secondsSince1970) {
  return static_cast<std::uint64_t>(secondsSince1970 + 11644473600) * 10'000'000;
}

struct CalendarTime {
  int year = 1601, month = 1, day = 1;
  int hour = 0, minute = 0, second = 0;
  int weekday = 1;  // Sunday is 0
};

// What a clock in the local time zone showed then.
CalendarTime LocalTime(std::uint64_t fileTime);
