#pragma once

#include "document/SolidWorksDoc.h"

// Documents pack the data that the host's kernel receives bodies from. In memory it takes them as they are,
// in a file it expects a text before them. These give nothing when the data are damaged.
std::optional<Buffer> TransmitFileData(const CSolidWorksDoc& document, Bytes packed);
Buffer TransmitFileData(const std::vector<Buffer>& chunks);  // of what the kernel has transmitted
// The file of a partition is kept: hosts ask for it beside the bodies.
const std::optional<Buffer>& PartitionFileData(CSolidWorksDoc& document, Bytes partition);
// The meshes of a partition stand behind its bodies, and in a file of their own.
bool HasMeshes(Bytes partition);
std::optional<Buffer> MeshFileData(const CSolidWorksDoc& document, Bytes partition);

// A name may come from the document. Nothing when the folder is not writable.
std::optional<TempFile> WriteTempFile(const CSolidWorksDoc& document, std::u16string_view name,
                                      std::u16string_view extension, Bytes data);
// Beside a transmit file, and named like it.
inline constexpr std::u16string_view kMeshFileExtension = u".xmm_bin";
std::optional<TempFile> WriteMeshFile(const TempFile& transmitFile, Bytes data);

// These give packed data to the kernel: in memory where it takes them so, else in a file of that name.
// Nothing when they are damaged; bodies that the kernel refuses are an empty list.
std::optional<Tags> ReceiveBodies(const CSolidWorksDoc& document, std::u16string_view name, Bytes packed);
std::optional<PsTag> ReceivePartition(CSolidWorksDoc& document, std::u16string_view name, Bytes packed,
                                      bool hasMeshes);
