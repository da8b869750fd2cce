#pragma once

#include <memory>
#include <vector>

#include "document/Session.h"

class CConfigMgr;
class CDrawingDoc;
struct IModelDoc;

// What one call of the host opened, with every document that is opened because that one refers to it.
class CDocSession : public Session {
 public:
  CDocSession();
  ~CDocSession() override;

  // Where the host has no kernel, the document is handed out with -1022.
  READER_RES OpenDocument(std::u16string_view path, IConfigMgr** manager);
  READER_RES OpenDocument2(std::u16string_view path, IModelDoc** document);

  READER_RES FindOrOpenDocument(std::u16string_view path, IConfigMgr** manager,
                                CSolidWorksDoc** root) override;
  READER_RES OpenDocumentAnew(std::u16string_view path, IConfigMgr** manager) override;

 private:
  std::vector<std::unique_ptr<CConfigMgr>> managers_;
  // In lower case. What did not open is not tried again.
  std::map<std::u16string, std::pair<READER_RES, CConfigMgr*>> byPath_;
  std::unique_ptr<CDrawingDoc> drawing_;
};
