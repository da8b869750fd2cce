#pragma once

#ifdef _WIN32
#include <windows.h>
#else
#include <dlfcn.h>
#endif

// The reader as a host program loads it: at run time, by name. It lies beside the program.
class Library {
 public:
  explicit operator bool() const { return handle_; }

  // The exported function of that name; its type comes from api/swreader.h:
  // library.Get<decltype(Version)>("Version")
  template <class Function>
  Function* Get(const char* name) const {
#ifdef _WIN32
    return reinterpret_cast<Function*>(reinterpret_cast<void*>(GetProcAddress(handle_, name)));
#else
    return reinterpret_cast<Function*>(dlsym(handle_, name));
#endif
  }

 private:
#ifdef _WIN32
  HMODULE handle_ = LoadLibraryW(L"swreader.dll");
#else
  void* handle_ = dlopen("libswreader.so", RTLD_NOW);
#endif
};
