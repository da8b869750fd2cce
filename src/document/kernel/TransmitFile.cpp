/*
 * Turns the packed kernel data of a document into what the host's kernel can receive, and what the
 * kernel has transmitted into file contents. Data for a file gets a fixed text header in front;
 * data for memory goes without it. ReceiveBodies and ReceivePartition choose between the two ways
 * by what the host registered. Inflated partitions stay with the document, so that repeated
 * requests share one buffer.
 */
#include "document/kernel/TransmitFile.h"

#include "archive/formats/Inflate.h"

namespace {

constexpr char kHeader[] =
    "**ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz**************************\n"
    "**PARASOLID !\"#$%&'()*+,-./:;<=>?@[\\]^_`{|}~0123456789**************************\n"
    "**PART1;\n"
    "MC=x86;\n"
    "MC_MODEL=x86 Family 6 Model 5 Stepping 2, GenuineIntel;\n"
    "MC_ID=unknown;\n"
    "OS=Windows_NT;\n"
    "OS_RELEASE=unknown;\n"
    "FRU=;\n"
    "APPL=;\n"
    "SITE=;\n"
    "USER=unknown;\n"
    "FORMAT=binary;\n"
    "GUISE=transmit;\n"
    "KEY=cup;\n"
    "FILE=;\n"
    "DATE=;\n"
    "**PART2;\n"
    "SCH=;\n"
    "USFLD_SIZE=0;\n"
    "**PART3;\n"
    "**END_OF_HEADER*****************************************************************\n";
// Without the terminating zero of the literal. ReceivePartition cuts the header off again by this
// size, so a change to the text has to change the number below too: a buffer of 1492 bytes leaves
// 1000 for the kernel.
constexpr std::size_t kHeaderSize = sizeof kHeader - 1;
static_assert(kHeaderSize == 492);

struct Partitions {
  explicit Partitions(CSolidWorksDoc&) {}
  // The packed bytes must stay where they are as long as the document keeps this map. Damaged data
  // are remembered too, as an empty entry, and are not inflated again. Entries of a std::map do
  // not move, so references to them survive later insertions.
  std::map<const std::uint8_t*, std::optional<Buffer>> files;  // by the place of their packed data
};

std::optional<TempFile> Write(std::optional<TempFile> file, Bytes data) {
  // A file that could not be written in full is dropped, so callers have only one failure to test
  // for.
  if (file && !WriteWholeFile(file->Path(), data)) file.reset();
  return file;
}

}  // namespace

std::optional<Buffer> TransmitFileData(const CSolidWorksDoc& document, Bytes packed) {
  const std::optional<Buffer> data = document.Inflate(packed);
  if (!data) return {};
  return Joined({AsBytes(kHeader), *data});
}

Buffer TransmitFileData(const std::vector<Buffer>& chunks) {
  Buffer data(kHeader, kHeader + kHeaderSize);
  for (const Buffer& chunk : chunks) data.insert(data.end(), chunk.begin(), chunk.end());
  return data;
}

const std::optional<Buffer>& PartitionFileData(CSolidWorksDoc& document, Bytes partition) {
  auto& files = document.Get<Partitions>().files;
  if (!files.contains(partition.data()))
    files.emplace(partition.data(), TransmitFileData(document, partition));
  return files.at(partition.data());
}

// Any partition has two blocks; where it has more, the second holds meshes.
bool HasMeshes(Bytes partition) {
  int blocks = 0;
  // Stops at the third marker, which settles the answer: two markers end with 2 and give false,
  // three or more end with 3 and give true.
  for (CDataParser in(partition); blocks <= 2 && in.FindBytes(kChunksMarker); ++blocks) {
    in.Skip(sizeof kChunksMarker);
  }
  return blocks > 2;
}

std::optional<Buffer> MeshFileData(const CSolidWorksDoc& document, Bytes partition) {
  CDataParser in(partition);
  if (!in.FindBytes(kChunksMarker)) return {};
  in.Skip(sizeof kChunksMarker);
  // Does not check that there is a third block. With only two the second would be inflated as if
  // it were meshes, so callers ask HasMeshes first.
  return in.FindBytes(kChunksMarker) ? document.Inflate(in.Rest()) : std::nullopt;
}

std::optional<TempFile> WriteTempFile(const CSolidWorksDoc& document, std::u16string_view name,
                                      std::u16string_view extension, Bytes data) {
  return Write(TempFile::Create(document.GetSession().temporaryFolder, name, extension), data);
}

std::optional<TempFile> WriteMeshFile(const TempFile& transmitFile, Bytes data) {
  std::optional<TempFile> file = transmitFile.NameBeside(kMeshFileExtension);
  // A file that already has this name is left as it is, and the meshes are then not written.
  if (!file || CreateNewFile(file->Path()) != Created::Yes) return {};
  return Write(std::move(file), data);
}

std::optional<Tags> ReceiveBodies(const CSolidWorksDoc& document, std::u16string_view name, Bytes packed) {
  const bool isInMemory = Kernel::ReceivesPartsFromMemory();
  const std::optional<Buffer> data =
      isInMemory ? document.Inflate(packed) : TransmitFileData(document, packed);
  if (!data) return {};
  if (isInMemory) return Kernel::ReceiveParts(*data).value_or(Tags());
  const std::optional<TempFile> file = WriteTempFile(document, name, u".xmt_bin", *data);
  if (!file) return {};
  return Kernel::ReceiveParts(file->Path()).value_or(Tags());
}

std::optional<PsTag> ReceivePartition(CSolidWorksDoc& document, std::u16string_view name, Bytes packed,
                                      bool hasMeshes) {
  const std::optional<Buffer>& data = PartitionFileData(document, packed);
  if (!data) return {};
  document.GetSession().Spend(std::ssize(*data));  // any number of configurations may have the same
  // Meshes reach the kernel only through a file beside the other one, so a partition that has them
  // goes by file even where memory would do.
  if (Kernel::ReceivesPartFromMemory() && !hasMeshes)
    return Kernel::ReceivePart(Bytes(*data).subspan(kHeaderSize));
  std::optional<TempFile> file = WriteTempFile(document, name, u".xmp_bin", *data);
  if (!file) return {};
  const std::optional<Buffer> meshes = hasMeshes ? MeshFileData(document, packed) : std::nullopt;
  // Written before the kernel gets the path. Meshes that are damaged or cannot be written do not
  // stop the part from being received.
  std::optional<TempFile> meshFile = meshes ? WriteMeshFile(*file, *meshes) : std::nullopt;
  const std::optional<PsTag> part = Kernel::ReceivePart(file->Path());
  if (part && meshFile) {  // the kernel may read the meshes when it needs them
    document.Keep(std::move(*file));
    document.Keep(std::move(*meshFile));
  }
  return part;
}
