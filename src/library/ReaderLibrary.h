#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <vector>

#include "api/ReaderResult.h"

// What exists between Initialize and Terminate.
class CReaderLibrary {
 public:
  // Null before Initialize and after Terminate.
  static CReaderLibrary* Get();
  static void Create();  // keeps the one that is there
  static void Destroy();

  READER_RES SetTempDir(std::u16string_view folder);
  READER_RES AddSearchFolder(std::u16string_view folder);

 private:
  std::mutex lock_;
  std::u16string temporaryFolder_;             // without a trailing '\'; empty: the system's
  std::vector<std::u16string> searchFolders_;  // each ends with '\'
};
