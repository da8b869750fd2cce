#pragma once

#include "config/Header.h"
#include "document/DocumentSearch.h"
#include "document/container/DocumentInfo.h"

// The references that are in use, with the paths of the documents on this machine.
std::vector<ExternalObject> LocateReferences(const std::vector<ExternalObject>& references,
                                             DocumentType referrer, DocumentSearch search);

// A document that a configuration refers to in one place, and the document itself meanwhile in another.
struct RelocatedReference {
  std::u16string from;
  std::u16string to;
};
std::vector<RelocatedReference> FindRelocatedReferences(CSolidWorksDoc& root, std::int32_t configId);
