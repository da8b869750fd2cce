#pragma once

#include <filesystem>
#include <string>
#include <string_view>

// The library speaks UTF-16, files and terminals speak UTF-8. Half a character becomes U+FFFD.
std::string ToUtf8(std::u16string_view text);
std::string PathToUtf8(const std::filesystem::path& path);
std::u16string PathToUtf16(const std::filesystem::path& path);  // throws where a name is no text

std::string ToLower(std::string text);  // letters of ASCII only

// A line for the terminal: blanks in place of the control characters with which a document could command it.
std::string ToPrintable(std::string utf8);
