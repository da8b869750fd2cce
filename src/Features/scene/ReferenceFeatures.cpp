/*
 * Reads what reference features have in common, and the frame and the shown rectangle of a plane.
 * Both functions run straight forward through fields whose widths depend on the version, so a
 * wrong width shifts all that is read after it.
 */
#include "Features/scene/ReferenceFeatures.h"

#include "Features/Placement.h"
#include "archive/LayoutText.h"

ReferenceFeature ReadReferenceFeature(CDataParser& in, FeatureHead head) {
  ReferenceFeature feature{std::move(head)};
  in.Pass("featuretail skip24 [>1950 skip22] [>2200 skip12]");
  // Peeked, because this word is part of the stretch that the next line passes.
  feature.isCopy = in.Version() > 4100 && in.Peek<std::uint32_t>() == 0;
  in.Pass("[>2200 skip14] [>3100 u32] [>3400 u32] [>4100 skip24] [>6000 u32] [>2500 f64]");
  in.Read(&feature.position);
  const auto visibility = in.Read<std::uint32_t>();
  feature.isHidden = visibility == 1 || visibility == 5;
  in.Pass("u32 [>5000 u16] [>12000 u32]");
  return feature;
}

PlaneData ReadPlaneData(CDataParser& in, bool isStandard) {
  PlaneData plane;
  const auto origin = in.Read<Vector>();
  in.Pass("f64*3");  // the normal
  const Placement placement = ReadPlacement(in);
  const auto& m = placement.rotation;
  // The rotation is transposed: its columns, the axes of the plane, become the first three rows.
  // The fourth row takes the origin read above, not the translation of the placement.
  plane.transform = {m[0],      m[3],      m[6],      0,  //
                     m[1],      m[4],      m[7],      0,  //
                     m[2],      m[5],      m[8],      0,  //
                     origin[0], origin[1], origin[2], placement.scale};
  in.Skip(1);
  const auto [x1, x2, y1, y2] = in.Read<std::array<double, 4>>();
  for (int i = 0; i < 3; ++i) {
    // With no rotation, the origin (1, 0, 0), x1 = -2 and y1 = -3, the first corner is (-1, -3,
    // 0).
    plane.extent[i] = origin[i] + x1 * m[3 * i] + y1 * m[3 * i + 1];
    plane.extent[3 + i] = origin[i] + x2 * m[3 * i] + y2 * m[3 * i + 1];
  }
  in.Pass("u16*3 u32*2 u8");
  if (isStandard) plane.offset = in.Version() > 1950 ? in.Read<Vector>() : Vector{};
  in.Pass("[>3400 u32] [>4100 u32] [>6000 u16] [>11000 skip6]");
  return plane;
}
