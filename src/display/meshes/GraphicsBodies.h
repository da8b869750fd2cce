#pragma once

#include <optional>
#include <vector>

#include "archive/Coordinates.h"
#include "display/Facets.h"

// Triangles that were imported only to be shown: a record "moPictureFeature_c" of the resolved features.
struct GraphicsBody {
  struct Item {
    FacetRecord facets;
    std::uint32_t colour = 0;
  };
  // An item in one of its places.
  struct Piece {
    std::uint32_t item = 0;
    std::optional<std::uint32_t> transform{};
  };

  std::int32_t featureId = -1;
  std::vector<Item> items;
  std::vector<Transform> transforms;
  std::vector<Piece> pieces;  // the items that have triangles, and then their further places
};

std::vector<GraphicsBody> FindGraphicsBodies(CDataParser in);
