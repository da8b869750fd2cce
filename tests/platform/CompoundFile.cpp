#include "platform/CompoundFile.h"

#include <gtest/gtest.h>

#include <functional>
#include <numeric>

#include "platform/CompoundFileWriter.h"
#include "platform/CompoundFormat.h"

namespace {

Buffer Numbered(std::size_t size) {
  Buffer data(size);
  for (std::size_t i = 0; i < size; ++i) data[i] = static_cast<std::uint8_t>(i / 512 + i * 7);
  return data;
}

std::optional<Buffer> ReadStream(const Buffer& file, std::u16string_view path) {
  const auto compound = CompoundFile::Open(Bytes(file));
  const auto* stream = compound ? compound->Find(path) : nullptr;
  return stream ? compound->Read(*stream) : std::nullopt;
}

struct SmallFile {
  Buffer bytes;

  SmallFile() {
    CompoundFileWriter writer;
    writer.AddStream(u"A", Numbered(5000));
    writer.AddStream(u"B", Numbered(6000));
    writer.AddStream(u"C", Numbered(70));
    writer.AddStream(u"S/D", Numbered(80));
    bytes = writer.Write();
  }
  CompoundHeader& Header() { return reinterpret_cast<CompoundHeader&>(bytes[0]); }
  std::uint8_t* Sector(std::uint32_t sector) { return &bytes[(sector + 1) * 512]; }
  std::uint32_t& Next(std::uint32_t sector) {
    return reinterpret_cast<std::uint32_t*>(Sector(Header().allocation[0]))[sector];
  }
  CompoundNode& Node(char16_t name) {
    auto* node = reinterpret_cast<CompoundNode*>(Sector(Header().directory));
    while (node->name[0] != name) ++node;
    return *node;
  }
  // The streams that are listed, in capitals when they can be read.
  std::string Streams() const {
    std::string names;
    const auto file = CompoundFile::Open(Bytes(bytes));
    if (!file) return "not opened";
    for (const auto& entry : file->Entries()) {
      if (!entry.isStorage) names += static_cast<char>(entry.name[0] + (file->Read(entry) ? 0 : 'a' - 'A'));
    }
    return names;
  }
};

}  // namespace

TEST(CompoundFile, HoldsStreamsOfEverySizeInSectorsOfBothSizes) {
  for (const std::size_t sectorSize : {512, 4096}) {
    CompoundFileWriter writer;
    // The largest needs more allocation sectors than the header can name.
    const std::size_t sizes[] = {0, 1, 64, 65, 4095, 4096, 4097, 7'200'000};
    const auto path = [](std::size_t size) {
      const std::string name = "Sizes/Of/Stream" + std::to_string(size);
      return std::u16string(name.begin(), name.end());
    };
    for (const std::size_t size : sizes) writer.AddStream(path(size), Numbered(size));
    const Buffer file = writer.Write(sectorSize);
    for (const std::size_t size : sizes) EXPECT_EQ(ReadStream(file, path(size)), Numbered(size)) << size;
    EXPECT_FALSE(ReadStream(file, u"Sizes/Stream1"));
  }
}

TEST(CompoundFile, ListsEachStorageBeforeItsContents) {
  CompoundFileWriter writer;
  writer.AddStream(u"Longer", {1});
  writer.AddStream(u"Box/b_", {1});
  writer.AddStream(u"Box/bA", {1});
  writer.AddStorage(u"Box", {7});
  writer.AddStorage(u"Box/Empty", {8});
  const Buffer file = writer.Write();

  const auto compound = CompoundFile::Open(Bytes(file));
  ASSERT_TRUE(compound);
  std::vector<std::u16string> paths;
  for (const auto& entry : compound->Entries()) paths.push_back(entry.Path());
  // Short names come first, the others in the order of their capitals.
  const std::vector<std::u16string> expected = {u"", u"Box", u"Box/bA", u"Box/b_", u"Box/Empty", u"Longer"};
  EXPECT_EQ(paths, expected);
  EXPECT_EQ(compound->Find(u"BOX/empty")->classId, ClassId{8});
}

TEST(CompoundFile, ReadsWhatIsLeftOfADamagedFile) {
  const struct {
    const char* what;
    std::function<void(SmallFile&)> damage;
    const char* streams;
  } cases[] = {
      {"none", [](SmallFile&) {}, "ABCD"},
      {"signature", [](SmallFile& file) { file.bytes[0] = 0; }, "not opened"},
      {"sector size", [](SmallFile& file) { file.Header().sectorShift = 63; }, "not opened"},
      {"more allocation sectors than sectors",
       [](SmallFile& file) { file.Header().allocationSectors = 0xFFFFFFFF; }, "ABCD"},
      {"a chain that runs in a circle",
       [](SmallFile& file) {
         const std::uint32_t first = file.Node(u'A').sector;
         file.Next(first + 1) = first;
       },
       "aBCD"},
      {"two streams in one chain", [](SmallFile& file) { file.Node(u'B').sector = file.Node(u'A').sector; },
       "AbCD"},
      {"a stream larger than the file", [](SmallFile& file) { file.Node(u'B').size = 0xFFFFFFFF; }, "AbCD"},
      {"small streams that are not there", [](SmallFile& file) { file.Node(u'C').sector = 1000; }, "ABcD"},
      {"a directory that runs in a circle",
       [](SmallFile& file) { file.Next(file.Header().directory) = file.Header().directory; }, "ABC"},
      {"a storage within itself", [](SmallFile& file) { file.Node(u'S').child = file.Node(u'R').child; },
       "ABC"},
      {"links to nowhere", [](SmallFile& file) { file.Node(u'S').child = 0x7FFFFFFF; }, "ABC"},
  };
  for (const auto& [what, damage, streams] : cases) {
    SmallFile file;
    damage(file);
    EXPECT_EQ(file.Streams(), streams) << what;
  }
}

TEST(CompoundFile, EndsWithAnyPartOfAFile) {
  const SmallFile whole;
  for (std::size_t size = 0; size < whole.bytes.size(); size += 100) {
    SmallFile part;
    part.bytes.resize(size);
    part.Streams();
  }
}
