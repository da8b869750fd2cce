/*
 * Reads damaged references to an edge, a body and a sketch point, both as a part's and as an
 * assembly's.
 */
#include "streams/KeptReference.h"

#include "fuzz/Fuzz.h"
#include "kit/writers/Packing.h"
#include "kit/writers/features/ReferenceWriter.h"

namespace {

std::vector<Buffer> References() {
  ArchiveWriter edge = KeptReferenceTo(KeptReference::Topology);
  WriteTopology(edge, "moEdgeRef_c", {{40, 2, 3, 0, 1, 0}, {74, 2, 3, 0, 5}});
  // The edge is given plain and packed, so damage also reaches the unpacking. Each reading below
  // fills a fresh reference.
  return {edge.Data(), PackInChunks(edge.Data()),
          KeptReferenceTo(KeptReference::Body).U32(0, 0, 2, 7, 8, 1, 101).Data(),
          KeptReferenceTo(KeptReference::SketchPoint).U32(5).Object("sgPointHandle").Zeros(10).Data()};
}

}  // namespace

FUZZ(KeptReference, References()) {
  for (const bool ofAssembly : {false, true}) {
    KeptReference reference;
    ReadKeptReference(data, ofAssembly, reference);
  }
}
