#pragma once

#include <functional>
#include <vector>

#include "document/SolidWorksDoc.h"

// A document from real life. They lie in ../shared/documents, beside the checkout, with a list of what is
// known about each.
struct RealDocument {
  std::u16string path;
  std::int32_t version;
  std::int32_t displayListVersion;
  bool isCompoundFile;
  DocumentType type;
  std::int64_t size;
};

// Converters write documents too: with their bodies among the features' own, but without information, and
// without one of the two headers. Some keep the history of the document that they took for a model.
bool IsFromConverter(const CSolidWorksDoc& root);
std::u16string RealDocumentsFolder();  // with its last separator

// In the order of their versions. To look at some only, name a part of their path:
// DOCUMENTS=Ormerod build/sanitize/swtests …
const std::vector<RealDocument>& RealDocuments();

// Then a test that finds nothing to check has a fault.
bool AreAllDocumentsThere();
// The first with that in its path. Without one the test is to be skipped; it fails if all are there.
const RealDocument* FindRealDocument(std::u16string_view partOfPath);

// Which of them a test is about: kRealParts.Since(4400).UpTo(7000). The others are not opened.
struct DocumentChoice {
  DocumentChoice Since(std::int32_t version) const { return {parts, assemblies, drawings, version, last}; }
  DocumentChoice Above(std::int32_t version) const { return Since(version + 1); }
  DocumentChoice UpTo(std::int32_t version) const { return {parts, assemblies, drawings, first, version}; }
  bool Has(const RealDocument& document) const;

  bool parts = false, assemblies = false, drawings = false;
  std::int32_t first = 0, last = kNewestVersion;
};
constexpr DocumentChoice kRealParts{.parts = true};
constexpr DocumentChoice kRealAssemblies{.assemblies = true};
constexpr DocumentChoice kRealDrawings{.drawings = true};
constexpr DocumentChoice kRealModels{.parts = true, .assemblies = true};
constexpr DocumentChoice kServedDocuments{.parts = true, .assemblies = true, .drawings = true};

// Opens each of the real documents and runs the check on it, on several threads. The check uses EXPECT_… as
// any test; failures are counted and shown by document version, since a fault that begins at a version points
// to one place in a reader. Without the folder the test is skipped, but not in CI.
using DocumentCheck = std::function<void(const RealDocument&, CSolidWorksDoc&)>;
void ForEachDocument(const DocumentChoice& choice, const DocumentCheck& check);
void ForEachDocument(const DocumentCheck& check);  // also those that are too new to be served

std::int32_t ActiveId(CSolidWorksDoc& root);
// Checks the active configuration of parts and assemblies, or each that has data of its own.
using ConfigurationCheck = std::function<void(CSolidWorksDoc&, std::int32_t configId)>;
void ForEachActiveConfiguration(const DocumentChoice& choice, const ConfigurationCheck& check);
void ForEachConfiguration(const DocumentChoice& choice, const ConfigurationCheck& check);
