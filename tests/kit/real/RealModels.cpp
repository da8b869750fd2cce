#include "kit/real/RealModels.h"

#include <gtest/gtest.h>

#include "api/swreader.h"
#include "library/DocSession.h"

RealHost::RealHost() {
  Initialize();
  RegisterPSComponent(kernel_.Table());
}

RealHost::~RealHost() {
  Terminate();
  RegisterPSComponent({});
  EXPECT_EQ(kernel_.Outstanding(), 0u) << "arrays of the kernel were not given back";
}

IModelDoc* RealHost::Open(std::u16string_view partOfPath) {
  IModelDoc* model = nullptr;
  if (const RealDocument* document = FindRealDocument(partOfPath)) {
    EXPECT_EQ(OpenDocument2(document->path.c_str(), &model), READER_RES_OK);
  }
  return model;
}

void ForEachModel(const DocumentChoice& choice,
                  const std::function<void(IModelDoc&, CSolidWorksDoc&)>& check) {
  const RealHost host;
  ForEachDocument(choice, [&](const RealDocument& document, CSolidWorksDoc& root) {
    CDocSession session;  // the host's own would keep every document in memory to the end
    IModelDoc* model = nullptr;
    ASSERT_EQ(session.OpenDocument2(document.path, &model), READER_RES_OK);
    check(*model, root);
  });
}
