#pragma once

#include <string>
#include <string_view>

// The library speaks UTF-16, files and terminals speak UTF-8. Half a character becomes U+FFFD.
std::string ToUtf8(std::u16string_view text);

// A line for the terminal: blanks in place of the control characters with which a document could command it.
std::string ToPrintable(std::string utf8);
