#include <benchmark/benchmark.h>

#include <chrono>

#include "config/CMgrHdr.h"
#include "config/annotations/ModelAnnotations.h"
#include "kit/real/RealDocuments.h"
#include "schema/Mates.h"
#include "schema/sketches/Sketches.h"

namespace {

// For the active configuration of every model: inflating its streams, and reading them after that.
void ReadModels(benchmark::State& state, READER_RES (*read)(CSolidWorksDoc&, std::int32_t),
                bool withMates = false) {
  using Clock = std::chrono::steady_clock;
  std::chrono::duration<double> inflating{}, reading{};
  for (auto _ : state) {
    for (const RealDocument& document : RealDocuments()) {
      Session session;
      CSolidWorksDoc root(session);
      if (document.type == DocumentType::Drawing || root.Open(document.path) != READER_RES_OK) continue;
      if (document.isCompoundFile || root.Get<CMgrHdr>().All().empty()) continue;  // those are not packed
      if (withMates && document.type != DocumentType::Assembly) continue;
      const auto configId = root.Get<CMgrHdr>().Active().id;
      const Clock::time_point start = Clock::now();
      for (const StreamKind kind : {StreamKind::Config, StreamKind::ResolvedFeatures}) {
        root.Streams().OfConfig(kind, configId).Data();
      }
      if (withMates) root.Streams().OfConfig(StreamKind::MatesList, configId).Data();
      const Clock::time_point inflated = Clock::now();
      benchmark::DoNotOptimize(read(root, configId));
      reading += Clock::now() - inflated;
      inflating += inflated - start;
    }
  }
  state.counters["reading/inflating"] = reading / inflating;
  state.counters["reading"] = benchmark::Counter(reading.count(), benchmark::Counter::kAvgIterations);
}

READER_RES Annotations(CSolidWorksDoc& root, std::int32_t id) { return ModelAnnotations(root, id).result; }
READER_RES Sketches(CSolidWorksDoc& root, std::int32_t id) { return ReadSketches(root, id).result; }
READER_RES AllMates(CSolidWorksDoc& root, std::int32_t id) { return ReadMates(root, id).result; }
BENCHMARK_CAPTURE(ReadModels, Annotations, Annotations)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ReadModels, Sketches, Sketches)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ReadModels, Mates, AllMates, true)->Unit(benchmark::kMillisecond);

}  // namespace
