#pragma once

#include <string>
#include <string_view>

// The library speaks UTF-16, files and terminals speak UTF-8. Half a character becomes U+FFFD.
std::string ToUtf8(std::u16string_view text);
