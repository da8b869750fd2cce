#include "config/ConfigurationTree.h"

#include <algorithm>
#include <utility>

#include "config/CMgrHdr.h"
#include "document/SolidWorksDoc.h"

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
  const std::vector<Configuration>& all = root_.Get<CMgrHdr>().All();
  const auto own = std::ranges::find(all, static_cast<std::uint32_t>(configId), &Configuration::id);
  if (own == all.end()) return none;
  const auto entry = std::ranges::find(entries_, own->name, &ConfigurationTreeEntry::name);
  return entry == entries_.end() ? none : *entry;
}

const AtomIdMap& ConfigurationTree::AtomIdsOf(std::int32_t configId) const {
  const AtomIdMap& own = Of(configId).atomIds;
  const CMgrHdr& configurations = root_.Get<CMgrHdr>();
  return !own.empty() || configurations.All().empty() ? own : Of(configurations.Active().id).atomIds;
}
