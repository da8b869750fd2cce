// Shows what documents hold, as a host program sees it through the exported functions.

#include <cstdio>

#include "api/swreader.h"
#include "host/Library.h"

int main() {
  const Library library;
  if (!library) {
    std::fprintf(stderr, "swinfo: the reader library is not beside this program\n");
    return 1;
  }
  std::printf("swreader %s, build %s\n", library.Get<decltype(Version)>("Version")(),
              library.Get<decltype(Build)>("Build")());
}
