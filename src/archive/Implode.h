#pragma once

#include "platform/File.h"

// Decodes data in the implode format of the Data Compression Library; nothing when it is damaged.
std::optional<Buffer> Explode(Bytes imploded);
