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

// Converters write documents too: without a header stream and information, with their bodies among the
// features' own, and with the history of the document that they took for a model.
inline bool IsFromConverter(const CSolidWorksDoc& root) { return !root.Streams().First(StreamKind::Header); }
std::u16string RealDocumentsFolder();  // with its last separator

// In the order of their versions. To look at some only, name a part of their path:
// DOCUMENTS=Ormerod build/sanitize/swtests …
const std::vector<RealDocument>& RealDocuments();

// Opens every real document and runs the check on it, on several threads. The check uses EXPECT_… as any
// test; failures are counted and shown by document version, since a fault that begins at a version points to
// one place in a reader. Without the folder the test is skipped, but not in CI.
void ForEachDocument(const std::function<void(const RealDocument&, CSolidWorksDoc&)>& check);
