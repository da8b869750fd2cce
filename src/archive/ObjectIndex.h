#pragma once

#include <map>
#include <span>
#include <vector>

#include "archive/StoredTag.h"

struct IndexedObject {
  // The first one of a class names it in full, and the class has the number before its own.
  bool IsFirstOfClass() const { return data - tag > 6; }

  std::uint32_t number = 0;
  std::string_view className;  // a view of the stream
  std::int64_t tag = 0;        // where these begin
  std::int64_t data = 0;
};

// The numbers, classes and places of a stream's objects. With it, an archive reads any of them without those
// before it.
class ObjectIndex {
 public:
  // They come in the order of their places. Their numbers may be off by the slack.
  explicit ObjectIndex(std::vector<IndexedObject> objects, int slack = 0);

  // The class of a new object; empty where no class has its number.
  std::string_view ClassOf(const StoredTag& tag) const;
  // What a reference means; null when nothing. Where the class is known, the nearest object of it within the
  // slack.
  const IndexedObject* Find(std::uint32_t number, std::string_view className = {}) const;
  // The objects whose tags begin at the first place or behind it, and before the second.
  std::span<const IndexedObject> Between(std::int64_t from, std::int64_t to) const;

 private:
  std::vector<IndexedObject> objects_;
  int slack_;
  std::vector<std::uint32_t> byNumber_;  // indices of the objects
  std::map<std::uint32_t, std::string_view> classes_;
};
