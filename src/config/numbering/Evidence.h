#pragma once

#include <vector>

#include "archive/ObjectIndex.h"

// The classes, chains and documents that the counts of a stream have met, by their numbers. Each count has a
// list of them, and the lists share their beginnings.
class NumberTables {
 public:
  using Table = std::int32_t;
  static constexpr Table kEmpty = 0;
  static constexpr std::int32_t kChain = -1, kDocument = -2, kUnknown = -3;  // else the index of a class
  // What they call the objects of a class. References to chains and documents confirm a count.
  static std::int32_t LandmarkOf(std::string_view className);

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
  std::uint32_t numberOfNames;
  std::int32_t classOfIds;  // the index of moFR_c, whatever its name
};

// What the objects of a class look like, by its name and its first object.
class ClassLook {
 public:
  ClassLook(const IndexedObject& first, Bytes stream, std::uint32_t numberOfNames, bool isOfIds,
            bool isInMates);

  std::string_view Name() const { return name_; }
  std::int32_t Landmark() const { return landmark_; }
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
    Identity,
    Wrapper,
    Handle,
    Data,
    Point,
    Ids,
    Outer
  };
  static Rule RuleOf(std::string_view name);
  int WeighLikeness(const CDataParser& data, std::uint32_t number, std::uint32_t next) const;
  int WeighSurroundings(const CDataParser& data, std::uint32_t number) const;

  std::string_view name_;
  // What the first object begins with: its first bytes, a bit for each zero among them, and the bytes before
  // its tag.
  std::uint64_t start_;
  std::uint16_t zeros_;
  std::uint32_t before_;
  Rule rule_;
  std::int32_t landmark_;
  bool canStandInMates_;
};
