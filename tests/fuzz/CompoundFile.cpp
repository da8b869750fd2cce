/*
 * Opens damaged compound files, reads each stream they list and compares the total size with that
 * of the file.
 */
#include "fuzz/Fuzz.h"
#include "platform/CompoundFileWriter.h"

namespace {

std::vector<Buffer> Files() {
  CompoundFileWriter writer;
  // Streams below 4096 bytes are kept in the small sectors of the format, so 5000 bytes and 100
  // bytes try both kinds of storage.
  writer.AddStream(u"Contents/CMgr", Buffer(5000, 1));
  writer.AddStream(u"Contents/CMgrHdr", Buffer(100, 2));
  writer.AddStream(u"Contents/Inner/Definition", Buffer(70, 3));
  writer.AddStorage(u"_MO_VERSION_7000");
  return {writer.Write(), writer.Write(4096)};
}

}  // namespace

// However damaged the file is, its streams hold no more than the file.
FUZZ(CompoundFile, Files()) {
  const auto file = CompoundFile::Open(data);
  if (!file) return;
  std::size_t total = 0;
  for (const CompoundFile::Entry& entry : file->Entries()) {
    // A stream that cannot be read counts as empty. Sectors claimed by two streams would count
    // twice and could break the limit below.
    total += file->Read(entry).value_or(Buffer()).size();
    EXPECT_TRUE(file->Find(entry.Path()));
  }
  EXPECT_LE(total, data.size());
}
