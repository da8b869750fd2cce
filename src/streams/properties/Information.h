#pragma once

#include <cstdint>
#include <vector>

#include "api/ReaderResult.h"
#include "streams/properties/Value.h"

class CSolidWorksDoc;

using PropertyList = std::vector<DocumentProperty>;

// The list stays empty where the document has no such properties; which of these that is a failure, the
// results tell. Title, author, dates and the like:
READER_RES ReadSummary(CSolidWorksDoc& root, PropertyList& list);
// What users defined, for the document and for one configuration.
READER_RES ReadCustomProperties(CSolidWorksDoc& root, PropertyList& list);
READER_RES ReadConfigProperties(CSolidWorksDoc& root, std::int32_t configId, PropertyList& list);
// What the document tells about itself in general: units, paper sizes, dates in words. Many values have
// several names, and stand under each.
READER_RES ReadInformation(CSolidWorksDoc& root, PropertyList& list);

// 0: not from the toolbox, 1: from there, but changed, 2: a toolbox part.
std::uint32_t ReadToolboxPartType(CSolidWorksDoc& root);
