#pragma once

#include "archive/DataParser.h"
#include "document/Listed.h"
#include "document/geometry/Geometry.h"

class CSolidWorksDoc;

enum class LightKind { Ambient, Directional, Point, Spot };

struct Light {
  std::u16string name;
  double ambient = 0, brightness = 0, specularity = 0;
  std::array<double, 3> colour{};
  bool isOn = false;
  bool flag = false;
  Vector position{};
  // Of a spot light.
  Vector target{};
  double coneAngle = 0;
  std::array<double, 4> falloff{};
};

// From the name of the feature on.
Light ReadLight(CDataParser in, LightKind kind);

// A model has one ambient light.
Listed<Light> ReadLights(CSolidWorksDoc& root, std::int32_t configId, LightKind kind);

// Three bytes, as red, green and blue from 0 to 1.
std::array<double, 3> ReadColour(CDataParser& in);
