#pragma once

#include <unordered_map>

#include "config/Config.h"

class CHeader;
class Session;

// Follows the bodies of a configuration through the atoms that they have been.
class BodyHistory {
 public:
  BodyHistory(Session& session, CConfig& config, const CHeader& header)
      : session_(session), config_(config), header_(header) {}

  const Atom* Find(std::int32_t id);
  // What the body is called; empty when the document does not know.
  std::u16string NameOf(const Atom& atom);
  // The atoms that the body has been, this one first.
  std::vector<const Atom*> Past(const Atom& atom);
  // The one that stands for the body in other places.
  const Atom* First(const Atom& atom);
  // The atoms that took part in making this one.
  std::vector<const Atom*> Sources(const Atom& atom);

 private:
  // Made when first asked for. There can be as many bodies as atoms, so nobody walks through them all.
  struct Index {
    explicit Index(const std::vector<Atom>& atoms);

    std::unordered_map<std::int32_t, const Atom*> byId;
    std::unordered_map<std::int32_t, const Atom*> firstOfGroup;
    std::unordered_map<std::int32_t, const Atom*> namedOfGroup;
    std::unordered_map<std::int32_t, std::vector<std::int32_t>> idsByFeature;  // in their order
    bool hasNames = false;
  };
  const Index& Known();
  const AtomChange* FindChange(const Atom& atom);
  // What the atom was before: as the configuration lists it, and as a change tells it.
  const Atom* Before(const Atom& atom);
  const Atom* Replaced(const AtomChange& change, const Atom& atom);

  Session& session_;
  CConfig& config_;
  const CHeader& header_;
  std::optional<Index> index_;
};
