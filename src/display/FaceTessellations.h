#pragma once

#include <map>
#include <string>
#include <vector>

#include "display/Facets.h"

class CSolidWorksDoc;

// The facets that assemblies above version 15000 keep outside their display list, by the name of the
// component: those of all its faces, body after body.
using FaceTessellations = std::map<std::u16string, std::vector<FacetRecord>>;

// What stands in a damaged stream is left out.
FaceTessellations ReadFaceTessellations(const CSolidWorksDoc& root);
