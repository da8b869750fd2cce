#pragma once

#include "Features/references/EntityReference.h"
#include "kit/writers/ArchiveWriter.h"

// A reference as a host keeps it, up to where its target begins.
inline ArchiveWriter KeptReferenceTo(std::uint32_t target) {
  ArchiveWriter out(9000);
  out.U32(9000, target).String(u"").U32(0);
  return out;
}

// A record of a face, an edge or a vertex, by lists of the kinds 40 and 74: faces that extrusions made.
inline ArchiveWriter& WriteTopology(ArchiveWriter& out, std::string_view className,
                                    const std::vector<IdList>& idLists) {
  out.Object(className).Zeros(8).U32(idLists.size()).Zeros(24).Null();
  for (const IdList& ids : idLists) {
    out.Object(ids[0] == 40 ? "moEndFaceSurfIdRep_c" : "moFromSktEntSurfIdRep_c").Null();
    out.Object("moFR_c").Null().U32(ids[1], ids[2]);
    for (std::size_t i = 4; i < ids.size(); ++i) out.U32(ids[i]);
  }
  return out.Zeros(8);
}
