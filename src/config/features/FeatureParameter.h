#pragma once

#include "Features/annotations/Measures.h"
#include "archive/ClassNames.h"

// The tolerance behind the value of a dimension, in mid-stream and from its tag on. All 0 without one.
inline ToleranceBlock ReadFeatureParameter(CDataParser& in) {
  return PassTag(in) ? ReadTolerance(in) : ToleranceBlock();
}

// Dimensions that nobody has named are D1 to D99.
inline bool IsDefaultDimensionName(std::u16string_view name) {
  return (name.size() == 2 || name.size() == 3) && name[0] == u'D' &&
         name.find_first_not_of(u"0123456789", 1) == name.npos;
}
