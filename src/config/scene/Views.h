#pragma once

#include "Features/scene/Views.h"
#include "document/Listed.h"

class CSolidWorksDoc;

// The list of the views that the author has saved, from its count on. Those before damage are given, with -1.
Listed<View> ReadSavedViews(CDataParser& in);

// The standard views and the saved ones that cut nothing, from the main stream and that of the
// configurations.
Listed<View> FindNamedViews(CDataParser main, CDataParser configurations);

Listed<View> ReadNamedViews(CSolidWorksDoc& root, std::int32_t configId);
Listed<View> ReadSectionViews(CSolidWorksDoc& root, std::int32_t configId);
