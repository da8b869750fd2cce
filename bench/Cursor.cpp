#include <benchmark/benchmark.h>

#include <random>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

namespace {

constexpr std::size_t kSize = 50 << 20;

// Noise without the byte 'c'.
Buffer Noise() {
  Buffer data(kSize);
  std::mt19937 random(1);
  for (std::uint8_t& byte : data) byte = random() % 8 == 0 ? random() % 'c' : 0;
  return data;
}

// A record of a few fields after the other, most of them of new classes.
Buffer Records() {
  ArchiveWriter out(9000);
  for (int i = 0; out.Data().size() < kSize; ++i) {
    out.Object("moRecord" + std::to_string(i % 5000) + "_c").String(u"Sketch of the moment").U32(i, -1, 0, 1);
  }
  return out.Data();
}

// What there is to reach: the same bytes, looked through for one that isn't there.
void Memchr(benchmark::State& state) {
  const Buffer data = Noise();
  for (auto _ : state) benchmark::DoNotOptimize(std::memchr(data.data(), 'c', data.size()));
  state.SetBytesProcessed(state.iterations() * data.size());
}
BENCHMARK(Memchr);

void FindClassHeader(benchmark::State& state, Buffer (*make)()) {
  const Buffer data = make();
  for (auto _ : state) benchmark::DoNotOptimize(CDataParser(data).FindClassHeader("moNotThere_c"));
  state.SetBytesProcessed(state.iterations() * data.size());
}
BENCHMARK_CAPTURE(FindClassHeader, Noise, Noise);
BENCHMARK_CAPTURE(FindClassHeader, Records, Records);

void PassRecords(benchmark::State& state) {
  const Buffer data = Records();
  for (auto _ : state) {
    CDataParser in(data, 9000);
    ClassNames names;
    while (in.Left() > 0) in.Pass("?obj(str u32*2 [>4400 u32*2 [>9000 str]])", names);
    if (in.Spent()) state.SkipWithError("The records were not read to their end");
  }
  state.SetBytesProcessed(state.iterations() * data.size());
}
BENCHMARK(PassRecords);

}  // namespace
