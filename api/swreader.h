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
extern "C" {

// The first call and the last one. Neither may run beside another call.
READER_RES Initialize();
READER_RES Terminate();

// Before documents are opened. -1022 when a required entry is missing.
READER_RES RegisterPSComponent(PsFunctionTable table);

// Where the library writes its temporary files. The first folder stays until a call names a missing one,
// which gives -1034 and clears it.
READER_RES SetTempDir(const WideChar* folder);
// Adds folders in which documents are searched that others refer to.
READER_RES SetSearchDirectory(std::int32_t count, const WideChar* const* folders);

// The path of a document as the disk spells it; -1011, and the path itself, when there is no such file.
READER_RES GetPathAsOnDisk(const WideChar* path, WideChar** onDisk);

READER_RES DeleteMemory(void* block);

const char* Version();
const char* Build();
}
