#include "objects/topology/PersistentIds.h"

#include <algorithm>

#include "objects/Host.h"

namespace {

bool IsComplete(const IdList& ids) {
  return ids.size() >= 4 && ids[0] > 0 && ids[1] > 0 && ids[2] > 0 && ids[3] == 0;
}

}  // namespace

IdList ReadIds(PsTag entity, const char* definition) {
  const auto attributes = Kernel::IntegerAttributes(entity, definition);
  if (attributes.empty()) return {};
  IdList found;
  for (const IdList& ids : attributes.front()) {
    if (ids.size() == 1 || (ids.size() >= 4 && found.empty())) found = ids;
  }
  return found;
}

std::vector<IdList> ReadIdGroups(PsTag entity, const char* definition) {
  std::vector<IdList> groups;
  for (const Kernel::IntegerFields& fields : Kernel::IntegerAttributes(entity, definition)) {
    const auto ids = std::find_if(fields.begin(), fields.end(), IsComplete);
    if (ids != fields.end()) groups.push_back(*ids);
  }
  std::stable_sort(groups.begin(), groups.end(),
                   [](const IdList& a, const IdList& b) { return a[1] < b[1]; });
  return groups;
}

READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const std::vector<IdList>& lists) {
  if (!count || !groups) return READER_RES_FAILED;
  std::vector<PersistentIdGroup> handedOut;
  for (const IdList& ids : lists) {
    handedOut.push_back({static_cast<std::int32_t>(ids.size()),
                         static_cast<std::uint32_t*>(CopyForHost(ids.data(), ids.size() * sizeof(ids[0])))});
  }
  return HandOut(count, groups, handedOut);
}
