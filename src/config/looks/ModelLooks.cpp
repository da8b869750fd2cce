#include "config/looks/ModelLooks.h"

#include "config/CMgr.h"
#include "config/Config.h"
#include "config/ModelData.h"
#include "config/looks/OldLooks.h"
#include "document/Kept.h"
#include "platform/Lookup.h"
#include "streams/looks/VisualState.h"

namespace {

// A part can be told to ignore the looks of its features.
bool IgnoresFeatureLooks(CDataParser in) {
  return in.FindClassHeader(in.Version() < 3400 ? "uoPart_c" : "uoModelData_c") &&
         in.Peek<std::uint8_t>(2) != 0;
}

}  // namespace

Look ReadPartLook(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() > 4100) {
    const VisualStates& states = root.Get<CVisualState>().States();
    for (const VisualStateGroup& group : states.groups) {
      const VisualStateItem* item = group.In(states.DisplayStateOf(configId));
      if (group.kind == VisualStateGroup::Part && item && item->look) return item->look;
    }
  }
  if (const ConfigurationRecord* record = root.Get<CMgr>().Find(configId); record && record->look) {
    return record->look;
  }
  CDataParser in = root.Get<CConfig>(configId).Data(StreamKind::Config);
  if (root.Version() < 3400) return FindOldPartLook(in);
  return in.FindClassHeader("moVisualProperties_c") ? ReadLook(in) : nullptr;
}

FeatureLooks::FeatureLooks(CSolidWorksDoc& root, std::int32_t configId) {
  CConfig& config = root.Get<CConfig>(configId);
  CDataParser in = config.Data(StreamKind::Config);
  const bool isPart = root.Info().type == DocumentType::Part;
  if (isPart && IgnoresFeatureLooks(in)) return;
  if (isPart && root.Version() > 4100) ReadDisplayState(root, configId);
  if (root.Version() >= 3400) {
    for (const auto& [id, look] : root.Get<Kept<ReadStoredLooks>>(configId).value.ofFeatures) {
      if (!isPart || look->IsAvailable()) looks_.emplace(id, look);
    }
    return;
  }
  for (const auto& [id, place] : config.FeaturePlaces()) {
    in.Seek(place);
    if (Look look = ReadOldFeatureLook(in)) looks_.emplace(id, std::move(look));
  }
}

void FeatureLooks::ReadDisplayState(CSolidWorksDoc& root, std::int32_t configId) {
  const VisualStates& states = root.Get<CVisualState>().States();
  for (const VisualStateGroup& group : states.groups) {
    const VisualStateItem* item = group.In(states.DisplayStateOf(configId));
    if (group.kind == VisualStateGroup::Feature && item && item->look) looks_.emplace(group.id, item->look);
  }
}

Look FeatureLooks::Find(std::int32_t featureId) const { return Lookup(looks_, featureId); }
