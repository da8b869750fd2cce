#include "config/Atoms.h"

#include <algorithm>
#include <map>

#include "archive/ClassNames.h"
#include "config/FeatureHead.h"
#include "streams/Header.h"

namespace {

constexpr std::string_view kClass = "moAtom_c";

void ReadIds(CDataParser& in, Atom& atom) {
  in.Read(&atom.id);
  atom.isPast = in.Read<std::uint32_t>() != 0;
  in.Read(&atom.lastFeature);
  in.Read(&atom.feature);
  in.Skip(8);
  atom.isHidden = in.Read<std::uint32_t>() == 1;
  in.Skip(8);
  if (in.Version() >= 2500) in.Read(&atom.group);
}

// Since version 4401 one list holds them.
std::vector<Atom> ReadAtomList(CDataParser in) {
  std::vector<Atom> atoms;
  if (!in.FindClassHeader(kClass)) return atoms;
  in.Back(10 + kClass.size());
  ClassNames names = ClassNames::InMidStream();
  std::int32_t objects = 0;
  in.Times(in.Read<std::uint32_t>(), [&] {
    Atom atom;
    atom.object = names.Read(in, kClass).place;
    objects = atom.object + 1;
    if (names.Read(in)) {
      atom.name = in.ReadCString();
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
  constexpr std::uint8_t kText[] = {0xFF, 0xFE, 0xFF};
  const std::int64_t end = in.Position();
  if (!in.FindBytesBackward(kText)) return {};
  std::u16string text = in.ReadCString();
  return in.Position() == end ? text : std::u16string();
}

// Before, each feature's record held those that the feature made. They are told by their values.
std::vector<Atom> FindAtoms(CDataParser in, const CHeader& header) {
  constexpr std::uint8_t kNone[] = {0xFF, 0xFF, 0xFF, 0xFF};
  std::vector<Atom> atoms;
  if (!in.FindClassHeader(kClass)) return atoms;
  for (; in.FindBytes(kNone); in.Skip(1)) {
    CDataParser at = in;
    at.Pass("skip12 [>2500 skip4 [<3800 skip2] [=3400 skip4]]");
    Atom atom;
    ReadIds(at, atom);
    if (!at || atom.id <= 0 || !header.Find(atom.lastFeature) || !header.Find(atom.feature)) continue;
    CDataParser name = in;
    name.Back(8);
    atom.name = TextBefore(name);
    atoms.push_back(std::move(atom));
  }
  return atoms;
}

// References to objects that were read before: their numbers.
std::vector<std::uint32_t> ReadReferences(CDataParser& in, std::int64_t count) {
  std::vector<std::uint32_t> numbers;
  in.Times(count, [&] {
    const auto number = in.Read<std::uint16_t>();
    numbers.push_back(number == 0x7FFF ? in.Read<std::uint32_t>() : number);
  });
  return numbers;
}

}  // namespace

std::vector<Atom> ReadAtoms(CDataParser in, const CHeader& header) {
  return in.Version() > 4400 ? ReadAtomList(in) : FindAtoms(in, header);
}

std::vector<AtomChange> ReadAtomChanges(CDataParser in, const std::vector<Atom>& atoms,
                                        const CHeader& header) {
  std::map<std::uint32_t, const Atom*> byNumber;
  std::map<std::int32_t, std::uint16_t> countByFeature;
  for (const Atom& atom : atoms) {
    if (atom.object != 0) byNumber[atom.object] = &atom;
    ++countByFeature[atom.feature];
  }
  const auto read = [&](CDataParser& in, std::int64_t count) {
    std::vector<const Atom*> found;
    for (const std::uint32_t number : ReadReferences(in, count)) {
      if (const auto atom = byNumber.find(number); atom != byNumber.end()) found.push_back(atom->second);
    }
    return found;
  };
  std::vector<AtomChange> changes;
  if (byNumber.empty()) return changes;
  for (const auto& [id, count] : countByFeature) {
    const HeaderObject* feature = header.Find(id);
    CDataParser record = in;
    if (!feature || !FindFeature(record, *feature)) continue;
    const auto isOfFeature = [&](const Atom* atom) { return atom->feature == id; };
    // u32 1, the atoms that it made; u32 1, those that it used, or u32 0
    const std::uint8_t start[] = {
        1, 0, 0, 0, static_cast<std::uint8_t>(count), static_cast<std::uint8_t>(count >> 8)};
    for (; record.FindBytes(start); record.Skip(1)) {
      CDataParser lists = record;
      lists.Skip(sizeof start);
      AtomChange change;
      change.made = read(lists, count);
      if (std::count_if(change.made.begin(), change.made.end(), isOfFeature) != count) continue;
      if (lists.Read<std::uint32_t>() != 0) change.used = read(lists, lists.Read<std::int16_t>());
      changes.push_back(std::move(change));
      break;
    }
  }
  return changes;
}
