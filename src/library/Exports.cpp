#include "api/swreader.h"
#include "document/DocumentInfo.h"
#include "document/Kernel.h"
#include "library/ReaderLibrary.h"
#include "objects/Host.h"
#include "platform/Export.h"
#include "platform/Path.h"
#include "platform/Process.h"

namespace {

std::u16string_view Text(const WideChar* text) {
  return text ? std::u16string_view(text) : std::u16string_view();
}

// For what needs Initialize to have been called.
template <class Operation>
READER_RES WithLibrary(Operation operation) {
  return Guarded([&] {
    CReaderLibrary* library = CReaderLibrary::Get();
    return library ? operation(*library) : READER_RES_NOT_INITIALIZED;
  });
}

}  // namespace

EXPORTED READER_RES Initialize() {
  return Guarded([] {
    CReaderLibrary::Create();
    return PrepareTempFolder() ? READER_RES_OK : READER_RES_FAILED;
  });
}

EXPORTED READER_RES Terminate() {
  return WithLibrary([](CReaderLibrary&) {
    CReaderLibrary::Destroy();
    return READER_RES_OK;
  });
}

EXPORTED READER_RES RegisterPSComponent(PsFunctionTable table) { return Kernel::Register(table); }

EXPORTED READER_RES SetTempDir(const WideChar* folder) {
  return WithLibrary([&](CReaderLibrary& library) { return library.SetTempDir(Text(folder)); });
}

EXPORTED READER_RES SetSearchDirectory(std::int32_t count, const WideChar* const* folders) {
  return WithLibrary([&](CReaderLibrary& library) {
    READER_RES result = READER_RES_OK;
    for (std::int32_t i = 0; i < count && result == READER_RES_OK; ++i) {
      result = library.AddSearchFolder(Text(folders[i]));
    }
    return result;
  });
}

EXPORTED READER_RES GetPathAsOnDisk(const WideChar* path, WideChar** onDisk) {
  return Guarded([&] {
    if (!DocumentTypeOf(Text(path))) return READER_RES_BAD_DOCUMENT;
    const std::u16string found = PathOnDisk(Text(path));
    const READER_RES result = HandOut(onDisk, found.empty() ? WithBackslashes(Text(path)) : found);
    return result == READER_RES_OK && found.empty() ? READER_RES_INVALID_PATH : result;
  });
}

EXPORTED READER_RES DeleteMemory(void* block) {
  FreeHostBlock(block);
  return READER_RES_OK;
}

EXPORTED const char* Version() { return "20.1"; }
EXPORTED const char* Build() { return "20230320"; }
