/*
 * Runs a check over the documents that a manifest lists and turns what it writes into one test
 * failure, grouped by document version. One thread for each hardware thread takes documents by a
 * shared counter until none are left. Reports gather in a map that a mutex guards, and the summary
 * is made once the threads have ended. A check runs on several threads at once, so whatever it
 * shares has to bear that.
 */
#include "kit/Documents.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>
#include <thread>
#include <vector>

#include "platform/Path.h"
#include "platform/Text.h"

namespace {

// Further failures of a version are counted but not shown.
constexpr std::size_t kShownPerVersion = 3;
constexpr std::size_t kLongestReport = 1000;

std::vector<RealDocument> RealDocuments() {
  const std::string folder = SWREADER_DOCUMENTS;
  const char* wanted = std::getenv("DOCUMENTS");
  std::vector<RealDocument> documents;
  std::ifstream manifest(folder + "/MANIFEST.tsv");
  std::string line;
  std::getline(manifest, line);  // the headings
  while (std::getline(manifest, line)) {
    std::istringstream fields(line);
    RealDocument document;
    std::string form, type, path;
    fields >> document.version >> document.displayListVersion >> form >> type >> document.size >> std::ws;
    // The path may hold spaces, so it runs to the next tab and not to the next blank.
    std::getline(fields, path, '\t');
    if (wanted && path.find(wanted) == path.npos) continue;
    document.path = WithBackslashes(Utf8ToWide(folder + "/" + path));
    document.isCompoundFile = form == "compound";
    document.type = type == "part"       ? DocumentType::Part
                    : type == "assembly" ? DocumentType::Assembly
                                         : DocumentType::Drawing;
    documents.push_back(std::move(document));
  }
  return documents;
}

struct Version {
  std::size_t documents = 0;
  std::vector<std::string> reports;
};

// What the check has to say about a document; nothing when all is well.
std::string Report(const RealDocument& document,
                   const std::function<void(const RealDocument&, std::ostream&)>& check) {
  std::ostringstream wrong;
  // An exception that left a thread would end the whole process, so it becomes a report instead.
  try {
    check(document, wrong);
  } catch (const std::exception& error) {
    wrong << "throws " << error.what();
  } catch (...) {
    wrong << "throws";
  }
  return wrong.str();
}

}  // namespace

void ForEachDocument(const std::function<void(const RealDocument&, std::ostream&)>& check) {
  const std::vector<RealDocument> documents = RealDocuments();
  if (documents.empty()) {
    if (std::getenv("CI")) FAIL() << "There are no documents in " SWREADER_DOCUMENTS;
    GTEST_SKIP() << "There are no documents in " SWREADER_DOCUMENTS;
  }

  std::map<std::int32_t, Version> versions;
  for (const RealDocument& document : documents) ++versions[document.version].documents;
  std::mutex lock;
  std::atomic<std::size_t> next = 0;
  const auto work = [&] {
    // Each index goes to one thread; an increment that lands past the last document ends that
    // thread's loop.
    for (std::size_t i; (i = next++) < documents.size();) {
      const RealDocument& document = documents[i];
      const std::string report = Report(document, check);
      if (report.empty()) continue;
      const std::lock_guard guard(lock);
      versions[document.version].reports.push_back(WideToUtf8(FileNameOf(document.path)) + ": " +
                                                   report.substr(0, kLongestReport));
    }
  };
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(work);
  // Destroying a jthread joins it, so from here on the map has a single user and needs no lock.
  threads.clear();

  bool failed = false;
  std::ostringstream summary;
  for (auto& [number, version] : versions) {
    std::vector<std::string>& reports = version.reports;
    // Counted before the cut below: with 5 reports this line says 5, and three of them follow.
    summary << "version " << number << ": " << reports.size() << " of " << version.documents << " fail\n";
    // Threads finish in no fixed order; sorted by file name, the same failures show the same lines
    // on each run.
    std::sort(reports.begin(), reports.end());
    failed |= !reports.empty();
    reports.resize(std::min(reports.size(), kShownPerVersion));
    for (const std::string& report : reports) summary << "  " << report << '\n';
  }
  if (failed) ADD_FAILURE() << summary.str();
}
