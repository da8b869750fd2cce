/*
 * Stores arbitrary bytes as the stream Contents/Config-0 of a freshly written document, reads the
 * sketches back and checks that their splines are consistent in themselves.
 */
#include "schema/sketches/Sketches.h"

#include "fuzz/Fuzz.h"
#include "kit/writers/features/SketchWriter.h"

namespace {

constexpr std::int32_t kVersion = 13000;

Buffer Seed() {
  TestSketch sketch{.points = {{1, 0, "sgLineHandle"}, {-1, 0, "sgArcHandle"}, {0, 0}},
                    .lines = {{{0, 1}}},
                    .arcs = {{{0, 1, 2}}},
                    .conics = {{{0, 1, 2, 2}, 12}},
                    .splines = {{{0, 1, 2}, 128, {1, 2, 1}}}};
  sketch.points[2].reference = [](ArchiveWriter& out) { out.String(u"Edge").U32(7); };
  FeatureWriter out(kVersion);
  // Written ahead of the features, because the second one does not contain the sketch but refers
  // to it by the number returned here.
  const std::uint32_t record = out.Record(sketch);
  out.Head("moFlatPattern_c", u"Flat", 9, 1, [&] { out.Sketch(u"A", 6, sketch); });
  out.Head("moProfileFeature_c", u"B", 7).Zeros(14).Reference(record);
  return out.End(sketch).Data();
}

}  // namespace

FUZZ(Sketches, std::vector<Buffer>{Seed()}) {
  TestDocument document(DocumentWriter(kVersion).Add(u"Contents/Config-0", Buffer(data.begin(), data.end())));
  for (const Sketch& sketch : ReadSketches(*document, 0).items) {
    for (const SketchSpline& spline : sketch.geometry->splines) {
      ASSERT_LE(spline.order, std::ssize(spline.controlPoints));
      // Weights may be missing, but where there are some, one index must serve both them and the
      // control points.
      ASSERT_TRUE(!spline.weights || spline.weights->size() == spline.controlPoints.size());
    }
  }
}
