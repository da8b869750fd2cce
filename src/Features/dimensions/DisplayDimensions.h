#pragma once

#include "Features/annotations/DisplayHead.h"
#include "Features/dimensions/Measures.h"

// A dimension as it is shown, of the kind that its class has. Its block lacks what is computed or taken from
// the document.
class DisplayDim_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  DisplayDimBlock block;
  const Measure* measure = nullptr;
  std::optional<TextFormatBlock> textFormat;
  DisplayPlace place;
  // In the frame of the model.
  std::array<Vector, 4> points{};
  std::array<Vector, 2> vectors{};

  std::uint8_t radialFlags = 0;
  std::optional<Transform> radialTransform;

 private:
  void ReadTextAndPoints(su_CArchive& in);
  void ReadOptions(su_CArchive& in);
  void ReadEnd(su_CArchive& in);
  void ReadAngular(su_CArchive& in);
  void ReadRadial(su_CArchive& in);
};
