#pragma once

#include <map>
#include <string>
#include <vector>

#include "Features/looks/VisualProperties.h"
#include "archive/Archive.h"

// The display states of a document, and which of them each configuration uses.
class visStateKeyData_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  struct Entry {
    std::uint32_t id = 0;
    std::u16string name;
    std::uint32_t number = 0;
  };
  std::uint32_t linkFlag = 1;
  std::vector<Entry> displayStates;
  std::map<std::int32_t, std::uint32_t> links;  // from a configuration's id to a display state's
};

class visStateVisualPropertiesAttribute_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moVisualProperties_c* look = nullptr;
};

class visStateVisualStateAttribute_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  bool isHidden = false;
};

class visStateDisplayStateAttribute_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::uint32_t id = 0xFFFFFFFF;
  std::u16string name;
};
