/*
 * Reads damaged annotation records with ReadToleranceScheme and asks only that it returns. One
 * seed holds notes and other symbols, the second a dimension, a plane and a pattern, so a damaged
 * byte can fall into either group.
 */
#include "config/annotations/ToleranceScheme.h"
#include "fuzz/Fuzz.h"
#include "kit/writers/features/AnnotationWriter.h"

namespace {

std::vector<Buffer> Schemes() {
  AnnotationWriter symbols;
  symbols.Folder({[&] { symbols.Note(u"\rØ3½", u"$PRP:\"a\""); }, [&] { symbols.DatumTarget(0); },
                  [&] { symbols.FinishSymbol(5, 0); },
                  [&] {
                    symbols.SecondFormGtol({0, 5});
                  },
                  [&] { symbols.Balloon(1, [&] { symbols.Null(); }); }});
  AnnotationWriter pattern(3);
  pattern.Folder({}, {[&] {
                   pattern.Dimension("moDisplayAngularDim_c", 2, {1, 2, 3}, [&] { pattern.U32(0); });
                 }});
  pattern.Plane(1, 7);
  pattern.Pattern(2, {1, 2});
  return {symbols.End().Data(), pattern.End({7}).Data()};
}

}  // namespace

// Whatever the bytes, annotations are made of them or not, in any version.
FUZZ(Annotations, Schemes()) {
  for (const std::int32_t version : {2200, 3800, 16000}) {
    // The archive and the list are made anew for each version, so each reading starts at the first
    // byte with no annotations left from the one before.
    su_CArchive in(CDataParser(data, version));
    std::vector<Annotation> annotations;
    ReadToleranceScheme(in, {.version = version, .style = AnnotationStyle(), .units = {}}, annotations);
  }
}
