#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Text is UTF-16 everywhere above this folder; bytes are UTF-8 unless a format says otherwise.
// What is not UTF-8 after all is taken as Latin-1.
std::u16string Utf8ToWide(std::string_view text);
std::string WideToUtf8(std::u16string_view text);
// For formats that say which of Windows' code pages their bytes are in; those of an unknown one are read as
// UTF-8.
std::u16string CodePageToWide(std::string_view text, std::uint32_t codePage);

// For what users name: files, configurations, properties.
std::u16string Lower(std::u16string_view text);
// Compares without regard to case: negative, 0 or positive.
int CompareNoCaseLocale(std::u16string_view a, std::u16string_view b);

// For names that the format itself defines: only A to Z have a case.
std::u16string LowerAscii(std::u16string_view text);
bool EqualNoCaseAscii(std::u16string_view a, std::u16string_view b);
inline bool Contains(std::u16string_view text, std::u16string_view part) {
  return text.find(part) != text.npos;
}

// Numbers are read and written by the "C" locale, whatever the host's is.
std::u16string ToWide(std::int64_t number);
// The number that the text begins with, as a C program would read it; 0 without one.
std::int32_t ParseInt(std::u16string_view text);
double ParseDouble(std::u16string_view text);
