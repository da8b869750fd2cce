#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

std::optional<std::u16string> GetEnvironment(const char* name);
bool SetEnvironment(const char* name, std::u16string_view value);
std::u16string CurrentFolder();
std::uint32_t CurrentThreadId();
std::uint32_t CurrentProcessId();
