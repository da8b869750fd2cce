/*
 * Reads wizard holes, simple holes, linear, circular and sketch patterns and mirrors from one
 * damaged stream. A single seed holds records for all of these readers, so one damaged byte can
 * affect several of them. Beyond coming to an end, the readers must keep the type of a hole and
 * the normal of a mirror plane within bounds.
 */
#include "featuredetail/Patterns.h"
#include "featuredetail/SimpleHoles.h"
#include "featuredetail/WizardHoles.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/features/HoleWriter.h"

namespace {

// Made once and kept, since each run needs its keywords again and not only its bytes.
const HoleWriter& Seed() {
  static const HoleWriter kSeed = [] {
    HoleWriter out(10000);
    out.Object("moRelMgr_c").U16(1);
    out.Spacing(u"D3", 0.5, 2, Vector{0, 1, 0}).String(u"\"D3@F20\"");
    out.WizardHole(10, {.category = 3, .chosen = {1}, .thread = {8, 5}}).WizardHole(14, {.category = 9});
    // Each keyword has the same number as the record begun after it, from 20 to 24, so the two
    // have to be changed together.
    out.Keyword("Feature", 20, "L")
        .Begin("moLPattern_c", 20)
        .Lists(1, 1, {{1, 2}})
        .Parameter(u"D1", 4, 1)
        .Line({}, {0, 1, 0});
    out.Keyword("Feature", 21, "C", {"D3=1"})
        .Begin("moCirPattern_c", 21)
        .Lists(2)
        .Parameter(u"D1", 4, 1)
        .Line({}, {0, 1, 0})
        .Spacing(u"D3", 3, 5);
    out.Keyword("Feature", 22, "S").Begin("moSketchPattern_c", 22).Lists(1).U32(11).Zeros(28);
    out.Selection().Zeros(30);
    out.Keyword("Feature", 23, "M").Begin("moMirrorPattern_c", 23).Lists(1).Plane({}, {0, 1, 0});
    out.Keyword("Cut", 24, "H", {"D1=6"}).Begin("moSketchHole", 24, 1, [&] {
      out.Sketch(u"S", 25, {.points = {{1, 0}, {0, 0}}, .arcs = {{{0, 0, 1}}}});
    });
    out.Parameter(u"D1", 6.0, 1);
    return out;
  }();
  return kSeed;
}

}  // namespace

FUZZ(HolesAndPatterns, std::vector<Buffer>{Seed().Data()}) {
  // Only the feature data is damaged. The keywords come from the sound seed, so names and numbers
  // can still be matched with whatever is left of the records.
  TestDocument document(Seed().WithKeywords(Buffer(data.begin(), data.end()), DocumentType::Assembly));
  for (const WizardHole& hole : ReadWizardHoles(*document, 0).items) ASSERT_LE(hole.type, 80);
  ReadSimpleHoles(*document, 0);
  ReadLinearPatterns(*document, 0);
  ReadCircularPatterns(*document, 0);
  ReadSketchPatterns(*document, 0);
  // A mirror may lack its plane, but a plane that is returned must have a normal of length one.
  for (const Mirror& mirror : ReadMirrorFeatures(*document, 0).items)
    ASSERT_TRUE(!mirror.plane || IsUnitVector(mirror.plane->normal));
}
