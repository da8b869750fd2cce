#pragma once

#include "Features/drawing/Entities.h"

struct Layer {
  // One that only repeats another has nothing but its state.
  std::optional<std::u16string> name, description;
  std::optional<Colour> colour;
  std::uint32_t lineStyle = 0xFFFFFFFF;
  LineWeight weight;
  std::uint32_t id = 0xFFFFFFFF;
  bool isHidden = false;
  bool isPrintable = true;
};

// The layers of the stream "Definition" of a drawing.
std::vector<Layer> ReadLayers(CDataParser in);
