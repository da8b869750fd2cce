#pragma once

#include <string>

#include "archive/DataParser.h"

// Which model a component of an assembly or a view of a drawing shows, and how that was when it was last
// seen.
struct ModelUse {
  std::uint32_t documentNumber = 0;  // in the archive
  bool flag = false;
  std::uint32_t stamp = 0;
  std::u16string configurationName;
  std::int32_t configurationId = 0;
};

// Reads it around the next text, which is the name of the configuration. Without one the cursor is spent.
ModelUse FindModelUse(CDataParser& in);
