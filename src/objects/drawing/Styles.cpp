/*
 * Hands out line weights and colours.
 */
#include "objects/drawing/Styles.h"

READER_RES HandOutWeight(std::uint32_t* kind, double* thickness, const LineWeight& weight) {
  // Checked together, so a null pointer leaves the other value unwritten.
  if (!kind || !thickness) return READER_RES_FAILED;
  *thickness = weight.thickness;
  return HandOut(kind, weight.kind);
}

READER_RES CDrwStyle::GetColor(double** color) {
  // A missing colour has a result of its own, apart from failure.
  return style_.colour ? Give(color, Fractions(*style_.colour)) : READER_RES_NO_COLOUR;
}
