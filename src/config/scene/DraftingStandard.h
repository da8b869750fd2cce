#pragma once

#include "Features/annotations/Style.h"
#include "document/container/DocumentInfo.h"

class CSolidWorksDoc;

// The drafting standard follows the relation manager, in the main stream of a model and in the definition of
// a drawing. Moves there, for ReadStyle; from version 5000 on only where the document has no equations, or
// is a drawing up to version 7000.
bool FindStyle(CDataParser& in, DocumentType type);

// A drawing has the configuration -1.
std::optional<AnnotationStyle> ReadDraftingStandard(CSolidWorksDoc& root, std::int32_t configId);
