#pragma once

#include <map>

#include "platform/CompoundFile.h"

// Puts a compound file together in memory. Items are named by paths such as "Contents/CMgr", with at most
// 31 characters between the separators; the storages on the way are made. The empty path is the root storage.
class CompoundFileWriter {
 public:
  void AddStorage(std::u16string_view path, const ClassId& classId = {}) { At(path).classId = classId; }
  void AddStream(std::u16string_view path, Buffer data);

  // In sectors of 512 bytes, as everybody reads them, or of 4096.
  Buffer Write(std::size_t sectorSize = 512) const;

 private:
  struct NameOrder {
    bool operator()(const std::u16string& a, const std::u16string& b) const;
  };
  struct Item {
    bool isStream = false;
    ClassId classId{};
    Buffer data;
    std::map<std::u16string, Item, NameOrder> items;
  };
  struct Output;

  Item& At(std::u16string_view path);

  Item root_;
};
