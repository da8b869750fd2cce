#include "part/FaceTable.h"

#include "display/DisplayList.h"
#include "document/SolidWorksDoc.h"
#include "objects/display/Tessellation.h"
#include "objects/topology/Body.h"

READER_RES FillFromDisplayList(FaceTable& table, CSolidWorksDoc& root, std::int32_t configId) {
  const CDisplayList& list = root.Get<CDisplayList>();
  TessellationSet& set = root.Get<TessellationSets>().Of(list.Part(configId));
  table = {set.bodyIds, set.firstFaces, {}};
  for (CTessellation& face : set.faces) table.faces.push_back(&face);
  return list.Result();
}

READER_RES FillFromBodies(FaceTable& table, const std::vector<CBody*>& bodies) {
  for (CBody* body : bodies) {
    body->GetAttributeAtomId(&table.atomIds.emplace_back());
    table.firstFaces.push_back(static_cast<std::uint32_t>(table.faces.size()));
    for (const auto& face : body->Faces().all) {
      if (face->GetTessellation(&table.faces.emplace_back()) != READER_RES_OK) return READER_RES_FAILED;
    }
  }
  return READER_RES_OK;
}
