#include "archive/Archive.h"

#include "fuzz/Fuzz.h"
#include "kit/writers/ArchiveWriter.h"
#include "streams/looks/VisualState.h"

namespace {

constexpr std::int32_t kVersions[] = {1950, 3400, 4400, 8000, 12000, 16000};

// The first byte chooses the version. Every class stands there with all that it may hold.
std::vector<Buffer> Records() {
  std::vector<Buffer> seeds;
  for (std::uint8_t choice = 0; choice < std::size(kVersions); ++choice) {
    ArchiveWriter out(kVersions[choice]);
    out.U8(choice);
    for (const RecordClass* one : AllRecordClasses()) {
      if (one->isKnown) out.Object(one->name, one->schema).Fill(one->layout, 1);
    }
    seeds.push_back(out.Data());
  }
  return seeds;
}

}  // namespace

// Whatever the bytes, the records stay within them and come to an end.
FUZZ(Archive, Records()) {
  if (data.empty()) return;
  su_CArchive in(CDataParser(data.subspan(1), kVersions[data[0] % std::size(kVersions)]));
  if (data[0] >= 0x80) ReadVisualStates(in);
  while (!in.Spent() && in.Left() > 0) in.ReadObject();
}
