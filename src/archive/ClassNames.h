#pragma once

#include <cstdint>
#include <map>
#include <string_view>
#include <vector>

#include "archive/StoredTag.h"

// What the tag in front of an object says. Classes and objects are counted in the order in which they are
// met: `place` is the same for a new object and for every later reference to it. What was not met has the
// place -1 and no name.
struct ObjectTag {
  enum Kind : std::uint8_t {
    Null,
    Reference,  // to an object that was read before
    Object,     // a new one, whose data follow
  };
  Kind kind = Null;
  std::uint16_t schema = 0;      // only where the tag names the class in full
  std::int32_t place = -1;       // of the object, among classes and objects
  std::int32_t classPlace = -1;  // of its class, among the classes
  std::string_view className{};  // a view of the stream
  bool isLeftOut = false;        // a reference to a number that another stream has used

  // Whether the object's data follow.
  explicit operator bool() const { return kind == Object; }
};

// Follows how an archive numbers its classes and objects: a class is named in full once, and both are
// referred to by number afterwards.
class ClassNames final : public ObjectReader {
 public:
  // Begins where the next class or object has that number.
  explicit ClassNames(std::uint32_t next = 1) : runs_{{next, 0}} {}
  // A reader that begins in the middle doesn't know the number. It learns it from the first class tag whose
  // class was named since it began.
  static ClassNames InMidStream() { return ClassNames(std::vector<Run>()); }

  // In mid-stream, a class that was not met is taken for the expected one.
  ObjectTag Read(CDataParser& in, std::string_view expectedClass = {});
  // Without counting it; empty for what was not met.
  std::string_view ClassOf(const StoredTag& tag) const;

  std::int64_t Next() const;  // the number of the next class or object; 0 while it is unknown
  // Leaves out numbers that another stream has used.
  void Advance(std::uint32_t count);

  // For the layouts of readers that scan: an object is only its tag there, and its data stand in the group
  // that depends on it, as in "?obj(str)".
  bool ReadObject(CDataParser& in, std::string_view expectedClass) override;

 private:
  struct Entry {
    std::int32_t classPlace;
    bool isClass;
  };
  // From that place on, entries have consecutive numbers.
  struct Run {
    std::int64_t number;
    std::int32_t place;
  };
  explicit ClassNames(std::vector<Run> runs) : runs_(std::move(runs)) {}

  ObjectTag AddClass(const StoredTag& stored);
  ObjectTag AddObject(std::int32_t classPlace);
  std::int32_t Find(std::int64_t number) const;  // its place or -1
  void Learn(std::int64_t number, std::string_view className);
  std::string_view NameOf(std::int32_t classPlace) const {
    return classPlace < 0 ? std::string_view() : classes_[classPlace];
  }

  std::vector<Entry> entries_;
  std::vector<std::string_view> classes_;
  std::vector<Run> runs_;                           // none while the numbers are unknown
  std::map<std::string_view, std::int32_t> named_;  // the entries of classes that were named meanwhile
};
