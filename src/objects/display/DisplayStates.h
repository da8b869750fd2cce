#pragma once

#include <deque>

#include "api/Display.h"
#include "objects/Host.h"
#include "streams/looks/VisualState.h"

// What one display state says of the things in it, in the order of their ids and their paths.
struct Overrides {
  struct Item {
    std::uint32_t kind;
    bool isHidden;
    Look look;
  };
  std::vector<std::pair<std::int32_t, Item>> byId;
  std::vector<std::pair<std::u16string_view, Item>> byPath;
};

class CDisplayState final : public IDisplayState, private HostObject {
 public:
  CDisplayState(CSolidWorksDoc& root, const visStateKeyData_c::Entry& entry, const Overrides& overrides);

  READER_RES GetName(WideChar** name) override { return Give(name, entry_.name); }
  READER_RES GetId(std::uint32_t* id) override { return HandOut(id, entry_.id); }
  READER_RES GetItemCount(std::uint32_t* count) override { return HandOut(count, overrides_.byId.size()); }
  READER_RES GetItem(std::int32_t index, std::uint32_t* kind, std::uint32_t* id,
                     DisplayOverride* item) override;
  READER_RES GetNamedItemCount(std::uint32_t* count) override {
    return HandOut(count, overrides_.byPath.size());
  }
  READER_RES GetNamedItem(std::int32_t index, WideChar** path, DisplayOverride* item) override;

 private:
  void Fill(DisplayOverride& out, const Overrides::Item& item);

  CSolidWorksDoc& root_;
  const visStateKeyData_c::Entry& entry_;
  const Overrides& overrides_;
};

class CDisplayStateMgr final : public IDisplayStateMgr {
 public:
  explicit CDisplayStateMgr(CSolidWorksDoc& root);

  READER_RES GetDisplayStateCount(std::uint32_t* count) override;
  READER_RES GetDisplayState(std::int32_t index, IDisplayState** state) override;
  READER_RES HasDisplayStateNumbers(std::uint8_t* numbered) override;
  READER_RES GetDisplayStateNumber(std::uint32_t index, std::uint32_t* number) override;
  READER_RES GetLinkCount(std::uint32_t* count) override;
  READER_RES GetLink(std::int32_t index, std::uint32_t* configurationId,
                     std::uint32_t* displayStateId) override;

 private:
  template <class Operation>
  READER_RES IfRead(Operation operation) const {
    return isRead_ ? operation() : READER_RES_FAILED;
  }

  bool isRead_;
  const VisualStates& read_;
  std::vector<std::pair<std::int32_t, std::uint32_t>> links_;
  std::map<std::uint32_t, Overrides> overrides_;  // by the id of the display state
  std::deque<CDisplayState> states_;
};
