#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "Features/Placement.h"
#include "Features/looks/VisualProperties.h"
#include "archive/ClassNames.h"
#include "display/Facets.h"

// What was last drawn of a model, as its display list and the views of drawings keep it.

// How something looks in one display state.
struct DisplayEntry {
  static constexpr std::int32_t kEveryState = -1;  // up to version 4100

  std::int32_t displayState = kEveryState;
  Look look{};  // null: it has none of its own
  // Where the look of a face comes from.
  enum Origin : std::int32_t { Unknown = -1, Face, Feature } origin = Unknown;
};
using DisplayEntries = std::vector<DisplayEntry>;

// The look in which it is drawn: the only one, or the last one of that display state; null without one.
Look DrawnLook(const DisplayEntries& entries, std::int32_t displayState);
// The first one that gives it a look in that display state; null without one.
const DisplayEntry* EntryOf(const DisplayEntries& entries, std::int32_t displayState);

struct DisplayFace {
  FacetRecord facets;
  DisplayEntries entries;
};

struct DisplayBody {
  std::optional<std::uint32_t> id;  // of its atom; nothing for an empty place in the list
  std::vector<DisplayFace> faces;
  DisplayEntries entries;
};

// The bodies of a part.
struct BodyList {
  std::vector<DisplayBody> bodies;
  DisplayEntries entries;  // of the part itself
  std::int32_t displayState = DisplayEntry::kEveryState;
  std::int32_t number = 0;  // of those that components show: later ones have higher numbers
};

struct DisplayComponent {
  std::u16string name;  // "wheel-1@car/nut-2@wheel"
  Placement placement;
  Look look;
  std::uint32_t state = 0;
  // Null for sub-assemblies and folders. The instances of one part share it.
  std::shared_ptr<BodyList> bodies;
};

// Moves to the next tag that names its class, whatever the name.
bool FindNewClass(CDataParser& in);

// Reads lists wherever they stand in a stream; later ones refer to the looks and the bodies of earlier ones.
// The version of the cursor is that of the display lists.
class ListReader {
 public:
  enum Source { DisplayList, Drawing, WithoutFacets };
  ListReader(CDataParser& in, ClassNames& names, Source source) : in_(in), names_(names), source_(source) {}

  void PassLights();
  Look ReadLook();
  BodyList ReadBodyList();  // all its bodies or none, whatever is wrong behind them
  // The components inside a sub-assembly follow it. What stands before damage is given.
  std::vector<DisplayComponent> ReadComponents();

 private:
  void PassUnknownLights(std::int32_t left);
  bool ReadPlace();
  DisplayEntry ReadEntry();
  DisplayFace ReadFace();
  DisplayBody ReadBody(std::uint32_t index);
  void ReadListEnd(BodyList& list);
  void PassDecals(std::int32_t count, bool areFirst);
  void PassTypedItems();
  void ReadComponents(std::vector<DisplayComponent>& all, int depth);
  DisplayComponent ReadComponentHead();
  void ReadComponent(std::vector<DisplayComponent>& all, int depth);

  CDataParser& in_;
  ClassNames& names_;
  Source source_;
  std::int32_t emptyPlaces_ = 0;
  // By the places of their objects.
  std::unordered_map<std::int32_t, Look> looks_;
  std::unordered_map<std::int32_t, std::shared_ptr<BodyList>> bodyLists_;
};
