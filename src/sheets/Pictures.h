#pragma once

#include "Features/drawing/Sheets.h"
#include "document/geometry/Geometry.h"

// From the picture's own coordinates to the sheet.
Transform PictureTransform(const moSketchBitmap_c& picture);

// The stream of a picture as a bitmap file; nothing unless it has three or four bytes for each pixel.
std::optional<Buffer> MakeBitmapFile(CDataParser in, std::uint32_t columns, std::uint32_t rows);
