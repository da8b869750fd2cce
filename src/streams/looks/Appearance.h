#pragma once

#include "Features/looks/Colour.h"
#include "Features/looks/VisualProperties.h"

class CSolidWorksDoc;

// What a host is told of how something looks, from whatever record it comes.
struct Appearance {
  struct Image {
    std::u16string path;
    double angle = 0;
    std::array<double, 2> scale{};
    bool flag = false;
    // How it is mapped, in documents that tell.
    struct Mapping {
      std::uint32_t type = 0;
      std::uint8_t blendCode = 0;
      std::array<double, 2> pair{}, pair5{}, pair6{};
      std::array<double, 3> vector1{}, vector2{};
    };
    std::optional<Mapping> mapping{};
  };

  Colour colour{};
  std::optional<Colour> secondaryColour{};
  std::array<double, 6> lighting{1, 1, 1, 0.3125, 0, 0};
  std::array<double, 3> optionalValues{-1, -1, -1};  // -1: absent
  std::optional<std::u16string> name{};
  std::u16string path{};
  std::optional<Image> texture{};
  std::int32_t version = -1;  // of the document
};

Appearance MakeAppearance(const VisualProperties& look, const CSolidWorksDoc& root);
