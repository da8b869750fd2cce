#pragma once

#include "document/SolidWorksDoc.h"

// The host's kernel receives bodies from files. These write what a body or partition stream holds, unpacked,
// into a temporary file that belongs to the document, and return its path; nothing when that fails.

// The bodies, behind the text header that the kernel expects. The name may come from the document.
std::optional<std::u16string> WriteTransmitFile(CSolidWorksDoc& document, Bytes stream,
                                                std::u16string_view name, std::u16string_view extension);
// The meshes that follow the bodies of a partition, beside its transmit file and named like it.
std::optional<std::u16string> WriteMeshFile(CSolidWorksDoc& document, Bytes partition,
                                            std::u16string_view transmitFile);
