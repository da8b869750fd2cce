#pragma once

#include "archive/formats/Inflate.h"

// One entry of the single-file form of a document.
struct PackedEntry {
  std::u16string path;        // "Contents/CMgr"; a folder ends in '/'
  std::int64_t position = 0;  // of its deflated bytes
  std::int64_t packedSize = 0;
  std::int64_t size = 0;
  std::uint32_t crc = 0;
};

// The directory of a document in the single-file form; empty when the file has another form.
std::vector<PackedEntry> ReadPackedDirectory(const File& file);
// The deflated bytes of an entry, and what they hold; nothing when they are damaged.
std::optional<Buffer> ReadPacked(const File& file, const PackedEntry& entry);
std::optional<Buffer> Unpack(const PackedEntry& entry, Bytes packed, Unpacker& unpacker);
