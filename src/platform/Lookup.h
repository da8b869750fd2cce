#pragma once

#include <algorithm>
#include <initializer_list>
#include <iterator>

// The value that a map has under that key; an empty one, such as null, where it has none.
template <class Map, class Key>
const typename Map::mapped_type& Lookup(const Map& map, const Key& key) {
  static const typename Map::mapped_type kNone{};
  const auto found = map.find(key);
  return found == map.end() ? kNone : found->second;
}

// Where it has that value; null where it has none.
template <class Map, class Key>
const typename Map::mapped_type* FindValue(const Map& map, const Key& key) {
  const auto found = map.find(key);
  return found == map.end() ? nullptr : &found->second;
}

// The first item whose member has that value; null when there is none.
template <class Items, class Value, class Member>
auto* FindItem(Items& items, const Value& value, Member member) {
  const auto found = std::ranges::find(items, value, member);
  return found == std::ranges::end(items) ? nullptr : &*found;
}

template <class Value, class Values = std::initializer_list<int>>
bool IsAmong(const Value& value, const Values& values) {
  return std::ranges::find(values, value) != std::ranges::end(values);
}
