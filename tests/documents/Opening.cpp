#include <gtest/gtest.h>

#include "api/Documents.h"

#include "kit/RealDocuments.h"
#include "kit/TestKernel.h"
#include "library/DocSession.h"

TEST(RealDocuments, Open) {
  const TestKernel kernel;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    CDocSession session;
    IModelDoc* model = nullptr;
    const READER_RES result = session.OpenDocument2(document.path, &model);
    if (document.version > kNewestVersion) {
      EXPECT_EQ(result, READER_RES_VERSION_TOO_NEW);
      EXPECT_FALSE(model);
      return;
    }
    ASSERT_EQ(result, READER_RES_OK);
    std::uint32_t type = 9;
    EXPECT_EQ(model->GetDocumentType(&type), READER_RES_OK);
    EXPECT_EQ(type, static_cast<std::uint32_t>(document.type));
  });
}
