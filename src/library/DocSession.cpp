#include "library/DocSession.h"

#include "config/CMgrHdr.h"
#include "document/kernel/Kernel.h"
#include "drawing/DrawingDoc.h"
#include "library/ConfigMgr.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

READER_RES WithKernel(READER_RES result) {
  return Kernel::IsRegistered() ? result : READER_RES_PARASOLID_NOT_REGISTERED;
}

}  // namespace

CDocSession::CDocSession() = default;
CDocSession::~CDocSession() = default;

READER_RES CDocSession::OpenDocument(std::u16string_view path, IConfigMgr** manager) {
  const READER_RES result = OpenDocumentAnew(path, manager);
  if (result != READER_RES_OK) return result;
  const DocumentInfo& info = managers_.back()->Root().Info();
  if (info.type == DocumentType::Assembly) assemblyFolder = FolderOf(info.path);
  Kernel::DocumentOpened();
  return WithKernel(READER_RES_OK);
}

READER_RES CDocSession::OpenDocument2(std::u16string_view path, IModelDoc** document) {
  if (DocumentTypeOf(path) != DocumentType::Drawing) {
    IConfigMgr* manager = nullptr;
    std::uint32_t active = 0;
    const READER_RES result = OpenDocument(path, &manager);
    if (!manager) return result;
    manager->GetActiveConfigurationIndex(&active);
    const READER_RES made = manager->GetModelDocument(active, document);
    return *document ? WithKernel(made) : made;
  }
  auto root = std::make_shared<CSolidWorksDoc>(*this);
  READER_RES result = root->Open(path);
  if (result == READER_RES_OK) result = CheckVersion(root->Info());
  if (result != READER_RES_OK) return result;
  drawing_ = std::make_unique<CDrawingDoc>(std::move(root));
  return WithKernel(HandOut(document, drawing_.get()));
}

READER_RES CDocSession::FindOrOpenDocument(std::u16string_view path, IConfigMgr** manager,
                                           CSolidWorksDoc** root) {
  const std::u16string key = Lower(WithBackslashes(path));
  if (!byPath_.contains(key)) {
    const READER_RES result = OpenDocumentAnew(path, manager);
    byPath_.insert({key, {result, nullptr}});  // unless it has opened, and entered itself
  }
  const auto [result, found] = byPath_.at(key);
  if (!found) return result;
  HandOut(root, &found->Root());
  return HandOut(manager, found);
}

READER_RES CDocSession::OpenDocumentAnew(std::u16string_view path, IConfigMgr** manager) {
  auto root = std::make_shared<CSolidWorksDoc>(*this);
  READER_RES result = root->Open(path);
  if (result == READER_RES_OK && root->Info().type == DocumentType::Drawing)
    result = READER_RES_NOT_SUPPORTED;
  if (result == READER_RES_OK) result = CheckVersion(root->Info());
  if (result == READER_RES_OK) result = root->Get<CMgrHdr>().Result();
  if (result != READER_RES_OK) return result;
  managers_.push_back(std::make_unique<CConfigMgr>(std::move(root)));
  byPath_.insert({Lower(WithBackslashes(path)), {READER_RES_OK, managers_.back().get()}});
  return HandOut(manager, managers_.back().get());
}
