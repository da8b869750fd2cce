/*
 * Fills string arrays and maps from the archive, and ties class names to types or layouts. When
 * the data end within a list, what was read before stays.
 */
#include "archive/Collections.h"

#include "archive/LayoutText.h"

void su_CStringArray::Serialize(su_CArchive& in) {
  in.Times(in.Read<std::uint16_t>(), [&] { texts.push_back(in.ReadCString()); });
}

void su_CMapStringToString::Serialize(su_CArchive& in) {
  in.Times(in.ReadCount(), [&] {
    // Read in a statement of its own, as the order in which arguments are evaluated is not fixed.
    std::u16string key = in.ReadCString();
    pairs.emplace_back(std::move(key), in.ReadCString());
  });
}

namespace {

// Without a creator, a record becomes a plain su_CObject that passes over its layout.
constexpr RecordClass kCollectionsRows[] = {
    {"su_CObList", "", Create<su_CObList>},
    {"suObList", "", Create<su_CObList>, 0, "su_CObList"},
    {"su_CObArray", "", Create<su_CObList>},
    {"suObArray", "", Create<su_CObList>, 0, "su_CObArray"},
    {"su_CStringArray", "", Create<su_CStringArray>, 0, {}, 0},
    {"su_CMapStringToString", "", Create<su_CMapStringToString>, 0, {}, 0},
    {"su_CWordArray", "{u16: u16}", nullptr, 0, {}, 0},
    {"su_CDWordArray", "{u16: u32}", nullptr, 0, {}, 0},
    {"suUIntArray", "a:u32 u32 {a: u32}"},
    {"suHyperlink_c", "", Create<suHyperlink_c>},
};
const RecordFamily kCollectionsFamily(kCollectionsRows);

}  // namespace
