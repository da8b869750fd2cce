#pragma once

#include <optional>

#include "archive/StoredTag.h"

// A reference to a body, an edge or a sketch of the part itself, as far as it is seen without the numbering.
struct OwnEntity {
  CDataParser tag;      // stands on that of the entity
  StoredTag component;  // which is the part
};

// Moves behind the component of the next one. Other bytes may look the same.
std::optional<OwnEntity> FindOwnEntity(CDataParser& in);
