#include "archive/formats/Inflate.h"

#include <benchmark/benchmark.h>
#include <zlib.h>

#include <memory>

#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/Packing.h"

namespace {

constexpr std::size_t kSize = 1 << 20;

// One chunk of archived records, as most streams are.
Buffer Records() {
  ArchiveWriter out(9000);
  for (int i = 0; out.Data().size() < kSize; ++i) {
    out.Object("moRecord" + std::to_string(i % 50) + "_c").String(u"Sketch").U32(i * 7919, -1, 0, i % 13);
  }
  Buffer data = out.Data();
  data.resize(kSize);
  return data;
}

// What there is to reach: the chunk behind the marker and the two sizes, without the rest.
void PlainZlib(benchmark::State& state) {
  const Buffer stream = PackInChunks(Records());
  const Bytes chunk = Bytes(stream).subspan(sizeof kChunksMarker + 8);
  for (auto _ : state) {
    const std::unique_ptr<Bytef[]> data(new Bytef[kSize]);
    uLongf size = kSize;
    if (uncompress(data.get(), &size, chunk.data(), chunk.size()) != Z_OK) state.SkipWithError("damaged");
  }
  state.SetBytesProcessed(state.iterations() * kSize);
}
BENCHMARK(PlainZlib);

void StreamData(benchmark::State& state) {
  const Buffer stream = PackInChunks(Records());
  for (auto _ : state) benchmark::DoNotOptimize(Unpacker().InflateStreamData(stream));
  state.SetBytesProcessed(state.iterations() * kSize);
}
BENCHMARK(StreamData);

}  // namespace
