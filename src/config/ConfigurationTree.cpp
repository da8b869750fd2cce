#include "config/ConfigurationTree.h"

#include <algorithm>
#include <utility>

#include "archive/LayoutText.h"
#include "config/CMgrHdr.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"

std::vector<ConfigurationTreeEntry> ReadConfigurationTree(const CDataParser& data) {
  if (data.Version() < 4400) return {};  // its layout is another, and it has nothing that is asked for
  su_CArchive in(data);
  in.Pass("obj<moConfigurationMgr_c>");
  std::optional<BodyMaterials> behindDamage;
  std::vector<ConfigurationTreeEntry> entries;
  for (const auto* it : in.All<moPartConfiguration_c>()) {
    if (!it->materials && !behindDamage)
      behindDamage = FindBodyMaterials(CDataParser(in.Rest(), in.Version()));
    entries.push_back({it->name ? it->name->text : u"", it->atomIds, it->faceLooks,
                       it->materials ? *it->materials : std::exchange(*behindDamage, {})});
  }
  return entries;
}

ConfigurationTree::ConfigurationTree(CSolidWorksDoc& root)
    : root_(root), entries_(ReadConfigurationTree(root.Streams().First(StreamKind::CMgr).Parser())) {}

const ConfigurationTreeEntry& ConfigurationTree::Of(std::int32_t configId) const {
  static const ConfigurationTreeEntry none;
  const Configuration* own =
      FindItem(root_.Get<CMgrHdr>().All(), static_cast<std::uint32_t>(configId), &Configuration::id);
  const auto* entry = own ? FindItem(entries_, own->name, &ConfigurationTreeEntry::name) : nullptr;
  return entry ? *entry : none;
}

const AtomIdMap& ConfigurationTree::AtomIdsOf(std::int32_t configId) const {
  const AtomIdMap& own = Of(configId).atomIds;
  const CMgrHdr& configurations = root_.Get<CMgrHdr>();
  return !own.empty() || configurations.All().empty() ? own : Of(configurations.Active().id).atomIds;
}
