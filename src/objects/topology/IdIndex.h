#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <utility>

#include "Features/references/EntityReference.h"

struct ByIds {
  bool operator()(const IdList* a, const IdList* b) const { return *a < *b; }
};

// The faces or the edges of a body by their persistent ids.
template <class Entity>
class IdIndex {
 public:
  using Entry = std::pair<const IdList*, Entity*>;

  explicit IdIndex(const std::vector<std::unique_ptr<Entity>>& entities) {
    for (const auto& entity : entities) {
      for (const IdList& ids : entity->IdGroups()) entries_.emplace_back(&ids, entity.get());
    }
    std::ranges::stable_sort(entries_, ByIds(), &Entry::first);
  }

  // In the kernel's order.
  std::span<const Entry> With(const IdList& ids) const {
    return std::ranges::equal_range(entries_, &ids, ByIds(), &Entry::first);
  }

 private:
  std::vector<Entry> entries_;
};
