#pragma once

#include "platform/Bytes.h"

// Decodes data in the implode format of the Data Compression Library; false when they are damaged or hold
// more than the most.
bool Explode(Bytes imploded, std::uint64_t most, Buffer& data);
