#pragma once

#include <cstdint>
#include <string>

std::uint32_t CurrentThreadId();
std::uint32_t CurrentProcessId();

// Sees to it that temporary files have a folder to go to; false when no writable one is found.
bool PrepareTempFolder();
// That folder, for when the host has named no other; without a '\' at its end.
std::u16string TempFolder();

// Three numbers such as "1_4711_815": the names that all running programs make with them differ.
std::u16string NextTempName();
void RestartTempNames();
