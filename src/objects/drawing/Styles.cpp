#include "objects/drawing/Styles.h"

READER_RES HandOutWeight(std::uint32_t* kind, double* thickness, const LineWeight& weight) {
  if (!kind || !thickness) return READER_RES_FAILED;
  *thickness = weight.thickness;
  return HandOut(kind, weight.kind);
}

READER_RES CDrwStyle::GetColor(double** color) {
  return Guarded(
      [&] { return style_.colour ? HandOut(color, Fractions(*style_.colour)) : READER_RES_NO_COLOUR; });
}

READER_RES CDrwStyle::GetLineStyleName(WideChar** name) {
  return Guarded([&] { return style_.lineStyle ? HandOut(name, *style_.lineStyle) : READER_RES_OK; });
}

READER_RES CDrwTextFormat::GetFaceName(WideChar** name) {
  return Guarded([&] { return HandOut(name, format_.faceName); });
}
