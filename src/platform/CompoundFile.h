#pragma once

#include <array>

#include "platform/File.h"

using ClassId = std::array<std::uint8_t, 16>;

// A compound file is a small file system in one file: storages hold streams and further storages.
// Opening reads its directory only. The file or the bytes must outlive the object.
class CompoundFile {
 public:
  struct Extent {
    std::int64_t offset;
    std::int64_t size;
  };
  struct Entry {
    std::u16string name;    // the root storage has none
    std::u16string folder;  // the storages it lies in, '/' between them; empty in the root storage
    bool isStorage = false;
    ClassId classId{};
    std::int64_t size = 0;        // as the directory says; a damaged stream has fewer bytes
    std::vector<Extent> extents;  // where the stream's bytes lie in the file, in order

    std::u16string Path() const { return folder.empty() ? name : folder + u'/' + name; }
  };

  // Empty when it is no compound file, or a damaged one.
  static std::optional<CompoundFile> Open(const File& file) { return Open(&file, {}); }
  static std::optional<CompoundFile> Open(Bytes data) { return Open(nullptr, data); }

  // The root storage, then what it holds in the file's own order, each storage before its contents.
  const std::vector<Entry>& Entries() const { return entries_; }
  // By a path such as "Contents/CMgr", whatever its case; null when there is none.
  const Entry* Find(std::u16string_view path) const;
  // The whole stream; nothing when a part of it is missing.
  std::optional<Buffer> Read(const Entry& stream) const;
  // The same, of a file that was listed before and has not changed since.
  static std::optional<Buffer> Read(const File& file, const Entry& stream);

 private:
  struct Reader;
  static std::optional<CompoundFile> Open(const File* file, Bytes data);

  std::int64_t Size() const;
  bool ReadAt(std::int64_t offset, std::span<std::uint8_t> into) const;
  std::optional<Buffer> ReadExtents(const std::vector<Extent>& extents) const;

  const File* file_ = nullptr;
  Bytes data_;  // when there is no file
  std::vector<Entry> entries_;
};
