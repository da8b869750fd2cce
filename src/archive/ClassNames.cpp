/*
 * Gives each class and object of a stream one place in a shared table, in the order in which they
 * are met, and translates stored numbers into these places. New tags add entries, while references
 * only look them up through the runs. Every tag must therefore pass through Read once and in
 * stream order, or later numbers miss their entries.
 */
#include "archive/ClassNames.h"

#include <algorithm>

ObjectTag ClassNames::Read(CDataParser& in, std::string_view expectedClass) {
  const StoredTag stored = ReadStoredTag(in);
  if (!stored.className.empty()) return AddClass(stored);
  const bool isClass = stored.isObject;
  const std::int64_t number = stored.number;
  if (number == 0) return {};

  // Has to come before Find, which knows no number while there are no runs.
  if (isClass && runs_.empty()) Learn(number, expectedClass);
  const std::int32_t place = Find(number);
  const bool isKnown = place >= 0 && entries_[place].isClass == isClass;
  const std::int32_t classPlace = isKnown ? entries_[place].classPlace : -1;
  if (!isClass) {
    // With several runs, a number below Next() that has no place lies in a gap between them or
    // before the first.
    const bool isLeftOut = place < 0 && runs_.size() > 1 && number < Next();
    return {ObjectTag::Reference, 0, isKnown ? place : -1, classPlace, NameOf(classPlace), isLeftOut};
  }
  // An object of unknown class gets its entry too, so that later numbers stay in step.
  ObjectTag tag = AddObject(classPlace);
  if (!isKnown) tag.className = expectedClass;
  return tag;
}

std::string_view ClassNames::ClassOf(const StoredTag& tag) const {
  const std::int32_t place = Find(tag.number);
  const bool isKnown = place >= 0 && entries_[place].isClass == tag.isObject;
  return isKnown ? NameOf(entries_[place].classPlace) : tag.className;
}

ObjectTag ClassNames::AddClass(const StoredTag& stored) {
  const auto classPlace = static_cast<std::int32_t>(classes_.size());
  classes_.push_back(stored.className);
  if (runs_.empty()) named_.emplace(classes_.back(), static_cast<std::int32_t>(entries_.size()));
  // A named class takes two numbers: from 1 on, the class is 1 and its object 2.
  entries_.push_back({classPlace, true});
  ObjectTag tag = AddObject(classPlace);
  tag.schema = stored.schema;
  return tag;
}

ObjectTag ClassNames::AddObject(std::int32_t classPlace) {
  entries_.push_back({classPlace, false});
  const auto place = static_cast<std::int32_t>(entries_.size()) - 1;
  return {ObjectTag::Object, 0, place, classPlace, NameOf(classPlace)};
}

// With runs {1, 0} and {8, 3} and five entries, 3 gives place 2 and 9 gives place 4; 5 would reach
// place 4 too, but the first run ends before place 3, so it gives -1.
std::int32_t ClassNames::Find(std::int64_t number) const {
  auto run = std::upper_bound(runs_.begin(), runs_.end(), number,
                              [](std::int64_t n, const Run& r) { return n < r.number; });
  if (run == runs_.begin()) return -1;
  const std::int64_t end = run == runs_.end() ? std::ssize(entries_) : run->place;
  --run;
  const std::int64_t place = run->place + (number - run->number);
  return place < end ? static_cast<std::int32_t>(place) : -1;
}

// A class tag in mid-stream: when the class was named since we began, all entries have a number now.
void ClassNames::Learn(std::int64_t number, std::string_view className) {
  const auto named = named_.find(className);
  // Counts back to the first entry: a class at place 4 with number 20 puts place 0 at 16.
  if (named != named_.end()) runs_.push_back({number - named->second, 0});
}

std::int64_t ClassNames::Next() const {
  return runs_.empty() ? 0 : runs_.back().number + std::ssize(entries_) - runs_.back().place;
}

void ClassNames::Advance(std::uint32_t count) {
  if (!runs_.empty()) runs_.push_back({Next() + count, static_cast<std::int32_t>(entries_.size())});
}

bool ClassNames::ReadObject(CDataParser& in, std::string_view expectedClass) {
  return static_cast<bool>(Read(in, expectedClass));
}
