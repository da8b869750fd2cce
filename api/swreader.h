#pragma once

#include "api/PsFunctionTable.h"
#include "api/ReaderResult.h"

// The functions that the library exports, under these names. A host that loads it at run time takes their
// types from here:
//
//   const auto initialize = reinterpret_cast<decltype(&Initialize)>(GetProcAddress(library, "Initialize"));
//
// Paths may use '/' and '\'. Every block that the library hands out belongs to the host, which frees it with
// DeleteMemory.
struct IConfigMgr;
struct IModelDoc;
struct ISymbol;

extern "C" {

// The first call and the last one. Neither may run beside another call.
READER_RES Initialize();
READER_RES Terminate();

// Before documents are opened. -1022 when a required entry is missing.
READER_RES RegisterPSComponent(PsFunctionTable table);

// Where the library writes its temporary files. The first folder stays until a call names a missing one,
// which gives -1034 and clears it.
READER_RES SetTempDir(const WideChar* folder);
// Adds folders in which documents are searched that others refer to. A network path that a document names is
// tried only when its \\server\share is that of the opened document or of one of these folders; otherwise the
// file is searched by its name. Paths that were not found are handed out as stored, and may name any server.
READER_RES SetSearchDirectory(std::int32_t count, const WideChar* const* folders);

// A part or an assembly with its configurations.
READER_RES OpenDocument(const WideChar* path, IConfigMgr** manager);
// A drawing, or the active configuration of a part or an assembly. Both give -1022, and the document, when no
// kernel is registered.
READER_RES OpenDocument2(const WideChar* path, IModelDoc** document);

// 0 for a readable document of any version.
READER_RES Validate(const WideChar* path);
// The version as the document gives it and its place among the releases, or 0xFFFFFFFF; -1015 and -1019 where
// the library reads no documents of that version.
READER_RES GetDocumentVersion(const WideChar* path, std::uint32_t* version, std::uint32_t* release);

// The documents that a document refers to: the names of all that it lists or, resolved, the paths of those in
// use, as they are found on this machine.
READER_RES GetReferredDocumentNames(const WideChar* path, std::uint32_t* count, WideChar*** names,
                                    std::uint8_t resolve);

// The path of a document as the disk spells it; -1011, and the path itself, when there is no such file.
READER_RES GetPathAsOnDisk(const WideChar* path, WideChar** onDisk);

// The image that a document shows of itself, as the bytes of an image file; -1 when it has none. The
// file may have any extension.
READER_RES GetPreview(const WideChar* path, std::int32_t* size, std::uint8_t** bitmap);
READER_RES GetPreviewPNG(const WideChar* path, std::int32_t* size, std::uint8_t** png);

// The drawing of a symbol that the texts of annotations name, such as "<MOD-DIAM>": with the brackets, and in
// that case; -1 for any other text. The object lives until Terminate.
READER_RES GetSymbolFromKeyword(const WideChar* keyword, ISymbol** symbol);

READER_RES DeleteMemory(void* block);

const char* Version();
const char* Build();
}
