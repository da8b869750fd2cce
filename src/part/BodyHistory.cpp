#include "part/BodyHistory.h"

#include <algorithm>
#include <set>

#include "platform/Text.h"
#include "streams/Header.h"

namespace {

bool AreOneBody(const Atom& a, const Atom& b) { return a.group == b.group && a.group != 0; }

// The atom that the feature replaced with this one.
const Atom* Replaced(const AtomChange& change, const Atom& atom) {
  if (change.made.size() == 1 && change.used.size() == 1) return change.used.front();
  for (const Atom* used : change.used) {
    if (AreOneBody(*used, atom)) return used;
  }
  return nullptr;
}

}  // namespace

const Atom* BodyHistory::Find(std::int32_t id) {
  const auto atom = std::ranges::find(config_.Atoms(), id, &Atom::id);
  return atom == config_.Atoms().end() ? nullptr : &*atom;
}

const AtomChange* BodyHistory::FindChange(const Atom& atom) {
  const auto change = config_.AtomChanges().find(atom.feature);
  return change == config_.AtomChanges().end() ? nullptr : &change->second;
}

std::vector<const Atom*> BodyHistory::Past(const Atom& atom) {
  std::vector<const Atom*> past;
  std::set<const Atom*> seen;
  for (const Atom* at = &atom; at && seen.insert(at).second;) {
    past.push_back(at);
    const AtomChange* change = FindChange(*at);
    at = change ? Replaced(*change, *at) : nullptr;
  }
  return past;
}

const Atom* BodyHistory::First(const Atom& atom) {
  const std::vector<Atom>& atoms = config_.Atoms();
  if (atom.group == 0) return atoms.size() == 1 ? &atom : nullptr;
  const Atom* first = &atom;
  for (const Atom& other : atoms) {
    if (AreOneBody(other, atom) && other.id < first->id) first = &other;
  }
  return first;
}

std::vector<const Atom*> BodyHistory::Sources(const Atom& atom) {
  const AtomChange* change = FindChange(atom);
  if (!change) return {};
  if (change->made.size() != change->used.size() && (change->made.size() == 1 || change->used.size() == 1)) {
    return change->used;
  }
  const Atom* replaced = Replaced(*change, atom);
  return replaced ? std::vector{replaced} : std::vector<const Atom*>();
}

std::u16string BodyHistory::NameOf(const Atom& atom) {
  // A name that the user gave stays with the body.
  const std::vector<Atom>& atoms = config_.Atoms();
  if (std::ranges::any_of(atoms, [](const Atom& other) { return !other.name.empty(); })) {
    for (const Atom* past : Past(atom)) {
      if (!past->name.empty()) return past->name;
    }
    for (const Atom& other : atoms) {
      if (AreOneBody(other, atom) && !other.name.empty()) return other.name;
    }
  }
  const HeaderObject* feature = header_.Find(atom.lastFeature);
  if (!feature) return {};
  // Several that one feature made are numbered.
  const auto isSibling = [&](const Atom& other) { return other.feature == atom.feature; };
  if (atom.lastFeature != atom.feature || std::ranges::count_if(atoms, isSibling) == 1) return feature->name;
  const auto number = std::ranges::count_if(
      atoms, [&](const Atom& other) { return isSibling(other) && other.id <= atom.id; });
  return feature->name + u'[' + ToWide(number) + u']';
}
