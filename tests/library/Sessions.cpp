/*
 * Writes small documents to disk, opens them through the public calls and checks the result codes,
 * the pointers handed out and the memory left over. The fixture brackets each of its tests with
 * Initialize and Terminate and keeps the last manager and model. Tests that expect a plain success
 * from an open also hold a TestKernel, which must exist before the call. The last test works on a
 * session object directly, without the fixture.
 */
#include <gtest/gtest.h>

#include <thread>

#include "api/Documents.h"
#include "api/swreader.h"
#include "kit/TestKernel.h"
#include "kit/ask/AskEverything.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"
#include "library/DocSession.h"
#include "platform/Text.h"

#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace {

// A document with configurations and nothing else.
TestDocument Write(std::int32_t version, DocumentType type,
                   const std::vector<TestConfiguration>& configurations = {{u"Default"}}) {
  // The configuration header is the one stream added here, so its list decides which indices
  // GetModelDocument accepts.
  const ArchiveWriter header = WriteConfigurationHeader(version, configurations);
  return TestDocument(DocumentWriter(version, type).Add(u"Contents/CMgrHdr2", header.Data()));
}

// Only the sanitizers count to the byte; 0 elsewhere.
std::size_t AllocatedBytes() {
#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)
  return __sanitizer_get_current_allocated_bytes();
#else
  // Zero doubles as the sign that nobody counts, and LeaveNothingBehind skips itself on it.
  return 0;
#endif
}

constexpr auto kPart = DocumentType::Part;
constexpr auto kAssembly = DocumentType::Assembly;
constexpr auto kDrawing = DocumentType::Drawing;

class Sessions : public testing::Test {
 protected:
  // A fatal failure here keeps the test body from running, so the bodies can rely on an
  // initialized library.
  void SetUp() override { ASSERT_EQ(Initialize(), READER_RES_OK); }
  void TearDown() override { Terminate(); }

  READER_RES Open(const TestDocument& document) { return OpenDocument(document.Path().c_str(), &manager); }
  READER_RES Open2(const TestDocument& document) { return OpenDocument2(document.Path().c_str(), &model); }

  IConfigMgr* manager = nullptr;
  IModelDoc* model = nullptr;
};

}  // namespace

TEST_F(Sessions, OpenTheKindsAndVersionsThatTheyServe) {
  const TestKernel kernel;
  // The accepted versions are no plain range: 9000 opens while 9001 counts as too old. For a
  // manager the kind is judged before the version, so a drawing of 17000 is not supported there,
  // but too new as a model.
  struct {
    std::int32_t version;
    DocumentType type;
    READER_RES asManager;
    READER_RES asModel;
  } const cases[] = {
      {1950, kPart, READER_RES_OK, READER_RES_OK},
      {16000, kAssembly, READER_RES_OK, READER_RES_OK},
      {9000, kDrawing, READER_RES_NOT_SUPPORTED, READER_RES_OK},
      {1750, kPart, READER_RES_VERSION_TOO_OLD, READER_RES_VERSION_TOO_OLD},
      {9001, kPart, READER_RES_VERSION_TOO_OLD, READER_RES_VERSION_TOO_OLD},
      {17000, kPart, READER_RES_VERSION_TOO_NEW, READER_RES_VERSION_TOO_NEW},
      {17000, kDrawing, READER_RES_NOT_SUPPORTED, READER_RES_VERSION_TOO_NEW},
  };
  for (const auto& [version, type, asManager, asModel] : cases) {
    const TestDocument document = Write(version, type);
    // Cleared for each row, or a pointer from the row before would pass for one handed out now.
    manager = nullptr;
    model = nullptr;
    EXPECT_EQ(Open(document), asManager) << version;
    EXPECT_EQ(manager != nullptr, asManager == READER_RES_OK) << version;
    EXPECT_EQ(Open2(document), asModel) << version;
    EXPECT_EQ(model != nullptr, asModel == READER_RES_OK) << version;
    // Validation accepts even the versions that opening refuses.
    EXPECT_EQ(Validate(document.Path().c_str()), READER_RES_OK) << version;
    std::uint32_t number = 0, release = 0;
    // The number is filled in even when the result is an error: 17000 comes back together with the
    // answer that it is too new.
    EXPECT_EQ(GetDocumentVersion(document.Path().c_str(), &number, &release), asModel) << version;
    EXPECT_EQ(number, static_cast<std::uint32_t>(version));
  }
  EXPECT_EQ(OpenDocument(u"missing.sldprt", &manager), READER_RES_FILE_NOT_FOUND);
  EXPECT_EQ(OpenDocument(nullptr, &manager), READER_RES_FAILED);
}

TEST_F(Sessions, HandOutDocumentsWithoutAKernel) {
  const TestDocument document = Write(9000, kPart);
  // This code is no refusal: both pointers are set all the same, so a caller must not take a
  // result other than OK to mean that there is no object.
  EXPECT_EQ(Open(document), READER_RES_PARASOLID_NOT_REGISTERED);
  EXPECT_EQ(Open2(document), READER_RES_PARASOLID_NOT_REGISTERED);
  ASSERT_TRUE(manager && model);
  IConfigMgr* other = nullptr;
  EXPECT_EQ(model->GetConfigMgr(&other), READER_RES_OK);
  EXPECT_NE(other, manager);  // every call opens a document of its own
}

TEST_F(Sessions, MakeOneModelForEachConfiguration) {
  const TestKernel kernel;
  const TestDocument document = Write(9000, kAssembly, {{u"Default"}, {u"Default_speedpak"}});
  ASSERT_EQ(Open(document), READER_RES_OK);
  // Two configurations give the indices 0 and 1, so 2 is the first one out of range.
  EXPECT_EQ(manager->GetModelDocument(2, &model), READER_RES_BAD_INDEX);
  EXPECT_EQ(manager->GetModelDocument(0, nullptr), READER_RES_FAILED);
  ASSERT_EQ(manager->GetModelDocument(0, &model), READER_RES_OK);
  IModelDoc* again = nullptr;
  EXPECT_EQ(manager->GetModelDocument(0, &again), READER_RES_OK);
  EXPECT_EQ(again, model);
  // A reduced one is handed out with a warning, once.
  EXPECT_EQ(manager->GetModelDocument(1, &again), READER_RES_NO_MODEL);
  // It still held the model of index 0 before the call, so a difference proves that the pointer
  // was written despite the warning.
  EXPECT_NE(again, model);
  EXPECT_EQ(manager->GetModelDocument(1, &again), READER_RES_OK);
}

TEST_F(Sessions, LeaveNothingBehind) {
  if (AllocatedBytes() == 0) GTEST_SKIP() << "Nobody counts the memory here.";
  const TestDocument part = Write(9000, kPart);
  const TestDocument tooNew = Write(17000, kPart);
  // Has no configuration header, so opening it must fail after the file itself was found.
  const TestDocument damaged{DocumentWriter(9000, kPart)};
  const auto refuse = [&] {
    EXPECT_NE(Open(tooNew), READER_RES_OK);
    EXPECT_NE(Open2(damaged), READER_RES_OK);
  };
  // Ends the previous session before it starts the next, so each run leaves one live session with
  // one open document, and the byte counts compare like with like.
  const auto run = [&] {
    Terminate();
    Initialize();
    // The result is ignored because no kernel is registered here; the model is handed out
    // nonetheless.
    Open2(part);
    EXPECT_TRUE(model);
    // Its session ends with the next run, and a stale pointer would satisfy the check there.
    model = nullptr;
  };
  // One round of each before measuring, so that whatever is allocated once and kept is already
  // part of the count.
  run();
  refuse();
  const std::size_t before = AllocatedBytes();
  for (int i = 0; i < 1000; ++i) refuse();
  EXPECT_EQ(AllocatedBytes(), before);
  for (int i = 0; i < 1000; ++i) run();
  EXPECT_EQ(AllocatedBytes(), before);
}

TEST_F(Sessions, ServeSeveralThreads) {
  const TestKernel kernel;
  const TestDocument document = Write(9000, kAssembly, {{u"Default"}, {u"Other"}});
  ASSERT_EQ(Open(document), READER_RES_OK);
  // Declared after the kernel and the document, so it is destroyed first: the threads are joined
  // while both still exist.
  std::vector<std::jthread> threads;
  for (int i = 0; i < 8; ++i) {
    // The number is copied because the loop goes on changing it. Four threads share each of the
    // two configurations of one manager, while each also opens a model of its own.
    threads.emplace_back([&, i] {
      AskEverything(*manager, i % 2);
      IModelDoc* own = nullptr;
      EXPECT_EQ(OpenDocument2(document.Path().c_str(), &own), READER_RES_OK);
      AskEverything(*own, 0);
    });
  }
}

TEST(DocSession, SharesWhatDocumentsReferTo) {
  const TestDocument document = Write(9000, kPart);
  CDocSession session;
  IConfigMgr* managers[3] = {};
  EXPECT_EQ(session.FindOrOpenDocument(document.Path(), &managers[0], nullptr), READER_RES_OK);
  // The same path in lower case must find the document that is already open, not open a second
  // one.
  EXPECT_EQ(session.FindOrOpenDocument(LowerAscii(document.Path()), &managers[1], nullptr), READER_RES_OK);
  EXPECT_EQ(session.OpenDocumentAnew(document.Path(), &managers[2]), READER_RES_OK);
  EXPECT_EQ(managers[0], managers[1]);
  EXPECT_NE(managers[0], managers[2]);
}
