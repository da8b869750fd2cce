#pragma once

#include <map>
#include <unordered_map>

#include "objects/appearance/Appearance.h"

// The host's objects for the looks of a document: one for each, however many things have it.
class Appearances {
 public:
  explicit Appearances(CSolidWorksDoc& root) : root_(root) {}

  CAppearance* Of(const Look& look);  // null for null
  CAppearance* InColoursOf(const Look& textured, const Look& coloured);
  // The look of a vertex or a triangle, which have no lighting of their own.
  CAppearance* OfColour(std::uint32_t colour, const Look& litAs);

 private:
  CSolidWorksDoc& root_;
  std::unordered_map<Look, CAppearance> byLook_;
  std::map<std::pair<Look, Look>, CAppearance> mixed_;
  std::map<std::pair<std::uint32_t, Look>, CAppearance> byColour_;
};
