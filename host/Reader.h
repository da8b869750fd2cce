#pragma once

#include "api/Documents.h"
#include "api/swreader.h"
#include "host/Library.h"

// The functions of the library that are used here.
struct Reader {
#define LOAD(name) decltype(&::name) const name = library.Get<decltype(::name)>(#name)
  const Library library{};
  LOAD(Initialize);
  LOAD(Terminate);
  LOAD(RegisterPSComponent);
  LOAD(OpenDocument2);
  LOAD(GetDocumentVersion);
  LOAD(GetPreview);
  LOAD(GetPreviewPNG);
  LOAD(GetReferredDocumentNames);
  LOAD(DeleteMemory);
  LOAD(Version);
  LOAD(Build);
#undef LOAD
};

inline const Reader reader{};
