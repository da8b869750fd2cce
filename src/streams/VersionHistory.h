#pragma once

#include <map>
#include <string>
#include <vector>

#include "archive/DataParser.h"

class CSolidWorksDoc;

// The versions that a document was saved in, each with the builds that saved it: 2010018 was made on day 18
// of 2010. Very old ones have the build 0.
using VersionHistory = std::map<std::uint16_t, std::vector<std::uint32_t>>;

VersionHistory ReadVersionHistory(CDataParser in);

class CVersion {
 public:
  explicit CVersion(const CSolidWorksDoc& root);

  // One text for each version, such as "4400[2010/18,2010/281]".
  std::vector<std::u16string> Texts() const;

 private:
  VersionHistory history_;
};
