#pragma once

#include "Features/tolerances/GtolBlocks.h"

// The frames of geometric tolerances, and their compartments.

// A symbol, or a projected zone with its flag.
class moGtolItemText_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::u16string text;
  bool flag = false;
};

class moGtolItemTol_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  GtolToleranceCell cell;
  std::optional<GtolCompositeBlock> composite;  // in its place
};

class moGtolItemDatum_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  GtolDatumCell cell;
  std::optional<GtolDatumGroupBlock> groups;  // in its place
};

class moGtolFrame_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  GtolFrameBlock frame;
};
