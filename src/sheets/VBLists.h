#pragma once

#include "Features/Placement.h"
#include "Features/drawing/Entities.h"
#include "display/Lists.h"

class CSolidWorksDoc;

// A line that the application has derived from the model of a view, in the model's coordinates.
struct StyledItem {
  static constexpr std::int32_t kWholeView = -1;
  enum Kind : std::uint8_t {
    kVisible,
    kHidden,
    kTangent,
    kHiddenTangent,
    kHatch,
    kNotOfModel,
    kOverridden,  // visible, of a component that has line fonts of its own
    kOther,
    kOutline,  // where a detail or a cropped view cuts through the model
  };
  struct Style {
    static constexpr std::int16_t kWeightOfComponent = 11;

    std::optional<Colour> colour;
    LineFont font;
  };

  Vertices vertices;
  std::int32_t component = 0;      // its key among the properties of the view
  std::int32_t part = kWholeView;  // of a broken view, its position among them
  std::uint32_t styleId = 0xFFFFFFFF;
  Kind kind = kVisible;
  bool beginsHatch = false;
  bool flag = false;
  std::unique_ptr<const Style> style;  // null without one of its own
};

// A part, or one instance of it in an assembly.
struct ViewModel {
  std::shared_ptr<const BodyList> bodies;
  Placement placement{};
  Look look{};
  std::uint32_t state = 1;  // of the first instance
  std::uint32_t list = 0;
};

// What one view shows of its model.
struct ViewNode {
  struct Items {
    std::vector<StyledItem> lines, crossHatches, hatchLoops;
  };

  std::optional<Placement> placement;
  Items own;
  Items ofParts;  // their cross hatches are among the lines
  std::map<std::int32_t, std::optional<Placement>> partPlacements;
  std::vector<StyledItem> uncropped;
  // Nothing where the views up to this one have too many together.
  std::optional<std::span<const ViewModel>> models{std::in_place};
};

// The stream "VBLists" of a drawing: a node for each view, then the tessellated models of those that need
// one. Of a damaged stream, there is what stands before the damage.
class CVBLists {
 public:
  explicit CVBLists(const CSolidWorksDoc& root);
  CVBLists(const CDataParser& in, std::int32_t displayListVersion);
  CVBLists(const CVBLists&) = delete;

  // By the position of the view among all of the drawing; an empty one where it has none.
  const ViewNode& Node(std::size_t view) const;

  // For tests and tools: how the reading ended.
  struct End {
    CDataParser place;
    std::uint32_t nodes = 0;
    bool hasModels = false;
    int unknownEntries = 0;
  };
  const End& GetEnd() const { return end_; }

 private:
  void ReadModels(CDataParser& in, ClassNames& names);

  std::map<std::size_t, ViewNode> nodes_;
  std::map<std::uint32_t, std::vector<ViewModel>> lists_;
  End end_;
};
