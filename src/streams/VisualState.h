#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Features/References.h"
#include "Features/VisualStates.h"

class CSolidWorksDoc;

// What one display state says of a thing.
struct VisualStateItem {
  std::uint32_t displayState = 0;
  std::shared_ptr<const VisualProperties> look;  // null where it has none of its own
  bool flag = false;                             // these of components only
  std::uint32_t mode = 0;
  std::uint32_t attribute = 0xFFFFFFFF;
  std::u16string attributeName;
};

// A thing that display states speak of.
struct VisualStateGroup {
  enum Kind { Component, Body, Feature, Face, Document, Other };

  Kind kind = Other;
  std::uint32_t id = 0;  // of a body or a feature
  struct Step {
    std::uint32_t id = 0xFFFFFFFF;
    std::u16string name;
  };
  std::vector<Step> path{};  // of a component, from the outside in
  IdList ids{};              // these of a body
  std::vector<IdList> idLists{};
  std::vector<VisualStateItem> items{};
};

struct VisualStates {
  bool areLinked = true;  // display states belong to configurations and have numbers
  std::vector<visStateKeyData_c::Entry> displayStates;
  std::map<std::int32_t, std::uint32_t> links;  // from a configuration's id to a display state's
  std::vector<VisualStateGroup> groups;
};

VisualStates ReadVisualStates(su_CArchive& in);

// The display states of a document.
class CVisualState {
 public:
  explicit CVisualState(const CSolidWorksDoc& root);

  // -1 when the document has none, -1018 when they cannot be read.
  READER_RES Result() const { return result_; }
  const VisualStates& States() const { return states_; }

 private:
  VisualStates states_;
  READER_RES result_ = READER_RES_OK;
};
