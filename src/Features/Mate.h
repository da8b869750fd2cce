#pragma once

#include "Features/Feature.h"
#include "archive/LayoutText.h"

// What the record of every mate begins with. Its entities follow.
struct MateHead : FeatureHead {
  std::uint16_t alignment = 0;  // 1 aligned, 2 opposed
};

inline MateHead ReadMateHead(su_CArchive& in) {
  MateHead head{ReadFeature(in)};
  in.Pass("featuretail skip12 [>11000 u32] [>15000 u32]");
  in.Read(&head.alignment);
  in.Pass("u16 ?u8(skip24)");  // a point
  return head;
}
