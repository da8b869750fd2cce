#include "config/ConfigurationTree.h"

#include <algorithm>
#include <set>

#include "config/CMgrHdr.h"
#include "document/SolidWorksDoc.h"

std::vector<ConfigurationTreeEntry> ReadConfigurationTree(const CDataParser& data) {
  su_CArchive in(data);
  const auto* manager = in.ReadObject<moConfigurationMgr_c>();
  if (!manager) return {};
  std::vector<ConfigurationTreeEntry> entries;
  std::set<const moPartConfiguration_c*> seen{nullptr};
  std::vector open(manager->configurations.rbegin(), manager->configurations.rend());
  while (!open.empty()) {
    const moPartConfiguration_c* configuration = open.back();
    open.pop_back();
    if (!seen.insert(configuration).second) continue;
    entries.push_back({configuration->name ? configuration->name->text : u"", configuration->atomIds,
                       configuration->faceLooks, configuration->materials});
    open.insert(open.end(), configuration->derived.rbegin(), configuration->derived.rend());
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
