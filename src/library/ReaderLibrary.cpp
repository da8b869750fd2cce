#include "library/ReaderLibrary.h"

#include "library/SymbolLibrary.h"
#include "platform/File.h"
#include "platform/Process.h"

namespace {

std::unique_ptr<CReaderLibrary> library;

constexpr std::size_t kShortestFolder = 3;  // "C:\"
constexpr std::size_t kLongestFolder = 256;

}  // namespace

CReaderLibrary* CReaderLibrary::Get() { return library.get(); }

void CReaderLibrary::Create() {
  if (!library) library = std::make_unique<CReaderLibrary>();
}

void CReaderLibrary::Destroy() {
  library.reset();
  ForgetSymbols();
  RestartTempNames();
}

READER_RES CReaderLibrary::SetTempDir(std::u16string_view folder) {
  const std::lock_guard guard(lock_);
  if (!IsFolder(folder)) {
    temporaryFolder_.clear();
    for (const auto& session : sessions_) GiveFolders(*session);
    return READER_RES_FOLDER_NOT_FOUND;
  }
  if (!IsWritable(folder)) return READER_RES_NOT_WRITABLE;
  if (!IsReadable(folder)) return READER_RES_ACCESS_DENIED;
  if (!temporaryFolder_.empty()) return READER_RES_OK;
  temporaryFolder_ = FullPath(folder);
  if (temporaryFolder_.ends_with(u'\\')) temporaryFolder_.pop_back();
  for (const auto& session : sessions_) GiveFolders(*session);
  return READER_RES_OK;
}

READER_RES CReaderLibrary::AddSearchFolder(std::u16string_view folder) {
  if (folder.size() < kShortestFolder || folder.size() > kLongestFolder) return READER_RES_FAILED;
  std::u16string path = FullPath(folder);
  if (!path.ends_with(u'\\')) path += u'\\';
  const std::lock_guard guard(lock_);
  searchFolders_.push_back(std::move(path));
  for (const auto& session : sessions_) GiveFolders(*session);
  return READER_RES_OK;
}

std::vector<std::u16string> CReaderLibrary::SearchFolders() const {
  const std::lock_guard guard(lock_);
  return searchFolders_;
}

std::unique_ptr<CDocSession> CReaderLibrary::NewSession() const {
  auto session = std::make_unique<CDocSession>();
  const std::lock_guard guard(lock_);
  GiveFolders(*session);
  return session;
}

void CReaderLibrary::Keep(std::unique_ptr<CDocSession> session) {
  const std::lock_guard guard(lock_);
  GiveFolders(*session);  // the host may have changed them meanwhile
  sessions_.push_back(std::move(session));
}

void CReaderLibrary::GiveFolders(CDocSession& session) const {
  const std::lock_guard guard(session.lock);
  session.temporaryFolder = temporaryFolder_;
  session.searchFolders = searchFolders_;
}
