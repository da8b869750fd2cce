#pragma once

// Marks the functions that hosts find in the library by their plain names.
#ifdef _WIN32
#define EXPORTED extern "C"  // the build lists them for the linker
#else
#define EXPORTED extern "C" [[gnu::visibility("default")]]
#endif
