/*
 * Reads the id lists that kernel attributes hold, compares them with lists stored in documents,
 * and copies them for a host. The constructor sorts out complete lists, and MatchIdPath follows a
 * derived list back to its origin by recursion.
 */
#include "objects/topology/PersistentIds.h"

#include <algorithm>

#include "objects/Host.h"

namespace {

using Ids = std::span<const std::int32_t>;

// {10, 5, 2, 0} is complete, {10, 5, 0, 0} is not.
bool IsComplete(const IdList& ids) {
  return ids.size() >= 4 && ids[0] > 0 && ids[1] > 0 && ids[2] > 0 && ids[3] == 0;
}

// Lists that repeat their ids could be compared in ever more ways, so the tries are counted.
bool Match(Ids ids, Ids stored, int& triesLeft) {
  constexpr std::int32_t kSimpleSurface = 77;
  constexpr std::size_t kFeature = 3;  // the ids of a feature, in a stored list
  if (--triesLeft < 0 || ids.size() < 3 || stored.size() < 2 || stored[0] != ids[1] || stored[1] != ids[2]) {
    return false;
  }
  const bool areDerived = ids.size() >= 9 && stored.size() >= 7;
  if (!areDerived) {
    const auto [rest, storedRest] = std::ranges::mismatch(ids.subspan(1), stored);
    // The stored list lacks the leading kind; for kind 77 it may also run on longer.
    return rest == ids.end() && (storedRest == stored.end() || ids[0] == kSimpleSurface);
  }
  // Both go on with the list of the origin: the feature's own values stand before it in the one, and behind
  // it in the other.
  const Ids origin = stored.subspan(kFeature);
  for (std::size_t at = 1; at + 1 < ids.size(); ++at) {
    if (ids[at] != origin[0] || ids[at + 1] != origin[1]) continue;
    const bool hasValue = at >= 6;
    // Starts one before the hit, at the origin's kind. For {9, 5, 2, 0, 0, 7, 8, 3, 1, 0} and {5,
    // 2, 0, 3, 1, 0, 7} the hit is at 7, {8, 3, 1, 0} matches {3, 1, 0}, and the value 7 agrees.
    if (Match(ids.subspan(at - 1), origin.first(origin.size() - hasValue), triesLeft)) {
      return stored.back() == (hasValue ? ids[at - 2] : ids.back());
    }
  }
  return false;
}

}  // namespace

PersistentIds::PersistentIds(PsTag entity, const char* definition) {
  std::vector<Kernel::IntegerFields> attributes = Kernel::IntegerAttributes(entity, definition);
  areThere = !attributes.empty();
  if (!areThere) return;
  for (const IdList& ids : attributes.front()) {
    // A list of one id replaces a longer one. This loop copies, and must run before the next one
    // moves lists away.
    if (ids.size() == 1 || (ids.size() >= 4 && first.empty())) first = ids;
  }
  for (Kernel::IntegerFields& fields : attributes) {
    auto field = std::ranges::find_if(fields, IsComplete);
    if (field == fields.end()) continue;
    groups.push_back(std::move(*field));
    while (++field != fields.end()) secondary.emplace_back(FeatureOf(groups.back()), std::move(*field));
  }
  if (groups.size() > 1) std::ranges::stable_sort(groups, {}, FeatureOf);
}

std::vector<IdList> Copy(const IdListRefs& lists) {
  std::vector<IdList> copies;
  for (const IdList* list : lists) copies.push_back(*list);
  return copies;
}

bool MatchIdPath(Ids ids, Ids stored) {
  // Shared by the whole recursion; when used up, the answer is no match.
  int triesLeft = 200;
  return Match(ids, stored, triesLeft);
}

READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const IdListRefs& lists) {
  if (!count || !groups) return READER_RES_FAILED;
  std::vector<PersistentIdGroup> handedOut;
  for (const IdList* ids : lists) {
    void* values = CopyForHost(ids->data(), std::span(*ids).size_bytes());
    handedOut.push_back({static_cast<std::int32_t>(ids->size()), static_cast<std::uint32_t*>(values)});
  }
  return HandOut(count, groups, handedOut);
}

READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const std::vector<IdList>& lists) {
  IdListRefs refs;
  for (const IdList& ids : lists) refs.push_back(&ids);
  return HandOut(count, groups, refs);
}
