#pragma once

#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "library/DocSession.h"
#include "platform/Path.h"

// What exists between Initialize and Terminate.
class CReaderLibrary {
 public:
  // Null before Initialize and after Terminate.
  static CReaderLibrary* Get();
  static void Create();  // keeps the one that is there
  static void Destroy();

  READER_RES SetTempDir(std::u16string_view folder);
  READER_RES AddSearchFolder(std::u16string_view folder);
  std::vector<std::u16string> SearchFolders() const;

  // Opens a document in a session of its own, which lives until Terminate if it hands anything out.
  template <class Interface>
  READER_RES Open(const WideChar* path, Interface** out,
                  READER_RES (CDocSession::*open)(std::u16string_view, Interface**)) {
    if (!path || !out) return READER_RES_FAILED;
    std::unique_ptr<CDocSession> session = NewSession();
    Interface* opened = nullptr;
    const READER_RES result = (session.get()->*open)(FullPath(path), &opened);
    if (!opened) return result;
    Keep(std::move(session));
    *out = opened;
    return result;
  }

 private:
  std::unique_ptr<CDocSession> NewSession() const;
  void Keep(std::unique_ptr<CDocSession> session);
  void GiveFolders(CDocSession& session) const;

  mutable std::mutex lock_;
  std::u16string temporaryFolder_;             // without a trailing '\'; empty: the system's
  std::vector<std::u16string> searchFolders_;  // each ends with '\'
  std::vector<std::unique_ptr<CDocSession>> sessions_;
};
