#pragma once

#include "document/SolidWorksDoc.h"

// The host's kernel receives bodies from files. These write what a body or partition stream of the document
// holds, decoded, and give nothing when it cannot be decoded or written. Names may come from the document.

// The bodies, behind the text header that the kernel wants to see.
std::optional<TempFile> WriteTransmitFile(const CSolidWorksDoc& document, Bytes stream,
                                          std::u16string_view name, std::u16string_view extension);
// The meshes that follow the bodies of a partition, named like its transmit file.
std::optional<TempFile> WriteMeshFile(Bytes partition, const TempFile& transmitFile);
