#pragma once

#include <vector>

#include "api/Topology.h"

class CBody;
class CSolidWorksDoc;

// The tessellations of all faces of a part, body after body.
struct FaceTable {
  std::vector<std::uint32_t> atomIds;
  std::vector<std::uint32_t> firstFaces;
  std::vector<ITessellation*> faces;
};

READER_RES FillFromDisplayList(FaceTable& table, CSolidWorksDoc& root, std::int32_t configId);
// -1 when a face has no tessellation.
READER_RES FillFromBodies(FaceTable& table, const std::vector<CBody*>& bodies);
