/*
 * Reads selection sets as three nested records: a folder holds sets, a set holds items, and an
 * item holds the entity that it wraps. Both lists keep their stored count and append just the
 * children that were read as the expected class.
 */
#include "Features/references/SelectionSets.h"

#include "Features/references/ComponentEntities.h"
#include "archive/LayoutText.h"

namespace {

// Takes a negative count as 0: a stored -1 would otherwise become 4294967295 in the unsigned
// result.
std::uint32_t ReadCount(CDataParser& in) { return std::max<std::int16_t>(in.Read<std::int16_t>(), 0); }

}  // namespace

void moSelectionItemData_c::Serialize(su_CArchive& in) {
  in.Pass("itemhead");
  if (const auto* wrapper = in.ReadIf<moXRef_w>()) entity = wrapper->Entity();
}

void moSelectionSetData_c::Serialize(su_CArchive& in) {
  in.Pass("itemhead u32");
  set.name = in.ReadCString();
  in.Pass("[>14000 u16]");
  set.count = ReadCount(in);
  in.Times(set.count, [&] {
    if (const auto* item = in.ReadIf<moSelectionItemData_c>("moSelectionItemData_c"))
      set.items.push_back(item->entity);
  });
}

void moSelectionSetFolder_c::Serialize(su_CArchive& in) {
  in.Pass("feature folder");
  SelectionSets read{ReadCount(in), {}};
  in.Times(read.count, [&] {
    if (const auto* data = in.ReadIf<moSelectionSetData_c>("moSelectionSetData_c"))
      read.sets.push_back(data->set);
  });
  // After a failed read `sets` stays unset, so a partly read folder isn't taken for a whole one.
  if (in) sets = std::move(read);
  in.Pass("u32");
}
