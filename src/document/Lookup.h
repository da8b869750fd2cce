#pragma once

// The value that a map has under that key; an empty one, such as null, where it has none.
template <class Map, class Key>
const typename Map::mapped_type& Lookup(const Map& map, const Key& key) {
  static const typename Map::mapped_type kNone{};
  const auto found = map.find(key);
  return found == map.end() ? kNone : found->second;
}
