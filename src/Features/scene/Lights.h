#pragma once

#include <optional>

#include "archive/Coordinates.h"
#include "archive/DataParser.h"

enum class LightKind { Ambient, Directional, Point, Spot, Sun };

// In the order of the kinds.
inline constexpr std::string_view kLightClasses[] = {"moAmbientLight_c", "moDirectionLight_c",
                                                     "moPointLight_c", "moSpotLight_c", "moSunLight_c"};

struct Light {
  std::u16string name;
  double ambient = 0, brightness = 0, specularity = 0;
  Vector colour{};
  bool isOn = false;
  bool flag = false;
  Vector position{};  // a directional light shines from there to the origin
  // What only a spot light has.
  Vector target{};
  double coneAngle = 0;
  std::array<double, 4> falloff{};
};

// A light of a model, from behind the head of its feature, and the copy of it in a display list, from behind
// its tag. A sun has more fields behind these.
Light ReadModelLight(CDataParser& in, LightKind kind);
Light ReadDrawnLight(CDataParser& in, LightKind kind);
