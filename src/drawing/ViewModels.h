#pragma once

#include "api/ReaderResult.h"

class CSolidWorksDoc;

// Whether the models that the views of a drawing show are as they were when these were last updated. It opens
// them; one that is not found counts for nothing.
struct ViewModels {
  explicit ViewModels(CSolidWorksDoc& root);

  bool areOutdated = false;
  // Unless they are: -1046 when one of them does not open, -1 when the drawing does not tell which they are.
  READER_RES result = READER_RES_OK;
};
