#pragma once

#include <optional>
#include <span>

#include "config/bodies/EmbeddedBodies.h"

// What a feature that took its bodies from another part, as they are or mirrored, noted of that part.
struct SourceStamp {
  std::uint32_t updateStamp = 0;  // of its configuration's header, at that time
  std::optional<std::uint32_t> configurationId;
};

// The cursor is at the feature's head among the resolved features, whose bodies are known. Nothing unless the
// next of these is the feature's own.
std::optional<SourceStamp> ReadSourceStamp(CDataParser in, std::int32_t feature,
                                           std::span<const EmbeddedBody> bodies);
