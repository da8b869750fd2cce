#pragma once

#include <set>

#include "Features/annotations/Displays.h"
#include "Features/dimensions/DisplayDimensions.h"
#include "config/Units.h"

// From records to annotations. The records stay as they are, so one can be built twice.

// What annotations take from their document.
struct AnnotationDefaults {
  std::int32_t version = 0;
  std::optional<AnnotationStyle> style;
  std::uint32_t standard = 0;  // the document's own, whatever a favourite says
  Units units;
};

Annotation BuildDisplayDimension(const DisplayDim_c& record, const AnnotationDefaults& defaults);

// What the detail folders of an archive hold, but for their dimensions: each annotation once. Where a folder
// could not be read, also those that were met elsewhere.
std::vector<Annotation> BuildAnnotations(const su_CArchive& records, const AnnotationDefaults& defaults,
                                         bool areFoldersBroken = false);

// A list may name a record several times.
template <class T>
std::vector<const T*> Distinct(std::vector<const T*> records) {
  std::set<const T*> met;
  std::erase_if(records, [&](const T* record) { return !met.insert(record).second; });
  return records;
}
