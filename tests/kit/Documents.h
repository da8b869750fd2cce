#pragma once

#include <functional>
#include <ostream>
#include <string>

#include "document/DocumentInfo.h"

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

// Runs a check over all real documents, on several threads. What the check writes to `wrong` fails the test
// and is shown by document version: a fault that begins at a version points to one place in a reader.
//
//   TEST(Documents, HaveTheirListedVersion) {
//     ForEachDocument([](const RealDocument& document, std::ostream& wrong) {
//       if (… != document.version) wrong << "version " << …;
//     });
//   }
//
// To look at some only, name a part of their path: DOCUMENTS=Ormerod build/sanitize/swtests …
void ForEachDocument(const std::function<void(const RealDocument&, std::ostream& wrong)>& check);
