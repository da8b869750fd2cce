#pragma once

#include <utility>
#include <variant>

#include "platform/CompoundFile.h"

// The types whose values are read; others exist.
enum class PropertyType : std::uint32_t {
  Int16 = 2,
  Int32 = 3,
  Float = 4,
  Double = 5,
  BasicString = 8,
  Boolean = 11,  // 16 bits: -1 is true
  String = 30,
  FileTime = 64,
};

struct Property {
  std::uint32_t id = 0;
  PropertyType type{};
  std::variant<std::monostate, std::int64_t, double, std::u16string> value;

  bool operator==(const Property&) const = default;
};

// One section of a property-set stream, with nothing interpreted and everything in stored order.
struct PropertySet {
  ClassId format{};
  std::vector<Property> properties;
  // Names that users gave, by identifier. A property may have several, or none.
  std::vector<std::pair<std::uint32_t, std::u16string>> names;

  bool operator==(const PropertySet&) const = default;
};

// Leaves out what is damaged.
std::vector<PropertySet> ReadPropertySets(Bytes stream);
