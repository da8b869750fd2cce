#include <gmock/gmock.h>

#include "config/annotations/ToleranceScheme.h"
#include "kit/RealDocuments.h"

TEST(RealAnnotations, ToleranceSchemesAreReadInStep) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type == DocumentType::Drawing || document.version > 16000) return;
    for (const Stream* stream : root.Streams().All(StreamKind::Schema)) {
      su_CArchive in(stream->Parser());
      std::vector<Annotation> annotations;
      EXPECT_EQ(ReadToleranceScheme(in, {}, annotations), READER_RES_OK);
      EXPECT_THAT(in.OutOfStep(), testing::EndsWith("bytes are left"));  // its settings
    }
  });
}
