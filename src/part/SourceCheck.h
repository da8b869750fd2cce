#pragma once

#include "document/SolidWorksDoc.h"

enum class SourceState { Unknown, Unchanged, Changed };

// A mirrored or derived part stores the bodies of its sources as they were. This looks whether those that are
// still to be found were changed since.
SourceState CheckMirrorSource(CSolidWorksDoc& root, std::int32_t configId);
