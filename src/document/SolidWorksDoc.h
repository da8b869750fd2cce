#pragma once

#include <deque>
#include <map>
#include <memory>
#include <utility>

#include "document/Session.h"
#include "document/TempFile.h"
#include "document/container/DocumentInfo.h"
#include "document/container/Streams.h"
#include "document/kernel/Kernel.h"

// The document root: what the file is, its streams, the readers that were asked for, and the files written
// for it. It knows no reader by name.
class CSolidWorksDoc {
 public:
  explicit CSolidWorksDoc(Session& session) : session_(session) {}
  CSolidWorksDoc(const CSolidWorksDoc&) = delete;

  // Opens a document of any kind and version: who serves fewer of them asks Info().
  READER_RES Open(std::u16string_view path);

  Session& GetSession() const { return session_; }
  // The file that it has come in, when it lies inside other documents; else itself.
  const CSolidWorksDoc& Outermost() const { return *outermost_; }
  const DocumentInfo& Info() const { return streams_.Info(); }
  std::int32_t Version() const { return Info().version; }
  const StreamDirectory& Streams() const { return streams_; }
  // Packed data that lie in one of the streams; nothing when they are damaged, or too much for this file.
  std::optional<Buffer> Inflate(Bytes packed) const { return streams_.Inflate(packed); }
  // Bodies are read only when the host's kernel was there before the document.
  bool HasKernel() const { return hasKernel_; }

  // The reader of that type, made on first use from the root and, where it reads the data of one
  // configuration, that configuration's id.
  template <class Reader>
  Reader& Get() {
    return Find<Reader>(kOfDocument, [&] { return std::make_shared<Reader>(*this); });
  }
  template <class Reader>
  Reader& Get(std::int32_t configId) {
    return Find<Reader>(configId, [&] { return std::make_shared<Reader>(*this, configId); });
  }

  // A file written for this document is deleted with it. Returns its path.
  const std::u16string& Keep(TempFile file) { return files_.emplace_back(std::move(file)).Path(); }

 private:
  static constexpr std::int64_t kOfDocument = INT64_MIN;  // the id of no configuration

  template <class Reader, class Make>
  Reader& Find(std::int64_t configId, Make make) {
    // Its address stands for the type. Keyed by typeid, the DLL made a reader of a local type twice.
    static char type;
    const std::pair key(reinterpret_cast<std::uintptr_t>(&type), configId);
    auto found = readers_.find(key);
    if (found == readers_.end()) found = readers_.emplace(key, make()).first;
    return *static_cast<Reader*>(found->second.get());
  }

  Session& session_;
  const CSolidWorksDoc* outermost_ = this;
  const bool hasKernel_ = Kernel::IsRegistered();
  StreamDirectory streams_;
  std::deque<TempFile> files_;
  std::map<std::pair<std::uintptr_t, std::int64_t>, std::shared_ptr<void>> readers_;
};
