#pragma once

#include <functional>
#include <map>

#include "Features/Feature.h"
#include "Features/looks/StoredLooks.h"

// Where a feature changes several bodies: for the atom that it makes of one, the atom that this was before.
using AtomIdMap = std::map<std::int32_t, std::int32_t>;

// What the manager of the configurations and each of them begin with, behind the name: a feature without
// lists. The object that tells its look is the caller's to read.
void ReadConfigurationNode(CDataParser& in, ObjectReader& comments, FeatureHead& head,
                           const std::function<void()>& readLook);

class moPartConfiguration_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  const moNodeName_c* name = nullptr;
  AtomIdMap atomIds;
  std::vector<FaceLook> faceLooks;
  std::optional<BodyMaterials> materials;  // once the reading has come by
};
