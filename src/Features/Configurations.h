#pragma once

#include <map>

#include "Features/Feature.h"
#include "Features/looks/StoredLooks.h"

// Where a feature changes several bodies: for the atom that it makes of one, the atom that this was before.
using AtomIdMap = std::map<std::int32_t, std::int32_t>;

class moPartConfiguration_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moNodeName_c* name = nullptr;
  AtomIdMap atomIds;
  std::vector<FaceLook> faceLooks;
  std::optional<BodyMaterials> materials;  // once the reading has come by
};
