#include <gtest/gtest.h>

#include <random>

#include "api/swreader.h"
#include "kit/AskEverything.h"
#include "kit/DocumentWriter.h"
#include "kit/RealModels.h"

namespace {

void AskDocument(IModelDoc& model, DocumentType type, int number) {
  AskEverything(model, number);
  if (type == DocumentType::Part) AskEverything(static_cast<IPartDoc&>(model), number);
  if (type == DocumentType::Assembly) {
    AskEverything(static_cast<IAssemblyDoc&>(model), number);
    IComponent* component = nullptr;
    static_cast<IAssemblyDoc&>(model).GetComponent(number, &component);
    if (component) AskEverything(static_cast<IPartComponent&>(*component), 0);
  }
  if (type == DocumentType::Drawing) AskEverything(static_cast<IDrawingDoc&>(model), number);
}

}  // namespace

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
    for (const int number : {0, 1, 200}) AskDocument(*model, document.type, number);
  });
}

// The readers get what no container would have let through.
TEST(RealDocuments, AnswerWithDamagedStreams) {
  const RealHost host;
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (root.Version() < 0) return;
    std::minstd_rand random(static_cast<std::uint32_t>(document.size));
    DocumentWriter writer(document.version, document.type);
    for (const Stream& stream : root.Streams()) {
      Buffer data = stream.ReadStored().value_or(Buffer());
      for (auto count = data.empty() ? 0 : random() % 4; count > 0; --count)
        data[random() % data.size()] ^= random();
      writer.Add(stream.StoredPath(), std::move(data));
    }
    const TestDocument damaged(writer);
    IModelDoc* model = nullptr;
    OpenDocument2(damaged.Path().c_str(), &model);
    if (model) AskDocument(*model, document.type, 0);
  });
}
