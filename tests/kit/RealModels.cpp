/*
 * Sets up the reader with a test kernel, as a host would, and opens real documents through the
 * public entry points. On the way down the reader ends first, so that arrays it gives back then
 * still count as returned.
 */
#include "kit/RealModels.h"

#include <gtest/gtest.h>

#include "api/swreader.h"

RealHost::RealHost() {
  Initialize();
  RegisterPSComponent(kernel_.Table());
}

RealHost::~RealHost() {
  Terminate();
  RegisterPSComponent({});
  EXPECT_EQ(kernel_.Outstanding(), 0u) << "arrays of the kernel were not given back";
}

// Takes the first document that matches; null when none does.
IModelDoc* RealHost::Open(std::u16string_view partOfPath) {
  IModelDoc* model = nullptr;
  for (const RealDocument& document : RealDocuments()) {
    if (document.path.find(partOfPath) == document.path.npos) continue;
    EXPECT_EQ(OpenDocument2(document.path.c_str(), &model), READER_RES_OK);
    break;
  }
  return model;
}

void ForEachModel(DocumentType type, const std::function<void(IModelDoc&, CSolidWorksDoc&)>& check) {
  const RealHost host;
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type != type || document.version > kNewestVersion) return;
    IModelDoc* model = nullptr;
    // Leaves only the lambda; the next document still gets its turn.
    ASSERT_EQ(OpenDocument2(document.path.c_str(), &model), READER_RES_OK);
    check(*model, root);
  });
}
