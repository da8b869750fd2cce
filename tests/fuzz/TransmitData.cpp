/*
 * Receives arbitrary bytes as kernel parts and walks over the topology of each body: the
 * neighbours of faces and edges, the searches by id and the way around each vertex.
 */
#include "fuzz/Fuzz.h"
#include "kit/TestOwner.h"
#include "kit/real/RealModels.h"
#include "kit/writers/models/TransmitWriter.h"
#include "objects/topology/Adjacency.h"
#include "objects/topology/Matching.h"

namespace {

std::vector<Buffer> Sheets() {
  std::vector<Buffer> seeds;
  for (const std::string& data : {SheetData(false), SheetData(true)})
    seeds.emplace_back(data.begin(), data.end());
  return seeds;
}

}  // namespace

// However the stand-in kernel finds entities to hang together, the walks around them come to an end.
FUZZ(TransmitData, Sheets()) {
  const RealHost host;
  TestOwner owner(9000);
  // Data that yield no parts give an empty list, and the input passes without a body being made.
  for (const PsTag tag : Kernel::ReceiveParts(data).value_or(Tags())) {
    CBody body(owner.lock, owner, tag);
    for (const auto& face : body.Faces().all) {
      face->Adjacency();
      FindEdge(body, face->IdGroups());
      FindVertex(body, face->IdGroups());
    }
    for (const auto& edge : body.Edges().all) edge->Adjacency();
    for (const auto& vertex : body.Vertices().all) WalkAround(*vertex);
  }
}
