#pragma once

#include <map>
#include <string>
#include <vector>

#include "Features/looks/VisualStates.h"
#include "Features/references/References.h"

class CSolidWorksDoc;

// What one display state says of a thing.
struct VisualStateItem {
  std::uint32_t displayState = 0;
  Look look;  // null where it has none of its own, or one that the document doesn't hold
  // What a component has; the display state is that of its own document in which it is shown.
  bool isHidden = false;
  std::optional<std::uint32_t> shownState;
  std::u16string shownStateName;
};

// A thing that display states speak of.
struct VisualStateGroup {
  enum Kind { Component, Body, Feature, Face, Part, Assembly, Other };

  // What the display state says of it; null when nothing.
  const VisualStateItem* In(std::uint32_t displayState) const;

  Kind kind = Other;
  std::uint32_t id = 0;  // of a body or a feature
  // The path of a component, from the outside in: "wheel-1@nut-2".
  std::u16string path{};
  std::vector<std::uint32_t> componentIds{};
  // The atoms of a body, and some of its faces.
  IdList ids{};
  std::vector<IdList> idLists{};
  std::vector<VisualStateItem> items{};
};

struct VisualStates {
  // The one in which a configuration is shown; 0 without one.
  std::uint32_t DisplayStateOf(std::int32_t configId) const;

  bool areLinked = true;  // display states belong to configurations and have numbers
  std::vector<visStateKeyData_c::Entry> displayStates;
  std::map<std::int32_t, std::uint32_t> links;  // from a configuration's id to a display state's
  std::vector<VisualStateGroup> groups;
};

// Keeps the groups that stand before damage. It ends before the names that other programs know faces and
// bodies by, which nobody asks for.
VisualStates ReadVisualStates(su_CArchive& in);

// The display states of a document.
class CVisualState {
 public:
  explicit CVisualState(const CSolidWorksDoc& root);

  // -1 when the document has none, -1018 when not all of them can be read.
  READER_RES Result() const { return result_; }
  const VisualStates& States() const { return states_; }

 private:
  VisualStates states_;
  READER_RES result_ = READER_RES_OK;
};
