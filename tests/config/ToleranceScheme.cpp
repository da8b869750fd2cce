#include "config/annotations/ToleranceScheme.h"

#include <gmock/gmock.h>
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/features/AnnotationWriter.h"

TEST(ToleranceScheme, BelongsToTheConfigurationWithTheWholeNumber) {
  const Buffer twelve{12}, one{1};
  TestDocument document(
      DocumentWriter(9000).Add(u"SWIFT/Config12-Schema1", twelve).Add(u"SWIFT/CONFIG1-Schema1", one));
  EXPECT_THAT(Buffer(1, FindToleranceScheme(document->Streams(), 1).Parser().Read<std::uint8_t>()), one);
  EXPECT_FALSE(FindToleranceScheme(document->Streams(), 2));
}

TEST(ToleranceScheme, FailsWhenItEndsTooEarly) {
  AnnotationWriter out;
  out.Folder({[&] { out.Note(u"x"); }});
  su_CArchive in(out.Parser());
  std::vector<Annotation> annotations;
  EXPECT_EQ(ReadToleranceScheme(in, {}, annotations), READER_RES_READ_FAILED);
}
