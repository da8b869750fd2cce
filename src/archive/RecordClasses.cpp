#include "archive/RecordClasses.h"

#include <algorithm>
#include <vector>

namespace {

// Nobody knows their data: the reading fails at them.
constexpr RecordClass kUnreadClasses[] = {
    {.name = "moDatumAttachPoint_c", .isKnown = false},
    {.name = "moSketchAttachPoint_c", .isKnown = false},
};

}  // namespace

std::span<const RecordClass* const> AllRecordClasses() {
  static const auto classes = [] {
    std::vector<const RecordClass*> all;
    for (const auto& family : {std::span<const RecordClass>(kUnreadClasses),
                               kAnnotationsClasses,
                               kCollections,
                               kConfigurationsClasses,
                               kCustomPropertiesClasses,
                               kDimensionsClasses,
                               kDrawingClasses,
                               kEquationsClasses,
                               kExternalObjectsClasses,
                               kFoldersClasses,
                               kModelClasses,
                               kModelFeaturesClasses,
                               kParametersClasses,
                               kReferenceGeometryClasses,
                               kReferencesClasses,
                               kSketchesClasses,
                               kTablesClasses,
                               kToleranceSchemeClasses,
                               kViewsClasses,
                               kVisualStatesClasses}) {
      for (const RecordClass& one : family) all.push_back(&one);
    }
    std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->name < b->name; });
    return all;
  }();
  return classes;
}

const RecordClass* FindRecordClass(std::string_view name) {
  const auto classes = AllRecordClasses();
  const auto found =
      std::lower_bound(classes.begin(), classes.end(), name,
                       [](const RecordClass* one, std::string_view n) { return one->name < n; });
  return found != classes.end() && (*found)->name == name ? *found : nullptr;
}

bool RecordClass::IsDerivedFrom(std::string_view className) const {
  for (const RecordClass* one = this; one; one = FindRecordClass(one->base)) {
    if (one->name == className) return true;
  }
  return false;
}
