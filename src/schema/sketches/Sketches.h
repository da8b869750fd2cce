#pragma once

#include "document/Listed.h"
#include "schema/sketches/SketchGeometry.h"

struct Sketch {
  const FoundFeature* feature;
  Transform toSketch;  // from the model
  Transform toModel;
  bool isInSpace = false;
  std::optional<bool> isHidden;                // nothing: if another feature has absorbed it
  std::shared_ptr<const SketchRecord> record;  // the dimensions follow it in the feature data
  std::shared_ptr<const SketchGeometry> geometry;
};

// The sketches of a part or an assembly of version 4700 or above, its origin among them, in the order in
// which their features end. The result is -1018 when one had to be left out; the others are there all the
// same.
Listed<Sketch> ReadSketches(CSolidWorksDoc& root, std::int32_t configId);

// Its own, or that of the document's notes.
TextFormatBlock FontOf(const SketchText& text, CSolidWorksDoc& root, std::int32_t configId);
