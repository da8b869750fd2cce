#pragma once

#include <optional>

#include "archive/DataParser.h"
#include "streams/Keywords.h"

// Which model a view shows, and how that was when the view was last updated.
struct ModelReference {
  std::uint32_t document = 0;  // as ExternalObject::index tells it
  std::uint32_t configuration = 0;
  std::uint32_t stamp = 0;

  auto operator<=>(const ModelReference&) const = default;
};

// The references of the stream "Definition"; nothing where it and the KeyWords do not fit together.
std::optional<std::vector<ModelReference>> ReadModelReferences(CDataParser in, const Keywords& keywords);
