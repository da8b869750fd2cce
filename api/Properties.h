#pragma once

#include "api/ReaderResult.h"

// A named value of a document.
struct IDocumentProp {
  virtual READER_RES GetName(WideChar** name) = 0;
  // 0 text, 1 date, 2 number; custom properties also have 3 yes or no, and 4 anything else.
  virtual READER_RES GetValueType(std::uint32_t* type) = 0;
  // As text, whatever the type; null without a value. Dates are local ones, month first. Yes and no are spelt
  // in several ways. Of a linked property it is the link, in quotes: "SW-Mass@bracket.SLDPRT".
  virtual READER_RES GetValue(WideChar** value) = 0;
  virtual READER_RES GetDateValue(std::uint32_t* low, std::uint32_t* high) = 0;  // a file time
};

struct ICustomProp : IDocumentProp {
  // What the links stood for when the document was saved, in the units that it shows; null where it does not
  // say. Without links it is the value.
  virtual READER_RES GetResolvedValue(WideChar** value) = 0;
};
