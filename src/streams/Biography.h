#pragma once

#include <string>
#include <vector>

#include "archive/DataParser.h"

class CSolidWorksDoc;

// One time that the document was opened, or made from a template, and saved.
struct Save {
  std::uint32_t version = 0;
  std::u16string openedAs;  // both are full paths, or "*" where the name was the same as the time before
  std::u16string savedAs;
  std::uint64_t time = 0;  // in 100-nanosecond steps since 1601, UTC
};

std::vector<Save> ReadBiography(CDataParser in);

class CBiography {
 public:
  explicit CBiography(const CSolidWorksDoc& root);

  const std::vector<Save>& Saves() const { return saves_; }
  // The save that made it a document, not a template; null when there is none. The extension of its name is
  // told in small letters.
  const Save* First() const;
  // The last one since then that gave it another name.
  const Save* Last() const;

 private:
  std::vector<Save> saves_;
};
