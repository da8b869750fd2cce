/*
 * Runs the readers of atoms, embedded bodies, source stamps, feature bodies and base bodies over
 * the same damaged bytes, in six versions. Results of one reader are handed to the next, as they
 * are when a configuration is read, so that lists made from damaged data are tried as input too.
 */
#include "archive/LayoutText.h"
#include "config/Header.h"
#include "config/bodies/Atoms.h"
#include "config/bodies/BaseBodies.h"
#include "config/bodies/EmbeddedBodies.h"
#include "config/bodies/SourceStamps.h"
#include "config/features/FeatureHead.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/models/PartWriter.h"
#include "streams/FeatureBodies.h"

namespace {

constexpr int kVersions[] = {1950, 2800, 4400, 9000, 13000, 16000};

std::vector<Buffer> Streams() {
  std::vector<Buffer> streams;
  // Three streams for each of six versions make 18 seeds, and each is then read in all six
  // versions, not just its own.
  for (const int version : kVersions) {
    streams.push_back(ConfigStream(version, {{11, true, 1}, {12, false, 2}}));
    streams.push_back(FeatureStream(version, {{}, {.groupCount = 2}, {.state = 5}}));
    ArchiveWriter bodies(version);
    const Buffer partition = PartitionStream();
    bodies.U32(1)
        .String(u"Imported1")
        .Fill("[>12000 skip4]")
        .U32(1)
        .U16(0)
        .Zeros(8)
        .Append(partition)
        .U32(2, 0);
    bodies.Object("moNodeName_c").Object("moBaseBody_c").String(u"Imported1").Zeros(8).U32(7, 1, 7, 7);
    streams.push_back(bodies.Data());
  }
  return streams;
}

}  // namespace

// Whatever the readers of a configuration's bodies are given, they come to an end.
FUZZ(Bodies, Streams()) {
  // Kept between runs because only its header is needed and that never depends on the data. The
  // reference below points into it, so it has to outlive the readers.
  static TestDocument document(DocumentWriter(9000).Add(u"Contents/Config-0", ConfigStream(9000, {})));
  const CHeader& header = document->Get<CHeader>(0);
  for (const int version : kVersions) {
    CDataParser in(data, version);
    ReadAtomChanges(in, FindFeatures(in, header), ReadAtoms(in, header));
    const std::vector<EmbeddedBody> embedded = FindEmbeddedBodies(in);
    for (const EmbeddedBody& body : embedded) {
      IsCurveHidden(in, body);
      IsSheetHidden(in, body);
    }
    // This needs the embedded bodies found above, just as ReadBaseBodies needs the list from
    // ReadFeatureBodies, so these steps cannot change places.
    ReadSourceStamp(in, 0, embedded);
    std::vector<FeatureBody> bodies = ReadFeatureBodies(in);
    ReadBaseBodies(in, header, bodies);
    ReadFeatureHead(in);
  }
}
