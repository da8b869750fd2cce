#include "kit/real/RealDocuments.h"

#include <gtest/gtest-spi.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <fstream>
#include <limits>
#include <map>
#include <sstream>
#include <thread>

#include "config/CMgrHdr.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

constexpr std::size_t kShownDocuments = 3;  // of each version
constexpr std::size_t kLongestReport = 1000;

std::vector<RealDocument> ReadList() {
  const std::string folder = SWREADER_DOCUMENTS "/";
  const char* wanted = std::getenv("DOCUMENTS");
  std::vector<RealDocument> documents;
  std::ifstream list(folder + "MANIFEST.tsv");
  std::string line;
  std::getline(list, line);  // the headings
  while (std::getline(list, line)) {
    std::istringstream fields(line);
    RealDocument document;
    std::string form, type, path;
    fields >> document.version >> document.displayListVersion >> form >> type >> document.size >> std::ws;
    std::getline(fields, path, '\t');
    if (wanted && path.find(wanted) == path.npos) continue;
    document.path = RealDocumentsFolder() + WithBackslashes(Utf8ToWide(path));
    document.isCompoundFile = form == "compound";
    document.type = type == "part"       ? DocumentType::Part
                    : type == "assembly" ? DocumentType::Assembly
                                         : DocumentType::Drawing;
    documents.push_back(std::move(document));
  }
  return documents;
}

// What the check finds wrong with a document; nothing when all is well.
std::string Failures(const RealDocument& document, const DocumentCheck& check) {
  using testing::ScopedFakeTestPartResultReporter;
  testing::TestPartResultArray results;
  {
    const ScopedFakeTestPartResultReporter reporter(
        ScopedFakeTestPartResultReporter::INTERCEPT_ONLY_CURRENT_THREAD, &results);
    try {
      Session session;
      CSolidWorksDoc root(session);
      EXPECT_EQ(root.Open(document.path), READER_RES_OK);
      check(document, root);
    } catch (const std::exception& error) {
      ADD_FAILURE() << "throws " << error.what();
    }
  }
  std::ostringstream failures;
  for (int i = 0; i < results.size(); ++i) {
    const testing::TestPartResult& result = results.GetTestPartResult(i);
    if (result.failed()) failures << "\n    line " << result.line_number() << ": " << result.message();
  }
  return failures.str();
}

void Report(const std::vector<RealDocument>& documents, const std::vector<std::string>& failures) {
  struct Version {
    std::size_t documents = 0, failed = 0;
    std::string shown;
  };
  std::map<std::int32_t, Version> versions;
  bool failed = false;
  for (std::size_t i = 0; i < documents.size(); ++i) {
    Version& version = versions[documents[i].version];
    ++version.documents;
    if (failures[i].empty()) continue;
    failed = true;
    if (++version.failed > kShownDocuments) continue;
    version.shown +=
        "\n  " + WideToUtf8(FileNameOf(documents[i].path)) + failures[i].substr(0, kLongestReport);
  }
  if (!failed) return;
  std::ostringstream summary;
  for (const auto& [number, version] : versions) {
    summary << "\nversion " << number << ": " << version.failed << " of " << version.documents
            << " documents fail" << version.shown;
  }
  ADD_FAILURE() << summary.str();
}

}  // namespace

bool IsFromConverter(const CSolidWorksDoc& root) {
  const StreamDirectory& streams = root.Streams();
  const bool hasConfigurations = root.Info().type != DocumentType::Drawing;
  return !streams.First(StreamKind::Header) || (hasConfigurations && !streams.First(StreamKind::CMgrHdr));
}

std::u16string RealDocumentsFolder() { return FullPath(Utf8ToWide(SWREADER_DOCUMENTS)) + u'\\'; }

const std::vector<RealDocument>& RealDocuments() {
  static const std::vector<RealDocument> documents = ReadList();
  return documents;
}

bool AreAllDocumentsThere() { return !RealDocuments().empty() && !std::getenv("DOCUMENTS"); }

const RealDocument* FindRealDocument(std::u16string_view partOfPath) {
  for (const RealDocument& document : RealDocuments()) {
    if (document.path.find(partOfPath) != document.path.npos) return &document;
  }
  EXPECT_FALSE(AreAllDocumentsThere()) << "none is called " << WideToUtf8(partOfPath);
  return nullptr;
}

bool DocumentChoice::Has(const RealDocument& document) const {
  const bool hasType = document.type == DocumentType::Part       ? parts
                       : document.type == DocumentType::Assembly ? assemblies
                                                                 : drawings;
  return hasType && document.version >= first && document.version <= last;
}

void ForEachDocument(const DocumentChoice& choice, const DocumentCheck& check) {
  if (RealDocuments().empty()) {
    if (std::getenv("CI")) FAIL() << "There are no documents in " SWREADER_DOCUMENTS;
    GTEST_SKIP() << "There are no documents in " SWREADER_DOCUMENTS;
  }
  std::vector<RealDocument> documents = RealDocuments();
  std::erase_if(documents, [&](const RealDocument& it) { return !choice.Has(it); });
  EXPECT_FALSE(documents.empty() && AreAllDocumentsThere()) << "no document is of that choice";

  std::vector<std::string> failures(documents.size());
  std::atomic<std::size_t> next = 0;
  const auto work = [&] {
    for (std::size_t i; (i = next++) < documents.size();) failures[i] = Failures(documents[i], check);
  };
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(work);
  threads.clear();
  Report(documents, failures);
}

void ForEachDocument(const DocumentCheck& check) {
  ForEachDocument(kServedDocuments.UpTo(std::numeric_limits<std::int32_t>::max()), check);
}

std::int32_t ActiveId(CSolidWorksDoc& root) { return root.Get<CMgrHdr>().Active().id; }

void ForEachActiveConfiguration(const DocumentChoice& choice, const ConfigurationCheck& check) {
  ForEachDocument(choice, [&](const RealDocument&, CSolidWorksDoc& root) { check(root, ActiveId(root)); });
}

void ForEachConfiguration(const DocumentChoice& choice, const ConfigurationCheck& check) {
  ForEachDocument(choice, [&](const RealDocument&, CSolidWorksDoc& root) {
    for (const Configuration& it : root.Get<CMgrHdr>().All()) {
      SCOPED_TRACE(it.id);
      if (root.Streams().OfConfig(StreamKind::Config, it.id)) check(root, it.id);
    }
  });
}
