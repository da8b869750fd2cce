#pragma once

#include <string_view>

// The names by which layouts may call a block. Every source that reads bytes depends on them, so what the
// blocks consist of stands elsewhere: in Features/Blocks.cpp.
// clang-format off
inline constexpr std::string_view kLayoutBlockNames[] = {
    "annotation", "annotationdisplay", "appearance", "callout", "componentreference", "configuration",
    "context", "contextend", "datumitem", "datumtexts", "dimension", "dimensionend", "dimensionhandle",
    "dimensiontexts", "displayend", "documentdata", "equationterm", "explodehead", "explodereference",
    "extension", "externalfeature", "feature", "featuretail", "folder", "folderitem", "font", "geometrydata",
    "handle", "headerend", "instance", "itemhead", "mate", "measured", "nodeend", "notesarea", "oldtext",
    "othernumbers", "parameter", "placement", "planedata", "point", "property", "referencegeometry", "root",
    "rootbegin", "rootend", "scenelights", "schemefeature", "schemegeometry", "schemegtol", "schemelocation",
    "schemereference", "schemetolerance", "sectionfolder", "sketchdimension", "smartfolder", "spacedimension",
    "stamp", "style", "textstyle", "threadholder", "transform", "units", "valuedtext", "weld", "weldtext",
    "words", "wrapper",
};
// clang-format on
