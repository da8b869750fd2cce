/*
 * Passes over the drawing data of annotations without keeping it, so that the reader ends up
 * behind it. A table maps the kind of an item to the layout of its data, and a second list holds
 * the kinds that have none. PassDisplayItems skips a fixed head and hands over to
 * PassDisplayItemList, which calls PassDisplayItem for one item after another.
 */
#include "Features/drawing/DisplayItems.h"

#include <algorithm>

#include "archive/Archive.h"
#include "archive/LayoutText.h"
#include "platform/Lookup.h"

namespace {

constexpr std::uint32_t kGroup = 19;  // its items follow it

constexpr struct Item {
  std::uint32_t kind;
  Layout layout;
} kItems[] = {
    {1, "skip32"},
    {2, "skip100"},
    {3, "skip136"},
    {4, "skip49"},
    {5, "{u32: skip24} [>4700 u32]"},
    {6, "u32 {u32: skip24}"},
    {9, "skip30 [>6000 u32]"},
    {10, "skip32 str skip16"},
    {11, "str"},
    {12, "skip18 str"},
    {13, "skip120 [>4400 skip20]"},
    {18, "skip24 ?u32(transform) skip12 str ?u16({u32: u32}) [>7000 u32] [>9000 f64]"},
    {kGroup, "skip24 ?u32(transform) skip16 str*2"},
    {23, "[>4100 skip12] str [>7000 u32] [>9000 u32] [>13000 str]"},
    {24, "skip36"},
    {25, "u32"},
    {26, "u32"},
    {28, "skip76"},
    {29, "skip8 a:u32 !a(str) ?a({a: u32 {u32: u32} {u32: skip24} {u32: str skip8 str*4}} skip8 str*4)"},
    {30, "skip28"},
    {32, "skip36"},
    {33, "skip48"},
    {100, "skip52"},
    {101, "skip100"},
    {108, "u32"},
    {116, "skip36"},
};
constexpr std::uint32_t kWithoutData[] = {16, 17, 20, 21, 22, 27, 106, 107, 109, 110};

constexpr RecordClass kDisplayItemsRows[] = {
    {"moTextInsObjDispData_c", "", Create<ReadBy<PassDisplayItems>>},
};
const RecordFamily kDisplayItemsFamily(kDisplayItemsRows);

}  // namespace

// An unknown kind consumes nothing, so the caller reads on from the same place.
bool PassDisplayItem(CDataParser& in, std::uint32_t kind) {
  const Item* item = FindItem(kItems, kind, &Item::kind);
  if (item) in.Pass(item->layout);
  return item || IsAmong(kind, kWithoutData);
}

void PassDisplayItems(su_CArchive& in) {
  in.Skip(94);
  PassDisplayItemList(in);
}

bool PassDisplayItemList(su_CArchive& in) {
  bool areKnown = true;
  for (std::int64_t left = in.Read<std::int16_t>(); left > 0 && in; --left) {
    in.Skip(4);
    const auto kind = in.Read<std::uint32_t>();
    areKnown &= PassDisplayItem(in, kind);
    // A group's items stand in the same flat list, so their number is added to what is left. With
    // 3 left at a group of 2, left becomes 5 and then 4: two siblings and two items of the group.
    // A negative number adds nothing.
    if (kind == kGroup && in.Version() > 14000) left += std::max(in.Read<std::int32_t>(), 0);
  }
  return areKnown;
}
