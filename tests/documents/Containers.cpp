#include <gtest/gtest.h>

#include "kit/RealDocuments.h"
#include "platform/Text.h"

TEST(RealContainers, HaveTheFormAndVersionsOfTheList) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    EXPECT_EQ(root.Info().isCompoundFile, document.isCompoundFile);
    EXPECT_EQ(root.Info().type, document.type);
    EXPECT_EQ(root.Info().versionNumber, document.version);
    EXPECT_EQ(root.Info().displayListVersionNumber, document.displayListVersion);
    EXPECT_EQ(root.Version(), document.version > kNewestVersion ? -1 : document.version);
  });
}

TEST(RealContainers, GiveEveryStream) {
  ForEachDocument([](const RealDocument&, CSolidWorksDoc& root) {
    for (const Stream& stream : root.Streams()) {
      EXPECT_TRUE(stream.ReadStored()) << WideToUtf8(stream.StoredPath());
      stream.Data();
    }
  });
}
