#include "document/TransmitFile.h"

#include "archive/Inflate.h"
#include "platform/Path.h"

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
static_assert(sizeof kHeader == 492 + 1);

std::optional<std::u16string> Write(CSolidWorksDoc& document, std::optional<TempFile> file, Bytes data) {
  if (!file || !WriteWholeFile(file->Path(), data)) return {};
  return document.Keep(std::move(*file));
}

}  // namespace

std::optional<std::u16string> WriteTransmitFile(CSolidWorksDoc& document, Bytes stream,
                                                std::u16string_view name, std::u16string_view extension) {
  std::optional<Buffer> data = InflateStreamData(stream);
  if (!data) return {};
  data->insert(data->begin(), kHeader, kHeader + sizeof kHeader - 1);
  return Write(document, TempFile::Create(document.GetSession().temporaryFolder, name, extension), *data);
}

std::optional<std::u16string> WriteMeshFile(CSolidWorksDoc& document, Bytes partition,
                                            std::u16string_view transmitFile) {
  CDataParser in(partition);
  if (!in.FindBytes(kChunksMarker)) return {};
  in.Skip(sizeof kChunksMarker);
  if (!in.FindBytes(kChunksMarker)) return {};
  const std::optional<Buffer> data = InflateStreamData(in.Rest());
  if (!data) return {};
  transmitFile.remove_suffix(ExtensionOf(transmitFile).size());
  return Write(document, TempFile::CreateAs(std::u16string(transmitFile) + u".xmm_bin"), *data);
}
