// Lists the streams of a document with their kinds and sizes, or writes one of them to standard output.

#include <cstdio>

#include "document/container/Streams.h"
#include "platform/Text.h"

int main(int argc, char** argv) {
  if (argc < 2 || argc > 3) {
    std::fputs("usage: swstreams DOCUMENT [STREAM]\n", stderr);
    return 2;
  }
  StreamDirectory streams;
  if (const READER_RES result = streams.Open(Utf8ToWide(argv[1]), false)) {
    std::fprintf(stderr, "%s: %d\n", argv[1], result);
    return 1;
  }
  if (argc == 2) {
    for (const Stream& stream : streams) {
      const std::u16string path =
          stream.Folder().empty() ? stream.Name() : stream.Folder() + u'/' + stream.Name();
      std::printf("%2d %9zu %s\n", static_cast<int>(stream.Kind()), stream.Data().size(),
                  WideToUtf8(path).c_str());
    }
    return 0;
  }
  const Stream& stream = streams.Find(Utf8ToWide(argv[2]));
  const Bytes data = stream.Data();
  std::fwrite(data.data(), 1, data.size(), stdout);
  return stream ? 0 : 1;
}
