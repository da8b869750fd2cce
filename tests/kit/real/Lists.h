#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "api/Documents.h"

// A list that documents hand out: how long it is, and the code that comes with that.
struct DocumentList {
  struct Length {
    READER_RES result = READER_RES_OK;
    std::int64_t count = 0;
  };

  const char* name;
  std::vector<std::string_view> classes;  // parts of the names of those that it consists of
  Length (*ask)(IModelDoc&);              // of a document that cannot have it: none
};
extern const std::vector<DocumentList> kDocumentLists;
