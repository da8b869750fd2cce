#pragma once

#include "platform/File.h"

// Packs data as documents hold it: bare deflated data, and chunks behind their marker.
Buffer DeflateRaw(Bytes data);
Buffer PackInChunks(Bytes data, std::size_t chunkSize = 1 << 20);
