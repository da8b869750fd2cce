#pragma once

#include "Features/annotations/Style.h"

// What the records that show dimensions and those that show other annotations have in common.

// The indices of the annotation views that it belongs to.
std::vector<std::uint32_t> ReadViewIndices(CDataParser& in);

struct StoredLine : DimensionLine {
  bool isOfDocument = false;
};

// The lines of an annotation, above version 3800; only dimensions have extension lines, since version 7000.
struct StoredLines {
  StoredLine frame, leader, extension;
};

StoredLines ReadLines(CDataParser& in);

// What the records that show a dimension or a table begin with.
struct DisplayPlace {
  std::uint32_t ownerIndex = 0xFFFFFFFF;
  std::vector<std::uint32_t> views;
  StoredLines lines;
};

DisplayPlace ReadDisplayPlace(su_CArchive& in);
