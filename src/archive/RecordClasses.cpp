#include "archive/RecordClasses.h"

#include <algorithm>
#include <vector>

#include "archive/LayoutText.h"

namespace {

// Nobody knows their data: the reading fails at them.
constexpr RecordClass kUnreadClasses[] = {
    {.name = "moDatumAttachPoint_c", .isKnown = false},
    {.name = "moSketchAttachPoint_c", .isKnown = false},
};
const RecordFamily kUnreadFamily(kUnreadClasses);

std::vector<const RecordClass*>& Known() {
  static std::vector<const RecordClass*> classes;
  return classes;
}

}  // namespace

RecordFamily::RecordFamily(std::span<const RecordClass> classes) {
  for (const RecordClass& one : classes) {
    Known().insert(std::ranges::upper_bound(Known(), one.name, {}, &RecordClass::name), &one);
  }
}

std::span<const RecordClass* const> AllRecordClasses() { return Known(); }

const RecordClass* FindRecordClass(std::string_view name) {
  const auto classes = AllRecordClasses();
  const auto found = std::ranges::lower_bound(classes, name, {}, &RecordClass::name);
  return found != classes.end() && (*found)->name == name ? *found : nullptr;
}

bool RecordClass::IsDerivedFrom(std::string_view className) const {
  for (const RecordClass* one = this; one; one = FindRecordClass(one->base)) {
    if (one->name == className) return true;
  }
  return false;
}
