#pragma once

#include "objects/topology/PersistentIds.h"

class CEdge;
class CFace;
class CVertex;

// The ids of an entity and of those around it, in an order of its own for each kind. Documents store them to
// tell entities apart that have the same ids, and to name those that have none. Empty where they can't be
// told. All need the kernel's group A, edges and vertices also group B.
IdListRefs WalkAround(CFace& face);
IdListRefs WalkAround(CEdge& edge);
IdListRefs WalkAround(CVertex& vertex);
