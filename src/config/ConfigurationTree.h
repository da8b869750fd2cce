#pragma once

#include "Features/Configurations.h"

class CSolidWorksDoc;

struct ConfigurationTreeEntry {
  std::u16string name;
  AtomIdMap atomIds;
  std::vector<FaceLook> faceLooks;
  BodyMaterials materials;
};

// Reads the configuration manager's stream of a part in step. Each configuration comes once, the active one
// first. What follows damage is missing, but for the materials of the first configuration that it cuts short.
std::vector<ConfigurationTreeEntry> ReadConfigurationTree(const CDataParser& data);

class ConfigurationTree {
 public:
  explicit ConfigurationTree(CSolidWorksDoc& root);

  const ConfigurationTreeEntry& Of(std::int32_t configId) const;  // an empty one when there is none
  // The atoms of the active configuration serve where that one has none.
  const AtomIdMap& AtomIdsOf(std::int32_t configId) const;

 private:
  CSolidWorksDoc& root_;
  std::vector<ConfigurationTreeEntry> entries_;
};
