/*
 * Reads drawn bodies and components from a stream and picks the looks that apply to them.
 * ListReader goes down from components to body lists, bodies, faces and their entries; each step
 * leaves the cursor where the next begins, so the order of reads is that of the stream. The class
 * names and the maps of looks and body lists are shared by all calls, because an object that was
 * read once is later only referred to by its place. Lists that refer to each other therefore need
 * the same reader.
 */
#include "display/Lists.h"

#include <algorithm>

#include "Features/scene/Lights.h"
#include "archive/LayoutText.h"
#include "platform/Lookup.h"

namespace {

// An empty place takes two bytes in the stream and a hundred in memory.
constexpr std::int32_t kMostEmptyPlaces = 100'000;
// Components are read by recursion, so a damaged stream must not be able to nest them without end.
constexpr int kDeepestComponent = 200;

}  // namespace

// A single entry counts whatever its display state, and its look may be null. Among several the
// search runs from the back and passes entries without a look: with states 1, 2, 1 the third
// answers for 1, or the first if the third has no look.
Look DrawnLook(const DisplayEntries& entries, std::int32_t displayState) {
  if (entries.size() == 1) return entries.front().look;
  const auto last = std::find_if(entries.rbegin(), entries.rend(), [&](const DisplayEntry& entry) {
    return entry.look && entry.displayState == displayState;
  });
  return last == entries.rend() ? nullptr : last->look;
}

// Unlike DrawnLook this searches from the front, takes entries for every state as a match and
// makes no exception for a single entry. The result points into the given entries, so it is valid
// only as long as they are unchanged.
const DisplayEntry* EntryOf(const DisplayEntries& entries, std::int32_t displayState) {
  const auto first = std::ranges::find_if(entries, [&](const DisplayEntry& entry) {
    return IfAvailable(entry.look) &&
           (entry.displayState == displayState || entry.displayState == DisplayEntry::kEveryState);
  });
  return first == entries.end() ? nullptr : &*first;
}

bool FindNewClass(CDataParser& in) {
  // The search runs on a copy, so the cursor stays where it was if nothing is found. On success it
  // stands before the tag, which is still to be read.
  for (CDataParser at = in; at.FindBytes(kNewClass); at.Skip(1)) {
    if (!PeekStoredTag(at).HasClassName()) continue;
    in = at;
    return true;
  }
  return false;
}

void ListReader::PassLights() {
  for (std::int32_t left = in_.Read<std::int16_t>(); left > 0 && in_; --left) {
    const ObjectTag tag = names_.Read(in_);
    if (!tag) continue;
    const auto known = std::ranges::find(kLightClasses, tag.className);
    // The length of an unknown light isn't known, so the rest has to be passed by searching. Its
    // own tag is already read: if the third of 5 is unknown, left is 3 and 2 remain to be counted.
    if (known == std::end(kLightClasses)) return PassUnknownLights(left - 1);
    // The index in the array becomes the kind, so both must keep the same order.
    const auto kind = LightKind(known - kLightClasses);
    ReadDrawnLight(in_, kind);
    if (kind == LightKind::Sun) in_.Pass("skip126 [>7000 f64*2]");
  }
}

// A look stands behind the lights. Those before it are counted: by the names of their classes, or as the
// rest, which have tags that can't be found.
void ListReader::PassUnknownLights(std::int32_t left) {
  constexpr std::int64_t kTextAt = 12;
  CDataParser end = in_;
  const auto isLook = [&] {
    CDataParser look = end;
    const StoredTag tag = ReadStoredTag(look);
    return tag && names_.ClassOf(tag) == "moVisualProperties_c" && look.HasAhead(kTextAt, kTextMarker);
  };
  while (end.Left() > 0 && !isLook()) end.Skip(1);
  // Lights that name a new class are read so that the class becomes known; those still left are
  // then only counted. With 3 left and 1 found, the count advances by 2.
  for (; left > 0 && FindNewClass(in_) && in_.Position() < end.Position(); --left) names_.Read(in_);
  names_.Advance(std::max(left, 0));
  // The search for classes may have run past the look, so the cursor is set back to it.
  in_.Seek(end.Position());
}

// A new object is read and stored under its place; otherwise the tag refers to one that was stored
// before.
Look ListReader::ReadLook() {
  const ObjectTag tag = names_.Read(in_);
  if (tag) return looks_[tag.place] = std::make_shared<VisualProperties>(ReadVisualProperties(in_));
  return Lookup(looks_, tag.place);
}

// Whether a body or a face follows.
bool ListReader::ReadPlace() {
  if (names_.Read(in_)) return true;
  // The count runs over all lists of this reader, so many short ones can't get round the limit
  // together.
  if (++emptyPlaces_ > kMostEmptyPlaces) in_.Fail();
  return false;
}

DisplayEntry ListReader::ReadEntry() {
  DisplayEntry entry;
  if (in_.Version() > 4100) in_.Read(&entry.displayState);
  entry.look = ReadLook();
  return entry;
}

DisplayFace ListReader::ReadFace() {
  if (!ReadPlace()) return {};
  DisplayFace face{{FacetRecord::PerVertex}, {}};
  // Without facets the stream has no record here, so nothing may be skipped either.
  if (source_ != WithoutFacets) face.facets = ReadFacetRecord(in_, source_ == DisplayList);
  const std::int32_t count = in_.Version() > 4100 ? in_.Read<std::int32_t>() : 1;
  in_.Times(count, [&] {
    DisplayEntry& entry = face.entries.emplace_back(ReadEntry());
    entry.look = IfAvailable(entry.look);
  });
  in_.Pass("[>3800 u32] [>4400 u32]");
  // The origins stand behind all the entries and name only the display state, so they are gathered
  // first and then joined to the entries.
  std::unordered_map<std::int32_t, DisplayEntry::Origin> origins;  // by display state
  in_.Times(in_.Version() > 4400 ? in_.Read<std::int32_t>() : 0, [&] {
    const auto displayState = in_.Read<std::int32_t>();
    in_.Read(&origins[displayState]);
  });
  for (DisplayEntry& entry : face.entries) {
    if (const auto it = origins.find(entry.displayState); it != origins.end()) entry.origin = it->second;
  }
  // The word comes later to faces without entries: in version 5500 it is there for a face with 2
  // entries but not for one with none.
  if (in_.Version() > (count == 0 ? 6000 : 5000)) in_.Skip(4);
  in_.Pass("[>11000 !u32(str) [>13000 u32] [>14000 u32]]");
  return face;
}

DisplayBody ListReader::ReadBody(std::uint32_t index) {
  if (!ReadPlace()) return {};
  DisplayBody body;
  in_.Times(in_.ReadCount(), [&] { body.faces.push_back(ReadFace()); });
  in_.Skip(4);
  // Old lists have no ids, so the bodies are numbered from 1 in their order.
  body.id = in_.Version() > 1950 ? in_.Read<std::uint32_t>() : index + 1;
  in_.Pass("[>1950 u32]");
  // Bodies have no entry up to version 2800, one up to 4100 and a counted list above that.
  if (in_.Version() > 2800 && in_.Version() <= 4100) body.entries.push_back(ReadEntry());
  in_.Times(in_.Version() > 4100 ? in_.Read<std::int32_t>() : 0, [&] {
    const auto displayState = in_.Read<std::int32_t>();
    // Without an object neither a look nor the 16 bytes follow, and the next item begins at once.
    if (!names_.Read(in_)) return;
    body.entries.push_back({displayState, ReadLook()});
    in_.Skip(16);
  });
  in_.Pass("[>3800 u32] [>8000 str] [>10000 u32]");
  return body;
}

BodyList ListReader::ReadBodyList() {
  BodyList list;
  in_.Times(in_.ReadCount(), [&] { list.bodies.push_back(ReadBody(list.bodies.size())); });
  if (!in_) return {};
  in_.Times(in_.Version() > 4100 ? in_.Read<std::int32_t>() : 1,
            [&] { list.entries.push_back(ReadEntry()); });
  ReadListEnd(list);
  return list;
}

void ListReader::ReadListEnd(BodyList& list) {
  in_.Pass("u32 [>1950 {u32: skip8}]");
  if (in_.Version() <= 3800) return;
  auto count = in_.Read<std::int32_t>();
  // Above version 9000 a first number other than 0 only tells that a word and the real count
  // follow; a 0 stands alone.
  if (in_.Version() > 9000 && count != 0) {
    in_.Skip(4);
    in_.Read(&count);
  }
  PassDecals(count, true);
  if (in_.Version() > 4100) in_.Read(&list.displayState);
  if (in_.Version() <= 4700) return;
  in_.Read(&count);
  PassDecals(count, false);
  if (count != 0) in_.Skip(8);
  in_.Pass("[>11000 u32 str skip84] [>12000 u32]");
  PassTypedItems();
  in_.Pass("[>14000 u8]");
}

void ListReader::PassDecals(std::int32_t count, bool areFirst) {
  in_.Times(count, [&] {
    in_.Pass("skip41 str skip5 {u32: u32} skip104 str skip22");
    if (areFirst) in_.Pass("[>14000 u32]");
    in_.Pass(R"(
        str*2 skip72 str skip16 str skip77
        [>4400 u32 str skip12 str skip68 [>5000 skip8 str] u32]
        [>13000 str*3 skip92 str] [>5000 u32])");
    if (areFirst) in_.Pass("[>14000 u32]");
    in_.Pass("{u32: skip16 [>4700 skip16]} [>4400 skip8] [>7000 skip8]");
  });
}

void ListReader::PassTypedItems() {
  in_.Pass(R"(
      [>12000 {u32:
        a:u32 ?a>=0(?a<=6(str skip12))
        ?a=1(skip24) ?a=2(skip112) ?a=3(skip208) ?a=4(skip116) ?a=5(str skip224 str*2 u32) ?a=6(skip48)}])");
}

DisplayComponent ListReader::ReadComponentHead() {
  DisplayComponent component;
  component.name = in_.ReadCString();
  component.placement = ReadPlacement(in_);
  in_.Pass("u8 skip80");  // with its box
  component.look = IfAvailable(ReadLook());
  in_.Pass("str skip12 str*2 u32 [>1950 {u32: u32}] [>2500 a:u32 ?a<6(skip8) ?a>6(skip8)] [>2800 f64]");
  if (in_.Version() > 3400) in_.Read(&component.state);
  in_.Pass(R"(
      [>3400 skip20] [>4100 skip8]
      [>4700 skip8 str*3 [>10000 str] u32 {u32: str {u32: str}} u32]
      [>6000 skip12] [>9000 skip8] [>10000 skip14] [>11000 u32 str] [>12000 u32])");
  PassTypedItems();
  in_.Pass("[>15000 {u32: skip12} str]");
  return component;
}

// Adds a component and then those inside it to the same vector, so a parent stands before its
// children.
void ListReader::ReadComponent(std::vector<DisplayComponent>& all, int depth) {
  if (!names_.Read(in_)) return;
  DisplayComponent component = ReadComponentHead();
  const ObjectTag tag = names_.Read(in_);
  const auto own = tag ? std::make_shared<BodyList>(ReadBodyList()) : nullptr;
  // After damage the component is kept only if its own list still has bodies.
  if (!in_ && (!own || own->bodies.empty())) return;
  if (own) {
    own->number = tag.place + 1;
    bodyLists_[tag.place] = own;
  }
  // This finds the list just read as well as an earlier one that the tag refers to.
  if (const auto it = bodyLists_.find(tag.place); it != bodyLists_.end()) component.bodies = it->second;
  // It is added before its children are read, so damage in them doesn't lose it.
  all.push_back(std::move(component));

  in_.Pass("[>3100 u32]");
  if (in_.Version() > 3400) ReadComponents(all, depth + 1);
  in_.Pass("[>4400 obj u16] [>3400 u16] [>3800 [<4700 u32]]", names_);
  if (in_.Version() > 3800) PassDecals(in_.Read<std::int32_t>(), true);
  if (in_.Version() > 4100) {
    const auto displayState = in_.Read<std::int32_t>();
    // The word is read in any case but set only on a list that was read here, not on one of an
    // earlier component. The component shares the list, so it sees the change.
    if (own) own->displayState = displayState;
  }
  in_.Pass("[>4400 {u32: u32}]");
}

void ListReader::ReadComponents(std::vector<DisplayComponent>& all, int depth) {
  if (depth > kDeepestComponent) in_.Fail();
  in_.Times(in_.ReadCount(), [&] { ReadComponent(all, depth); });
}

std::vector<DisplayComponent> ListReader::ReadComponents() {
  std::vector<DisplayComponent> all;
  ReadComponents(all, 0);
  return all;
}
