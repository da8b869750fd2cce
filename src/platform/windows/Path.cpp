#include "platform/Path.h"

#include "platform/Text.h"

std::string ToNativePath(std::u16string_view path) { return WideToUtf8(path); }
