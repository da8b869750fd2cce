#pragma once

#include "archive/formats/PropertySet.h"

// A property-set stream of one or two sections. Texts are UTF-8, or UTF-16 in a section whose property 1, the
// code page, says 1200.
Buffer WritePropertySets(const std::vector<PropertySet>& sets);
