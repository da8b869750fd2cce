#include "part/BodyHistory.h"

#include <algorithm>
#include <set>

#include "config/Header.h"
#include "document/Session.h"
#include "platform/Lookup.h"
#include "platform/Text.h"

namespace {

bool AreOneBody(const Atom& a, const Atom& b) { return a.group == b.group && a.group != 0; }

// The used atom that is of the same body.
const Atom* InGroup(const AtomChange& change, const Atom& atom) {
  const auto used = std::ranges::find_if(change.used, [&](const Atom* it) { return AreOneBody(*it, atom); });
  return used == change.used.end() ? nullptr : *used;
}

}  // namespace

BodyHistory::Index::Index(const std::vector<Atom>& atoms) {
  for (const Atom& atom : atoms) {
    byId.emplace(atom.id, &atom);
    idsByFeature[atom.feature].push_back(atom.id);
    hasNames |= !atom.name.empty();
    if (atom.group == 0) continue;
    const Atom*& first = firstOfGroup.emplace(atom.group, &atom).first->second;
    if (atom.id < first->id) first = &atom;
    if (!atom.name.empty()) namedOfGroup.emplace(atom.group, &atom);
  }
  for (auto& [feature, ids] : idsByFeature) std::ranges::sort(ids);
}

const BodyHistory::Index& BodyHistory::Known() {
  if (!index_) index_.emplace(config_.Atoms());
  return *index_;
}

const Atom* BodyHistory::Find(std::int32_t id) { return Lookup(Known().byId, id); }

const AtomChange* BodyHistory::FindChange(const Atom& atom) {
  return FindValue(config_.AtomChanges(), atom.feature);
}

const Atom* BodyHistory::Before(const Atom& atom) {
  const std::optional<std::int32_t> id = config_.AtomBefore(atom.id);
  return id ? Find(*id) : nullptr;
}

const Atom* BodyHistory::Replaced(const AtomChange& change, const Atom& atom) {
  if (change.made.size() != change.used.size()) return InGroup(change, atom);
  if (change.used.size() == 1) return change.used.front();
  const Atom* before = Before(atom);
  return before ? before : InGroup(change, atom);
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
  if (atom.group == 0) return config_.Atoms().size() == 1 ? &atom : nullptr;
  return Lookup(Known().firstOfGroup, atom.group);
}

std::vector<const Atom*> BodyHistory::Sources(const Atom& atom) {
  const AtomChange* change = FindChange(atom);
  if (!change || change->used.empty()) return {};
  if (change->made.size() == 1 || change->used.size() == 1) return change->used;
  const Atom* source = change->made.size() == change->used.size() ? Replaced(*change, atom) : Before(atom);
  return source ? std::vector{source} : std::vector<const Atom*>();
}

std::u16string BodyHistory::NameOf(const Atom& atom) {
  // A name that the user gave stays with the body.
  if (Known().hasNames) {
    const std::vector<const Atom*> all = Past(atom);
    session_.Spend(all.size() * sizeof(Atom));
    for (const Atom* past : all) {
      if (!past->name.empty()) return past->name;
    }
    if (const Atom* named = Lookup(Known().namedOfGroup, atom.group)) return named->name;
  }
  const HeaderObject* feature = header_.Find(atom.lastFeature);
  if (!feature) return {};
  // Several that one feature made are numbered.
  const std::vector<std::int32_t>& siblings = Known().idsByFeature.at(atom.feature);
  if (atom.lastFeature != atom.feature || siblings.size() == 1) return feature->name;
  const auto number = std::ranges::upper_bound(siblings, atom.id) - siblings.begin();
  return feature->name + u'[' + ToWide(number) + u']';
}
