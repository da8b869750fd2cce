#pragma once

#include <vector>

#include "Features/References.h"
#include "api/Topology.h"
#include "document/kernel/Kernel.h"

// Documents number their bodies, faces and edges in integer attributes of the kernel's entities.
inline constexpr char kAtomId[] = "ATOM_ID_2001";
inline constexpr char kFaceId[] = "FACE_ID_2001";
inline constexpr char kEdgeId[] = "EDGE_PERM_ID_2001";

// The list of the entity's first attribute.
IdList ReadIds(PsTag entity, const char* definition);

// One list for each attribute, in the order of the feature ids.
std::vector<IdList> ReadIdGroups(PsTag entity, const char* definition);

READER_RES HandOut(std::int32_t* count, PersistentIdGroup** groups, const std::vector<IdList>& lists);
