#pragma once

#include "document/SolidWorksDoc.h"

// Documents pack the data that the host's kernel receives bodies from. In memory it takes them as they are,
// in a file it expects a text before them. These give nothing when the data are damaged.
std::optional<Buffer> TransmitFileData(const CSolidWorksDoc& document, Bytes packed);
// The meshes of a partition stand behind its bodies, and in a file of their own.
std::optional<Buffer> MeshFileData(const CSolidWorksDoc& document, Bytes partition);

// A name may come from the document. Nothing when the folder is not writable.
std::optional<TempFile> WriteTempFile(const CSolidWorksDoc& document, std::u16string_view name,
                                      std::u16string_view extension, Bytes data);
// Beside a transmit file, and named like it.
inline constexpr std::u16string_view kMeshFileExtension = u".xmm_bin";
std::optional<TempFile> WriteMeshFile(const TempFile& transmitFile, Bytes data);
