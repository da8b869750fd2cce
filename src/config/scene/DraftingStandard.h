#pragma once

#include "Features/annotations/Style.h"

class CSolidWorksDoc;

// The drafting standard follows the relation manager, in the main stream of a model and in the definition of
// a drawing. Moves there, for ReadStyle; from version 5000 on only where the document has no equations.
bool FindStyle(CDataParser& in);

// A drawing has the configuration -1.
std::optional<AnnotationStyle> ReadDraftingStandard(CSolidWorksDoc& root, std::int32_t configId);
