#pragma once

#include <vector>

#include "api/Topology.h"
#include "document/Kernel.h"

// Documents number their bodies, faces and edges in integer attributes of the kernel's entities.
inline constexpr char kAtomId[] = "ATOM_ID_2001";
inline constexpr char kFaceId[] = "FACE_ID_2001";
inline constexpr char kEdgeId[] = "EDGE_PERM_ID_2001";

// Of a face or an edge: the kind, the id and the stamp of the feature that made it, 0, and what tells it from
// the feature's other ones. Of a body: the id of its atom.
using IdList = std::vector<std::int32_t>;

// The list of the entity's first attribute.
IdList ReadIds(PsTag entity, const char* definition);

// One list for each attribute, in the order of the feature ids.
std::vector<IdList> ReadIdGroups(PsTag entity, const char* definition);

READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const std::vector<IdList>& lists);
