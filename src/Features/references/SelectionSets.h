#pragma once

#include "Features/references/EntityReference.h"
#include "archive/Archive.h"

// The counts are those that are stored: a damaged list holds fewer.
struct SelectionSet {
  std::u16string name;
  std::uint32_t count = 0;
  std::vector<EntityReferenceRecord> items;
};

struct SelectionSets {
  std::uint32_t count = 0;
  std::vector<SelectionSet> sets;
};

class moSelectionItemData_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  EntityReferenceRecord entity;
};

class moSelectionSetData_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  SelectionSet set;
};

class moSelectionSetFolder_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  std::optional<SelectionSets> sets;  // once they are read to their end
};
