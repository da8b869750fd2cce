#pragma once

#include <map>
#include <memory>
#include <typeindex>
#include <utility>

#include "document/DocumentInfo.h"
#include "document/Session.h"
#include "document/Streams.h"

// The document root: what the file is, its streams, and the readers that were asked for. It knows no
// reader by name.
class CSolidWorksDoc {
 public:
  explicit CSolidWorksDoc(Session& session) : session_(session) {}

  Session& GetSession() const { return session_; }
  const DocumentInfo& Info() const { return info_; }
  std::int32_t Version() const { return info_.version; }

  // The reader of that type, made on first use from the root and, where it reads the data of one
  // configuration, that configuration's id.
  template <class Reader>
  Reader& Get() {
    return Find<Reader>(-1, [&] { return std::make_shared<Reader>(*this); });
  }
  template <class Reader>
  Reader& Get(std::int32_t configId) {
    return Find<Reader>(configId, [&] { return std::make_shared<Reader>(*this, configId); });
  }

 private:
  template <class Reader, class Make>
  Reader& Find(std::int32_t configId, Make make) {
    const std::pair key(std::type_index(typeid(Reader)), configId);
    auto found = readers_.find(key);
    if (found == readers_.end()) found = readers_.emplace(key, make()).first;
    return *static_cast<Reader*>(found->second.get());
  }

  Session& session_;
  DocumentInfo info_;
  std::map<std::pair<std::type_index, std::int32_t>, std::shared_ptr<void>> readers_;
};
