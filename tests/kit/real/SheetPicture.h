#pragma once

#include "api/Drawing.h"
#include "archive/Coordinates.h"
#include "archive/DataParser.h"

// A drawing stores a picture of each sheet: the judge of where its lines lie, and of which are drawn.
struct Ink {
  int dots = 0, offInk = 0;
};

// Lays the lines over the picture, dot by dot. One that shows nothing but paper has no dots.
Ink LayOver(CDataParser png, IDrwSheet* sheet, const std::vector<std::vector<Vector>>& lines);
