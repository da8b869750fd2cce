#pragma once

#include <functional>
#include <vector>

#include "document/SolidWorksDoc.h"

// One of the documents that people published of their own hardware. They stand beside the checkout.
struct RealDocument {
  std::int32_t version;
  std::int32_t displayListVersion;
  bool isCompoundFile;
  DocumentType type;
  std::u16string path;
};

// In the order of their versions.
const std::vector<RealDocument>& RealDocuments();

// Opens every one and runs the check on it, then says how many of which version failed: failures that begin
// at a version point to one wrong version gate. Without the folder, the test is skipped.
void ForEachDocument(const std::function<void(const RealDocument&, CSolidWorksDoc&)>& check);
