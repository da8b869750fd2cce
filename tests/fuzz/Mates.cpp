/*
 * Reads damaged lists of mates in two versions. The data is one block that is split into a front
 * part, as long as what an empty writer holds, and the mates after it.
 */
#include "schema/Mates.h"

#include "config/numbering/Numbering.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/features/MateWriter.h"

namespace {

constexpr int kVersions[] = {7000, 16000};

std::vector<Buffer> Seeds() {
  std::vector<Buffer> seeds;
  for (const int version : kVersions) {
    MateWriter out(version);
    out.List(3).Mate("moMateGearDim_c", u"gear").Dimension(1).Dimension(2).U32(0);
    out.Mate("moMateHinge", u"hinge").Dimension(3).Mate("moMateSlot", u"slot").Dimension(4).Face(5);
    seeds.push_back(out.Data());
  }
  return seeds;
}

}  // namespace

FUZZ(Mates, Seeds()) {
  // Damaged data may be shorter than the front part, and without the minimum first() and subspan()
  // would reach past its end.
  const auto model = std::min<std::size_t>(data.size(), MateWriter(0).Data().size());
  for (const int version : kVersions)
    ReadMateList(NumberedStreams(CDataParser(data.first(model), version), {}, data.subspan(model)));
}
