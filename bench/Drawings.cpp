#include <benchmark/benchmark.h>

#include "api/Drawing.h"
#include "drawing/DrawingDoc.h"
#include "kit/real/RealDocuments.h"

namespace {

template <class Holder>
void GetEntities(Holder& holder) {
  IDrwEntity* entity = nullptr;
  for (std::int32_t i = 0; holder.GetEntity(i, &entity) == READER_RES_OK;) ++i;
}

// The two streams of all real drawings: inflated, or made into entities as well. The second should take at
// most twice as long as the first.
void Drawings(benchmark::State& state, bool withEntities) {
  for (auto _ : state) {
    for (const RealDocument& document : RealDocuments()) {
      if (document.type != DocumentType::Drawing) continue;
      state.PauseTiming();
      Session session;
      const auto root = std::make_shared<CSolidWorksDoc>(session);
      root->Open(document.path);
      state.ResumeTiming();
      root->Streams().First(StreamKind::DisplayLists).Data();
      root->Streams().First(StreamKind::VisibilityLists).Data();
      CDrawingDoc drawing(root);
      IDrwSheet* sheet = nullptr;
      IDrwView* view = nullptr;
      for (std::int32_t i = 0; withEntities && drawing.GetSheet(i, &sheet) == READER_RES_OK; ++i) {
        GetEntities(*sheet);
        for (std::int32_t k = 0; sheet->GetView(k, &view) == READER_RES_OK; ++k) GetEntities(*view);
      }
    }
  }
}
BENCHMARK_CAPTURE(Drawings, Inflate, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Drawings, Entities, true)->Unit(benchmark::kMillisecond);

}  // namespace
