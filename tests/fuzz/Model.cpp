#include <map>

#include "config/ModelData.h"
#include "config/ModelStream.h"
#include "config/scene/AnnotationViews.h"
#include "fuzz/Fuzz.h"
#include "kit/real/RealDocuments.h"
#include "kit/writers/features/ModelWriter.h"

namespace {

// The data begin with their version, in hundreds.
Buffer Seed(std::int32_t version, Bytes data) {
  Buffer seed{static_cast<std::uint8_t>(version / 100)};
  seed.insert(seed.end(), data.begin(), data.end());
  return seed;
}

// A written model, and of real ones the first of each kind and the first with a sketch, as far as it is read.
std::vector<Buffer> Models() {
  std::vector<Buffer> seeds{Seed(12000, ModelWriter(12000, 1, 1).Cabinet().Data())};
  std::map<std::pair<DocumentType, bool>, Buffer> real;
  for (const RealDocument& document : RealDocuments()) {
    Session session;
    CSolidWorksDoc root(session);
    if (document.version != 12000 || root.Open(document.path) != READER_RES_OK) continue;
    ModelStream stream(root, 0);
    const Bytes data = stream.Records().Data().first(stream.Records().Position());
    real.try_emplace({document.type, CDataParser(data).FindClassHeader("sgSketch")}, Seed(12000, data));
  }
  for (auto& [kind, seed] : real) seeds.push_back(std::move(seed));
  return seeds;
}

}  // namespace

// Whatever the bytes, the reading stays within them and comes to an end.
FUZZ(Model, Models()) {
  if (data.empty()) return;
  const NumberedStreams streams(CDataParser(data.subspan(1), 100 * data[0]), {});
  ReadBoxAndLooks(streams, data.size() % 2 == 0);
  FindAnnotationViews(streams.At(), streams.Index());
}
