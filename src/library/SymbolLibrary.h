#pragma once

#include <string_view>

#include "api/Symbols.h"

// The symbols of resources/Symbols.txt, which is read when the first is asked for. Null for an unknown
// keyword.
ISymbol* FindSymbol(std::u16string_view keyword);
// Destroys those that were handed out.
void ForgetSymbols();
