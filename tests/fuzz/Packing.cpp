#include "kit/writers/Packing.h"

#include "archive/formats/Inflate.h"
#include "fuzz/Fuzz.h"

namespace {

std::vector<Buffer> Streams() {
  const Buffer imploded = {0x01, 0x06, 0x48, 0x6C, 0x68, 0x7E, 0x07,
                           0x50, 0x06, 0xF8, 0x6F, 0x04, 0xFC, 0x03};
  return {PackInChunks(Buffer(1000, 'x'), 300), imploded};
}

}  // namespace

// A stream unpacks to a bounded multiple of its size, or not at all.
FUZZ(Packing, Streams()) {
  EXPECT_LE(Unpacker().InflateStreamData(data).value_or(Buffer()).size(), 1032 * data.size());
}
