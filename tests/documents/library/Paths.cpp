#include <gtest/gtest.h>

#include "kit/TestFolder.h"
#include "kit/ask/Answer.h"
#include "kit/real/RealDocuments.h"
#include "platform/Path.h"
#include "platform/Text.h"

// The current folder is that of the whole process, so this asks no more than the header of each.
TEST(RealDocuments, ReferToTheSameFilesFromAnyFolder) {
  if (RealDocuments().empty()) GTEST_SKIP() << "There are no documents.";
  ASSERT_EQ(Initialize(), READER_RES_OK);
  const auto references = [](const std::u16string& path) {
    std::uint32_t count = 0;
    WideChar** names = nullptr;
    GetReferredDocumentNames(path.c_str(), &count, &names, true);
    return WideToUtf8(TakeJoined(count, names));
  };
  for (const RealDocument& document : RealDocuments()) {
    const std::string expected = references(document.path);
    const std::u16string name(FileNameOf(document.path));
    const CurrentFolder current(FolderOf(document.path));
    for (const std::u16string& path : {name, u".\\" + name}) EXPECT_EQ(references(path), expected);
  }
  Terminate();
}
