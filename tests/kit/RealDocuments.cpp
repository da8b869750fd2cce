/*
 * Reads the list of real documents once and opens each of them in turn, on the calling thread, for
 * a check. The check reports by the assertions of the running test; whether a document failed
 * shows in the number of results that the test holds before and after it. At the end, the failures
 * are printed by document version.
 */
#include "kit/RealDocuments.h"

#include <gtest/gtest.h>

#include <map>

#include "platform/Path.h"
#include "platform/Text.h"

namespace {

const std::u16string kFolder = Utf8ToWide(SWREADER_DOCUMENTS "/");

DocumentType TypeNamed(std::string_view kind) {
  return kind == "part"       ? DocumentType::Part
         : kind == "assembly" ? DocumentType::Assembly
                              : DocumentType::Drawing;
}

std::vector<RealDocument> ReadList() {
  std::vector<RealDocument> documents;
  const std::optional<Buffer> list = ReadWholeFile(WithBackslashes(kFolder + u"MANIFEST.tsv"));
  // No list means no documents, and ForEachDocument then skips the test.
  if (!list) return documents;
  std::istringstream lines(std::string(list->begin(), list->end()));
  std::string version, displayListVersion, form, kind, bytes, path, rest;
  std::getline(lines, rest);
  const auto field = [&](std::string& text) -> bool { return !!std::getline(lines, text, '\t'); };
  // Columns end at tabs; what follows the path's tab goes to `rest`, so that the next row starts
  // clean.
  while (field(version) && field(displayListVersion) && field(form) && field(kind) && field(bytes) &&
         field(path) && std::getline(lines, rest)) {
    documents.push_back({std::stoi(version), std::stoi(displayListVersion), form == "compound",
                         TypeNamed(kind), WithBackslashes(kFolder + Utf8ToWide(path))});
  }
  return documents;
}

// A passing EXPECT records nothing, so the count stays. Needs a running test.
int FailuresSoFar() {
  return testing::UnitTest::GetInstance()->current_test_info()->result()->total_part_count();
}

}  // namespace

const std::vector<RealDocument>& RealDocuments() {
  static const std::vector<RealDocument> documents = ReadList();
  return documents;
}

void ForEachDocument(const std::function<void(const RealDocument&, CSolidWorksDoc&)>& check) {
  if (RealDocuments().empty()) GTEST_SKIP() << "the real documents are not there";
  std::map<std::int32_t, std::pair<int, int>> failedOfVersion;
  for (const RealDocument& document : RealDocuments()) {
    SCOPED_TRACE(std::to_string(document.version) + ' ' + WideToUtf8(document.path));
    const int before = FailuresSoFar();
    Session session;
    CSolidWorksDoc root(session);
    // Being an EXPECT, it lets the check run even when opening failed.
    EXPECT_EQ(root.Open(document.path), READER_RES_OK);
    check(document, root);
    auto& [failed, all] = failedOfVersion[document.version];
    // Adds 1 at most, however many assertions failed on this document.
    failed += FailuresSoFar() != before;
    ++all;
  }
  for (const auto& [version, counts] : failedOfVersion) {
    if (counts.first) std::cout << version << ": " << counts.first << " of " << counts.second << " failed\n";
  }
}
