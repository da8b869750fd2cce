#include "config/bodies/Atoms.h"

#include <algorithm>
#include <map>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "archive/Names.h"
#include "config/Header.h"
#include "platform/Lookup.h"

namespace {

constexpr std::string_view kClass = "moAtom_c";

// Whether the fields have values that an atom has.
bool ReadIds(CDataParser& in, Atom& atom) {
  in.Read(&atom.id);
  const auto isPast = in.Read<std::uint32_t>();
  in.Read(&atom.lastFeature);
  in.Read(&atom.feature);
  in.Skip(8);
  const auto isHidden = in.Read<std::uint32_t>();
  in.Skip(4);
  std::int32_t none = -1;
  if (in.Version() >= 2500) {
    in.Read(&none);
    in.Read(&atom.group);
  }
  atom.isPast = isPast != 0;
  atom.isHidden = isHidden == 1;
  return in && atom.id > 0 && isPast <= 1 && isHidden <= 1 && none == -1;
}

// Since version 4401 one list holds them.
std::vector<Atom> ReadAtomList(CDataParser in) {
  std::vector<Atom> atoms;
  if (!in.FindClassTag(kClass)) return atoms;
  in.Back(sizeof(std::uint32_t));
  ClassNames names = ClassNames::InMidStream();
  std::int32_t objects = 0;
  in.Times(in.Read<std::uint32_t>(), [&] {
    Atom atom;
    atom.object = names.Read(in, kClass).place;
    objects = atom.object + 1;
    if (names.Read(in)) {
      atom.name = CutName(in.ReadCString());
      ++objects;
    }
    in.Pass("skip16 [>9000 str] skip8 [>5000 skip4]");
    ReadIds(in, atom);
    in.Skip(12);
    atoms.push_back(std::move(atom));
  });
  if (!in) return {};
  // The second atom told the number of the class, and with it all others.
  for (Atom& atom : atoms) atom.object = names.Next() == 0 ? 0 : atom.object + names.Next() - objects;
  return atoms;
}

// The text that ends at this place; empty when there is none.
std::u16string TextBefore(CDataParser in) {
  constexpr std::int64_t kLongest = 1000;
  const std::int64_t end = in.Position();
  if (!in.FindBytesBackward(kTextMarker, end - kLongest)) return {};
  std::u16string text = in.ReadCString();
  return in.Position() == end ? text : std::u16string();
}

// Before, each feature's record held those that the feature made. They are told by their values.
std::vector<Atom> FindAtoms(CDataParser in, const CHeader& header) {
  constexpr std::uint8_t kNone[] = {0xFF, 0xFF, 0xFF, 0xFF};
  std::vector<Atom> atoms;
  if (!in.FindClassHeader(kClass)) return atoms;
  const auto isFeature = [&](std::int32_t id) { return id > 0 && header.Find(id); };  // 0 is the document
  for (; in.FindBytes(kNone); in.Skip(1)) {
    CDataParser at = in;
    at.Pass("skip12 [>2500 skip4 [<3800 skip2] [=3400 skip4]]");
    Atom atom;
    if (!ReadIds(at, atom) || !isFeature(atom.lastFeature) || !isFeature(atom.feature)) continue;
    CDataParser name = in;
    name.Back(8);
    atom.name = TextBefore(name);
    atoms.push_back(std::move(atom));
  }
  return atoms;
}

using AtomsByObject = std::map<std::uint32_t, const Atom*>;

// Reads references as long as they are to atoms.
std::vector<const Atom*> ReadReferences(CDataParser& in, int count, const AtomsByObject& atoms) {
  std::vector<const Atom*> references;
  while (std::ssize(references) < count) {
    const StoredTag tag = ReadStoredTag(in);
    const Atom* atom = tag.IsReference() ? Lookup(atoms, tag.number) : nullptr;
    if (!atom) break;
    references.push_back(atom);
  }
  return references;
}

}  // namespace

std::vector<Atom> ReadAtoms(CDataParser in, const CHeader& header) {
  return in.Version() > 4400 ? ReadAtomList(in) : FindAtoms(in, header);
}

std::map<std::int32_t, AtomChange> ReadAtomChanges(CDataParser in,
                                                   const std::map<std::int32_t, std::int64_t>& features,
                                                   const std::vector<Atom>& atoms) {
  AtomsByObject byObject;
  std::map<std::int32_t, int> counts;  // by feature
  for (const Atom& atom : atoms) {
    if (atom.object == 0) continue;
    byObject[atom.object] = &atom;
    ++counts[atom.feature];
  }
  // Somewhere behind its place, a feature has u32 1 and all atoms that it made, then u32 1 and those that it
  // used, or u32 0.
  constexpr std::uint8_t kStart[] = {1, 0, 0, 0};
  std::map<std::int32_t, AtomChange> changes;
  std::int64_t referencesLeft = in.Size();  // hostile lists could begin all over each other
  for (; changes.size() < counts.size() && referencesLeft > 0 && in.FindBytes(kStart); in.Skip(1)) {
    CDataParser at = in;
    at.Skip(sizeof kStart);
    const auto count = at.Read<std::uint16_t>();
    AtomChange change{ReadReferences(at, count, byObject), {}};
    referencesLeft -= std::ssize(change.made);
    if (change.made.empty() || change.made.size() < count) continue;
    const std::int32_t feature = change.made.front()->feature;
    const auto place = features.find(feature);
    if (counts[feature] != count || place == features.end() || place->second > in.Position()) continue;
    if (!std::ranges::all_of(change.made, [&](const Atom* atom) { return atom->feature == feature; }))
      continue;
    if (at.Read<std::uint32_t>() != 0) change.used = ReadReferences(at, at.Read<std::int16_t>(), byObject);
    referencesLeft -= std::ssize(change.used);
    changes.emplace(feature, std::move(change));
  }
  return changes;
}
