#pragma once

#include <array>
#include <optional>
#include <vector>

#include "archive/DataParser.h"

class CSolidWorksDoc;

// An object of another application: a table on the sheet of a drawing, the design table of a model.
struct OleItem {
  bool isBillOfMaterials = false;
  std::uint32_t aspect = 0;
  Bytes data;  // a compound file. Before version 8000 it is a storage of the document instead.
  std::array<double, 6> extents{};
};

// The items of the stream "OleItems".
std::vector<OleItem> ReadOleItems(CDataParser in);

// The storage of the item at that position, as a compound file. Throws FileLost.
std::optional<Buffer> ReadOleStorage(const CSolidWorksDoc& root, std::size_t position);
