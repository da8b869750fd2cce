#pragma once

#include <vector>

#include "archive/DataParser.h"

// The names of what the macro feature of that name holds, such as the parts of a mesh, from the resolved
// features. None without such a feature.
std::vector<std::u16string> ReadMacroFeature(CDataParser in, std::u16string_view name);
