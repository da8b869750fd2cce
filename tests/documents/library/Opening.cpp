#include <gtest/gtest.h>

#include "kit/ask/AskEverything.h"
#include "kit/real/RealModels.h"
#include "library/DocSession.h"

TEST(RealDocuments, OpenAndAnswerEveryQuestion) {
  const RealHost host;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    CDocSession session;
    IModelDoc* model = nullptr;
    const bool isServed = document.version <= kNewestVersion;
    const READER_RES result = session.OpenDocument2(document.path, &model);
    ASSERT_EQ(result, isServed ? READER_RES_OK : READER_RES_VERSION_TOO_NEW);
    if (!isServed) return;
    std::uint32_t type = 9;
    EXPECT_EQ(model->GetDocumentType(&type), READER_RES_OK);
    EXPECT_EQ(type, static_cast<std::uint32_t>(document.type));
    for (const int number : {0, 1, 200}) AskEverything(*model, number);
  });
}
