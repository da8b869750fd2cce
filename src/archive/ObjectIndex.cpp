#include "archive/ObjectIndex.h"

#include <algorithm>
#include <numeric>

ObjectIndex::ObjectIndex(std::vector<IndexedObject> objects, int slack)
    : objects_(std::move(objects)), slack_(slack), byNumber_(objects_.size()) {
  for (const IndexedObject& object : objects_) {
    if (object.IsFirstOfClass()) classes_[object.number - 1] = object.className;
  }
  std::iota(byNumber_.begin(), byNumber_.end(), 0);
  const auto numberOf = [&](std::uint32_t i) { return objects_[i].number; };
  if (!std::ranges::is_sorted(byNumber_, {}, numberOf)) std::ranges::stable_sort(byNumber_, {}, numberOf);
}

std::string_view ObjectIndex::ClassOf(const StoredTag& tag) const {
  const auto found = tag ? classes_.find(tag.number) : classes_.end();
  return found == classes_.end() ? tag.className : found->second;
}

const IndexedObject* ObjectIndex::Find(std::uint32_t number, std::string_view className) const {
  for (std::int64_t off = 0; off >= -slack_; off = off < 0 ? -off : -off - 1) {  // 0, -1, 1, -2 …
    const auto behind = std::ranges::upper_bound(byNumber_, number + off, {}, [&](std::uint32_t i) {
      return static_cast<std::int64_t>(objects_[i].number);
    });
    const IndexedObject* found = behind == byNumber_.begin() ? nullptr : &objects_[behind[-1]];
    if (found && found->number != number + off) found = nullptr;
    if (className.empty() || (found && found->className == className)) return found;
  }
  return nullptr;
}

std::span<const IndexedObject> ObjectIndex::Between(std::int64_t from, std::int64_t to) const {
  const auto first = std::ranges::lower_bound(objects_, from, {}, &IndexedObject::tag);
  return {first, std::ranges::lower_bound(first, objects_.end(), to, {}, &IndexedObject::tag)};
}
