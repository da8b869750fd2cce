#include <gtest/gtest.h>

#include "api/swreader.h"
#include "kit/ask/AskEverything.h"
#include "kit/real/RealModels.h"

TEST(RealDocuments, OpenAndAnswerEveryQuestion) {
  const RealHost host;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    IModelDoc* model = nullptr;
    const bool isServed = document.version <= kNewestVersion;
    const READER_RES result = OpenDocument2(document.path.c_str(), &model);
    ASSERT_EQ(result, isServed ? READER_RES_OK : READER_RES_VERSION_TOO_NEW);
    if (!isServed) return;
    std::uint32_t type = 9;
    EXPECT_EQ(model->GetDocumentType(&type), READER_RES_OK);
    EXPECT_EQ(type, static_cast<std::uint32_t>(document.type));
    for (const int number : {0, 1, 200}) AskEverything(*model, number);
  });
}
