#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

#include "archive/Layout.h"

class su_CArchive;
class su_CObject;

// A class of records, by the name that documents give it.
struct RecordClass {
  std::string_view name;
  Layout layout = {};  // its data, or what they end with where the type reads the beginning
  std::unique_ptr<su_CObject> (*create)() = nullptr;  // of its own type, where somebody reads its fields
  std::int32_t kind = 0;                              // tells the classes of one type apart
  std::string_view base = {};
  std::uint16_t schema = 1;
  bool isKnown = true;  // false: nobody knows its layout yet, and the reading ends at such a record

  bool IsDerivedFrom(std::string_view className) const;
};

template <class T>
std::unique_ptr<su_CObject> Create() {
  return std::make_unique<T>();
}

template <class Enum>
constexpr std::int32_t KindOf(Enum kind) {
  return static_cast<std::int32_t>(kind);
}

// Makes classes known when the library is loaded. The families stand in Features, each in one source.
struct RecordFamily {
  explicit RecordFamily(std::span<const RecordClass> classes);
};

// Null for a name that no class bears.
const RecordClass* FindRecordClass(std::string_view name);
std::span<const RecordClass* const> AllRecordClasses();  // by name
