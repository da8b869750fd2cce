#pragma once

#include "Features/looks/StoredLooks.h"

// Before version 3400 the looks of a part stand behind its features, where no archive comes by. Of the lists
// of ids that name faces there, we cannot tell the kind of the feature: they begin with this in its place.
constexpr std::int32_t kAnyKind = 0;

// The lists of one reference to a face, from the tag of the first on.
std::vector<IdList> ReadOldIdLists(CDataParser& in);

// It stands in the head of the feature, whose name is next. Null without one.
Look ReadOldFeatureLook(CDataParser in);

// These read a configuration's main stream.
Look FindOldPartLook(CDataParser in);
StoredLooks FindOldLooks(const CDataParser& in);  // of faces and bodies
