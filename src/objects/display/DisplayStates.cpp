#include "objects/display/DisplayStates.h"

#include <algorithm>

#include "document/SolidWorksDoc.h"
#include "objects/appearance/Appearances.h"

namespace {

// The kinds of things, as hosts know them.
constexpr std::uint32_t kBody = 9, kComponent = 14, kModel = 15;
constexpr std::int32_t kModelId = -1;

void Add(Overrides& overrides, const VisualStateGroup& group, const VisualStateItem& item, bool isPart) {
  if (isPart && !item.look) return;
  if (group.kind == (isPart ? VisualStateGroup::Part : VisualStateGroup::Assembly)) {
    overrides.byId.push_back({kModelId, {kModel, false, item.look}});
  } else if (isPart && group.kind == VisualStateGroup::Body) {
    overrides.byId.emplace_back(group.id, Overrides::Item{kBody, false, item.look});
  } else if (!isPart && group.kind == VisualStateGroup::Component) {
    const Overrides::Item component{kComponent, item.isHidden, item.look};
    if (group.componentIds.size() == 1) {
      overrides.byId.emplace_back(group.componentIds.front(), component);
    } else {
      overrides.byPath.emplace_back(group.path, component);
    }
  }
}

// Sorts by the keys; the first item of each key stays.
template <class Key>
void Sort(std::vector<std::pair<Key, Overrides::Item>>& items) {
  const auto key = &std::pair<Key, Overrides::Item>::first;
  std::ranges::stable_sort(items, {}, key);
  items.erase(std::ranges::unique(items, {}, key).begin(), items.end());
}

}  // namespace

CDisplayState::CDisplayState(CSolidWorksDoc& root, const visStateKeyData_c::Entry& entry,
                             const Overrides& overrides)
    : HostObject(root.GetSession().lock), root_(root), entry_(entry), overrides_(overrides) {}

void CDisplayState::Fill(DisplayOverride& out, const Overrides::Item& item) {
  IAppearance* appearance = root_.Get<Appearances>().Of(item.look);
  std::memset(&out, 0, sizeof out);  // hosts may take the flag for a word of 8 bytes
  out.hidden = item.isHidden;
  out.appearance = appearance;
}

READER_RES CDisplayState::GetItem(std::int32_t index, std::uint32_t* kind, std::uint32_t* id,
                                  DisplayOverride* item) {
  return Guarded([&] {
    return At(overrides_.byId, index, [&](const auto& it) {
      if (!kind || !id || !item) return READER_RES_FAILED;
      Fill(*item, it.second);
      return HandOut(kind, id, {it.second.kind, static_cast<std::uint32_t>(it.first)});
    });
  });
}

READER_RES CDisplayState::GetNamedItem(std::int32_t index, WideChar** path, DisplayOverride* item) {
  return Guarded([&] {
    return At(overrides_.byPath, index, [&](const auto& it) {
      if (!path || !item) return READER_RES_FAILED;
      Fill(*item, it.second);
      return HandOut(path, it.first);
    });
  });
}

CDisplayStateMgr::CDisplayStateMgr(CSolidWorksDoc& root)
    : isRead_(root.Get<CVisualState>().Result() == READER_RES_OK),
      read_(root.Get<CVisualState>().States()),
      links_(read_.links.begin(), read_.links.end()) {
  for (const VisualStateGroup& group : read_.groups) {
    for (const VisualStateItem& item : group.items) {
      Add(overrides_[item.displayState], group, item, root.Info().type == DocumentType::Part);
    }
  }
  for (auto& [id, overrides] : overrides_) {
    Sort(overrides.byId);
    Sort(overrides.byPath);
  }
  for (const auto& entry : read_.displayStates) states_.emplace_back(root, entry, overrides_[entry.id]);
}

READER_RES CDisplayStateMgr::GetDisplayStateCount(std::uint32_t* count) {
  return IfRead([&] { return HandOut(count, states_.size()); });
}

READER_RES CDisplayStateMgr::GetDisplayState(std::int32_t index, IDisplayState** state) {
  return IfRead([&] { return Item(states_, index, state); });
}

READER_RES CDisplayStateMgr::HasDisplayStateNumbers(std::uint8_t* numbered) {
  return IfRead([&] { return HandOut(numbered, read_.areLinked); });
}

READER_RES CDisplayStateMgr::GetDisplayStateNumber(std::uint32_t index, std::uint32_t* number) {
  HandOut(number, -1);
  if (!isRead_ || !read_.areLinked) return READER_RES_NOT_AVAILABLE;
  return At(read_.displayStates, index, [&](const auto& entry) { return HandOut(number, entry.number); });
}

READER_RES CDisplayStateMgr::GetLinkCount(std::uint32_t* count) {
  return IfRead([&] { return HandOut(count, links_.size()); });
}

READER_RES CDisplayStateMgr::GetLink(std::int32_t index, std::uint32_t* configurationId,
                                     std::uint32_t* displayStateId) {
  return IfRead([&] {
    return At(links_, index, [&](const auto& link) {
      return HandOut(configurationId, displayStateId, {static_cast<std::uint32_t>(link.first), link.second});
    });
  });
}
