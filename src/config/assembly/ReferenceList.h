#pragma once

#include <string>
#include <vector>

#include "archive/DataParser.h"
#include "config/features/ModelUse.h"
#include "document/geometry/Geometry.h"

struct DocumentHeader;

// A component, as a feature of the assembly's configuration.
struct ComponentReference : ModelUse {
  std::u16string name;  // "wheel-1"
  std::int32_t id = 0;
  bool isSuppressed = false;
  Transform transform = kIdentity;
  std::size_t document = 0;  // among the references of the header
};

// Finds them in the stream of a configuration, whose header names their documents.
std::vector<ComponentReference> ReadReferenceList(CDataParser in, const DocumentHeader& header);
