#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "archive/DataParser.h"

class CHeader;

// A body at one moment of the model's history: a feature that changes a body makes a new atom of it. The last
// ones are the bodies of the configuration; the kernel keeps their ids in the attribute "ATOM_ID_2001".
struct Atom {
  std::int32_t id = 0;
  std::u16string name;  // given by the user, mostly empty
  bool isPast = false;  // another one took its place
  bool isHidden = false;
  std::int32_t lastFeature = 0;  // that changed the body; the body is called after it
  std::int32_t feature = 0;      // that made the atom
  std::int32_t group = 0;        // the same for the atoms of one body; 0: none
  std::uint32_t object = 0;      // its number in the archive; 0: unknown
};

// Reads a configuration's main stream; nothing when it is damaged.
std::vector<Atom> ReadAtoms(CDataParser in, const CHeader& header);

// Which atoms a feature made, and out of which.
struct AtomChange {
  std::vector<const Atom*> made;
  std::vector<const Atom*> used;
};

// Reads a configuration's resolved features, whose places are known. By feature, as those are.
std::map<std::int32_t, AtomChange> ReadAtomChanges(CDataParser in,
                                                   const std::map<std::int32_t, std::int64_t>& features,
                                                   const std::vector<Atom>& atoms);
