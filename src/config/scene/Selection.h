#pragma once

#include "Features/scene/Views.h"
#include "archive/LayoutText.h"
#include "document/geometry/Geometry.h"

// Cameras, section planes, annotation views and coordinate systems hold on to something of the model. Such a
// selection begins with a reference and ends with the geometry as it was last seen. Only an archive can read
// the reference, which holds objects of many classes. Who has none looks for what stands behind it.

// Two numbers -12345 stand between the two. In assemblies, the id and the stamp of a feature may replace
// them.
constexpr std::uint8_t kSelectionMarker[] = {0xC7, 0xCF, 0xFF, 0xFF, 0xC7, 0xCF, 0xFF, 0xFF};

// From the marker to the geometry.
inline void PassSelectionMarker(CDataParser& in) { in.Pass("u32*2 [>2800 u32] [>3400 u32] stamp"); }

// Moves to the geometry of the next selection; without one the cursor is spent.
inline void FindSelectedGeometry(CDataParser& in) {
  if (!in.FindBytes(kSelectionMarker)) in.Fail();
  PassSelectionMarker(in);
}

inline SelectedPlane ReadSelectedPlane(CDataParser& in) {
  in.Pass("[>3800 f64*4]");  // the rectangle that shows it
  const SelectedPlane plane{in.Read<Vector>(), in.Read<Vector>()};
  in.Pass("[=3800 f64*4] [>=3800 transform] [>3800 f64*3]");
  return plane;
}
