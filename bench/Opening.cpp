#include <benchmark/benchmark.h>

#include "kit/RealDocuments.h"

namespace {

// All real documents: opened, or opened and read whole. The first should take a tenth of the second.
void Open(benchmark::State& state, bool readAll) {
  for (auto _ : state) {
    for (const RealDocument& document : RealDocuments()) {
      StreamDirectory streams;
      streams.Open(document.path, true);
      if (!readAll) continue;
      for (const Stream& stream : streams) benchmark::DoNotOptimize(stream.Data());
    }
  }
  state.SetItemsProcessed(state.iterations() * RealDocuments().size());
}
BENCHMARK_CAPTURE(Open, Directory, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Open, Everything, true)->Unit(benchmark::kMillisecond);

}  // namespace
