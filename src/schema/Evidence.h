#pragma once

#include <vector>

#include "archive/ObjectIndex.h"

// The classes and chains that the counts of a stream have met, by their numbers. Each count has a list of
// them, and the lists share their beginnings.
class NumberTables {
 public:
  using Table = std::int32_t;
  static constexpr Table kEmpty = 0;
  static constexpr std::int32_t kChain = -1, kUnknown = -2;  // else the index of a class

  Table With(Table table, std::uint32_t number, std::int32_t what);  // a number above all that it has
  Table Below(Table table, std::uint32_t number) const;
  std::int32_t Find(Table table, std::uint32_t number) const;
  bool AreEqual(Table a, Table b) const { return entries_[a].hash == entries_[b].hash; }
  std::int64_t Size() const { return std::ssize(entries_); }

 private:
  struct Entry {
    std::uint32_t number = 0;
    std::int32_t what = kUnknown;
    Table before = kEmpty;
    Table farBefore = kEmpty;  // so chosen that a search takes logarithmic time
    std::int32_t length = 0;
    std::uint32_t hash = 0;
  };
  std::vector<Entry> entries_{1};
};

// What a count knows at some place.
struct Knowledge {
  const NumberTables& tables;
  NumberTables::Table table;
  std::uint32_t next;
};

// What the objects of a class look like, by its name and its first object.
class ClassLook {
 public:
  ClassLook(const IndexedObject& first, Bytes stream, std::uint32_t numberOfNames);

  std::string_view Name() const { return name_; }
  bool IsChain() const { return rule_ == Rule::Chain; }
  bool IsDocument() const { return rule_ == Rule::Outer; }
  bool CanStandInMates() const { return canStandInMates_; }
  // How much speaks for an object of the class whose data begin at that place, behind a tag with that number.
  int Weigh(const CDataParser& data, std::uint32_t number, const Knowledge& known) const;
  // Where the next tag can begin at the earliest.
  std::int64_t PlainUpTo(CDataParser data) const;

 private:
  enum class Rule : std::uint8_t {
    Any,
    Text,
    Named,
    Component,
    Chain,
    Transform,
    Strict,
    Handle,
    Data,
    Ids,
    Outer
  };
  static Rule RuleOf(std::string_view name);
  int WeighLikeness(const CDataParser& data, std::uint32_t number, std::uint32_t next) const;

  std::string_view name_;
  std::uint64_t start_;  // of the first object
  Rule rule_;
  bool canStandInMates_;
};
