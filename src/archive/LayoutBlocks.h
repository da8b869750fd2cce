#pragma once

#include <string_view>

// The names by which layouts may call a block. Every source that reads bytes depends on them, so what the
// blocks consist of stands elsewhere: in Features/Blocks.cpp.
// clang-format off
inline constexpr std::string_view kLayoutBlockNames[] = {
    "annotation", "annotationdisplay", "appearance", "callout", "componentreference", "configuration",
    "context", "contextend", "datumitem", "datumtexts", "dimension", "dimensionend", "dimensionhandle",
    "dimensiontexts", "displayend", "entity", "entityend", "entityhead", "equationterm", "explodehead",
    "explodereference", "extension", "externalfeature", "feature", "featuretail", "folder", "folderitem",
    "font", "handle", "headerend", "instance", "itemhead", "mate", "measured", "nodeend", "notesarea",
    "oldtext", "parameter", "placement", "planedata", "point", "property", "referencegeometry", "relation",
    "scenelights", "schemefeature", "schemegeometry", "schemegtol", "schemelocation", "schemereference",
    "schemetolerance", "sectionfolder", "sketchdimension", "smartfolder", "spacedimension", "stamp", "style",
    "textstyle", "threadholder", "transform", "units", "valuedtext", "weld", "weldtext", "wrapper",
};
// clang-format on
