#include <benchmark/benchmark.h>

#include "kit/TestAssemblies.h"
#include "platform/Text.h"

namespace {

// An assembly is opened, and every component is found by its name and asked for its document. Ten times as
// many should take ten times as long.
void FindComponents(benchmark::State& state) {
  TestFolder folder;
  TestAssembly assembly;
  for (int i = 0; i < state.range(); ++i) {
    const std::u16string part = u"part" + ToWide(i / 100);
    if (i % 100 == 0) folder.Add(part + u".sldprt", WritePart({}));
    assembly.components.push_back({part + u'-' + ToWide(i), u"C:\\old\\" + part + u".sldprt"});
    assembly.records.push_back({.path = assembly.components.back().name, .x = i});
  }
  const std::u16string path = folder.Add(u"car.sldasm", assembly.Write());
  for (auto _ : state) {
    CDocSession session;
    IModelDoc* model = nullptr;
    session.OpenDocument2(path, &model);
    for (const TestComponent& it : assembly.components) {
      if (!static_cast<CAssemblyDoc*>(model)->Walk({it.name}).Last()->Model().part)
        state.SkipWithError("lost");
    }
  }
}
BENCHMARK(FindComponents)->Arg(1000)->Arg(10000)->Unit(benchmark::kMillisecond);

}  // namespace
