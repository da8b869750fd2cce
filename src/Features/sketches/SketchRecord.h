#pragma once

#include <vector>

#include "archive/Archive.h"

// A sketch, read in step. One stands before the detail cabinet when an equation names one of its dimensions.
// Its entities and relations are passed over.
class sgSketch : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;
  void ReadDimensions(su_CArchive& in);  // from the end of the entity lists on

  // Handles count in one of these lists. Some may be null.
  std::vector<su_CObject*> radialDimensions;
  std::vector<su_CObject*> dimensions;  // between two entities
};

// What follows the record in the feature that owns it: its chains and contours, and where it lies.
void PassSketchTail(su_CArchive& in);
