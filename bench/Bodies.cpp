#include <benchmark/benchmark.h>

#include <chrono>

#include "api/Display.h"
#include "archive/formats/Inflate.h"
#include "config/CMgrHdr.h"
#include "display/DisplayList.h"
#include "kit/TestKernel.h"
#include "kit/real/RealDocuments.h"
#include "objects/Host.h"
#include "objects/display/Tessellation.h"
#include "part/PartBodies.h"

namespace {

// Runs the operation on the active configuration of every part, opened anew each time.
void ForEachPart(benchmark::State& state, void (*run)(CSolidWorksDoc&, std::int32_t configId)) {
  using Clock = std::chrono::steady_clock;
  TestKernel kernel;
  kernel.unpack = [](const Buffer&) { return std::vector{Cube(101)}; };
  for (auto _ : state) {
    Clock::duration total{};
    for (const RealDocument& document : RealDocuments()) {
      Session session;
      CSolidWorksDoc root(session);
      if (document.type != DocumentType::Part || root.Open(document.path) != READER_RES_OK) continue;
      const CMgrHdr& configurations = root.Get<CMgrHdr>();
      if (root.Version() < 0 || configurations.All().empty()) continue;
      const auto configId = configurations.Active().id;
      const Clock::time_point start = Clock::now();
      run(root, configId);
      total += Clock::now() - start;
      kernel.received.clear();
    }
    state.SetIterationTime(std::chrono::duration<double>(total).count());
  }
}

void InflateBodies(benchmark::State& state) {
  ForEachPart(state, [](CSolidWorksDoc& root, std::int32_t configId) {
    CConfig& config = root.Get<CConfig>(configId);
    Unpacker().InflateStreamData(config.Partition());
    for (const EmbeddedBody& body : config.EmbeddedBodies()) Unpacker().InflateStreamData(body.data);
    for (const FeatureBody& body : config.FeatureBodies()) Unpacker().InflateStreamData(body.data);
  });
}
BENCHMARK(InflateBodies)->UseManualTime()->Unit(benchmark::kMillisecond);

void LoadBodies(benchmark::State& state) {
  ForEachPart(state,
              [](CSolidWorksDoc& root, std::int32_t configId) { PartBodies(root, configId).Load({}); });
}
BENCHMARK(LoadBodies)->UseManualTime()->Unit(benchmark::kMillisecond);

void InflateDisplayLists(benchmark::State& state) {
  ForEachPart(state, [](CSolidWorksDoc& root, std::int32_t) {
    root.Streams().First(StreamKind::DisplayLists).Data();
  });
}
BENCHMARK(InflateDisplayLists)->UseManualTime()->Unit(benchmark::kMillisecond);

void HandOutTessellations(benchmark::State& state) {
  ForEachPart(state, [](CSolidWorksDoc& root, std::int32_t configId) {
    const FaceTable& table = root.Get<TessellationSets>().Of(root.Get<CDisplayList>().Part(configId));
    IsDisplayListCurrent(root, configId);
    for (ITessellation* face : table.faces) {
      std::uint32_t length = 0;
      for (std::int32_t i = 0; face->GetFacetValue(i, &length) == READER_RES_OK; ++i) {
      }
      for (const auto get : {&ITessellation::GetVertices, &ITessellation::GetNormals}) {
        float* block = nullptr;
        (face->*get)(&block);
        FreeHostBlock(block);
      }
    }
  });
}
BENCHMARK(HandOutTessellations)->UseManualTime()->Unit(benchmark::kMillisecond);

}  // namespace
