#pragma once

#include <span>
#include <vector>

#include "Features/references/EntityReference.h"
#include "api/Topology.h"
#include "document/kernel/Kernel.h"

// Documents number their bodies, faces and edges in integer attributes of the kernel's entities.
inline constexpr char kAtomId[] = "ATOM_ID_2001";
inline constexpr char kFaceId[] = "FACE_ID_2001";
inline constexpr char kEdgeId[] = "EDGE_PERM_ID_2001";

// The id of the feature in a list that has one.
inline std::int32_t FeatureOf(const IdList& ids) { return ids[1]; }

// What the attributes of one definition say of an entity. One that several features made has several.
struct PersistentIds {
  PersistentIds(PsTag entity, const char* definition);

  bool areThere = false;
  IdList first;                // the list of the first attribute, complete or not
  std::vector<IdList> groups;  // the complete list of each attribute, in the order of their features
  std::vector<std::pair<std::int32_t, IdList>> secondary;  // the fields behind each, with its feature
};

// Lists that belong to the faces and edges of a body, and live as long as these.
using IdListRefs = std::vector<const IdList*>;
std::vector<IdList> Copy(const IdListRefs& lists);

// Whether a list that a document stores without the kind of its feature names the entity with those ids, or
// one that it was derived from in the same way.
bool MatchIdPath(std::span<const std::int32_t> ids, std::span<const std::int32_t> stored);

READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const IdListRefs& lists);
READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const std::vector<IdList>& lists);
