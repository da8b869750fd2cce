#pragma once

#include <forward_list>
#include <variant>

#include "document/geometry/Geometry.h"
#include "sheets/Styles.h"

// Points, and what puts them on the sheet.
struct PlacedVertices {
  Vertices vertices{};
  const Transform* transform = nullptr;  // null: they are there

  std::size_t size() const { return vertices.size(); }
  Vector operator[](std::size_t i) const { return transform ? *transform * vertices[i] : vertices[i]; }
};

struct DrawingOutline {
  PlacedVertices points{};
  std::optional<DrawingStyle> style{};
};

// One thing that is drawn. What it points to lives as long as the readers of the document.
struct DrawingEntity : DrawingOutline {
  struct Text {
    const DrawingTextRecord* record;
    const DrawingTextFormatRecord* format;  // may be null
    std::int32_t key;
  };
  struct Model {
    const ViewModel* record;
    const Transform* transform;
  };
  using SecondFont = const LineFont*;
  using Loops = std::vector<DrawingOutline>;

  EntityType type = EntityType::Point;
  bool flag = false;
  bool styleFlag = false;
  bool inRevisionTable = false;
  std::int32_t bill = -1;
  std::uint32_t styleId = DrawingStyle::kNone;
  std::uint32_t lineKind = StyledItem::kNotOfModel;  // of a polyline
  std::variant<std::monostate, Text, Model, SecondFont, Loops> details{};
};

// All that a sheet or a view shows, in the order in which a host is told it.
struct DrawingContents {
  struct Hyperlink {
    std::u16string_view address;
    std::span<const Keyed<DrawingTextRecord>::Entry> texts;
  };
  struct Break : DrawingOutline {
    Vector direction{};
  };

  std::vector<DrawingEntity> entities;
  bool isWhole = true;                     // else its tessellated models are missing
  READER_RES linesResult = READER_RES_OK;  // -1018 where the lines of its model are damaged
  std::vector<Hyperlink> hyperlinks;
  // What only views have.
  std::vector<DrawingOutline> uncropped;
  std::optional<DrawingOutline> cropProfile;
  std::vector<Break> breaks;
  std::forward_list<Transform> transforms;  // that the rest points to
};

DrawingContents ContentsOf(const DrawingSheetRecord& sheet);
DrawingContents ContentsOf(const DrawingViewRecord& view, const ViewNode& node,
                           std::span<const uiLineFontMgr_c::Entry> lineFonts);

// With the scale in its axes, not in its last element.
Transform ScaledTransform(const Placement& placement);
