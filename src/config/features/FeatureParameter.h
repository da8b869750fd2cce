#pragma once

#include "Features/dimensions/Measures.h"
#include "archive/ClassNames.h"

// The tolerance behind the value of a dimension, in mid-stream and from its tag on. All 0 without one.
inline ToleranceBlock ReadFeatureParameter(CDataParser& in) {
  return PassTag(in) ? ReadTolerance(in) : ToleranceBlock();
}
