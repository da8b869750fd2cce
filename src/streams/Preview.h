#pragma once

#include <optional>

#include "document/container/Streams.h"

enum class PreviewFormat { Bitmap, Png };

// The image of a document or of one of its configurations, as the bytes of an image file; nothing when the
// document does not have it.
std::optional<Buffer> ReadPreview(const StreamDirectory& streams, PreviewFormat format,
                                  std::optional<std::int32_t> configId = {});
