#pragma once

#include "api/ReaderResult.h"

// A named value of a document. Value types: 0 text, 1 date, 2 number; custom properties also have 3 yes or no
// and 4 anything else.
struct IDocumentProp {
  virtual READER_RES GetName(WideChar** name) = 0;
  virtual READER_RES GetValueType(std::uint32_t* type) = 0;
  virtual READER_RES GetValue(WideChar** value) = 0;
  // The two halves of a file time (100-nanosecond steps since 1601).
  virtual READER_RES GetDateValue(std::uint32_t* low, std::uint32_t* high) = 0;
};

struct ICustomProp : IDocumentProp {
  // The value with its links evaluated, as the document stores it.
  virtual READER_RES GetResolvedValue(WideChar** value) = 0;
};
