#pragma once

#include "api/ReaderResult.h"

// Records that a document fills for the host. The id is that of the feature; `state` is 1 for what is hidden
// or suppressed. Geometry that a document lacks is all 0.

struct OriginInfo {
  WideChar* name;
  std::uint32_t id;
  std::uint32_t reserved;  // 0
  double point[3];
};

struct RefPlaneInfo {
  WideChar* name;
  std::uint8_t state;
  std::uint8_t suppressed;
  std::uint32_t id;
  double transform[16];        // the x axis, the y axis and the normal, each with a 0; the origin, the scale
  double extent[6];            // opposite corners, in the model, of the rectangle that shows the plane
  std::uint8_t offsetApplies;  // to the three standard planes
  double offset[3];            // of that rectangle
};

struct RefAxisInfo {
  WideChar* name;
  std::uint8_t state;
  std::uint8_t suppressed;
  std::uint32_t id;
  double point[3];
  double direction[3];  // the second end point: the axis runs along direction - point
};

struct RefPointInfo {
  WideChar* name;
  std::uint8_t state;
  std::uint8_t suppressed;
  std::uint32_t id;
  double position[3];
};

struct CoordSysInfo {
  WideChar* name;
  std::uint8_t state;
  std::uint8_t suppressed;
  std::uint32_t id;
  double frame[16];  // the x, y and z axes, each with a 0; the origin, 1
};
