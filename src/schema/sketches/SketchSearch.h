#pragma once

#include <memory>

#include "Features/Placement.h"
#include "Features/sketches/SketchEntities.h"
#include "schema/FoundFeatures.h"

// Finds the records of sketches. One begins with the lists of its entities, which are read; its relations and
// dimensions are stepped over by searching for the transform that follows them.

struct SketchRecord {
  EntityLists lists;
  std::int64_t end = 0;  // of those
  std::vector<SketchHandle> ofSlots;
};

// Where a sketch lies and how it is shown.
struct SketchEnd {
  std::int64_t place = 0;
  Placement placement;
  std::uint16_t kindCode = 0;
};

// A feature that has a sketch: also the definition of a block, a belt or the lines of an explosion.
struct SketchOwner {
  const FoundFeature* feature;
  std::shared_ptr<const SketchRecord> record;  // null when it was not found or cannot be read
  bool isRecordElsewhere = false;              // an equation has needed it sooner
  std::optional<SketchEnd> end;
};

// In the order in which they begin.
std::vector<SketchOwner> FindSketches(const FoundFeatures& data);
