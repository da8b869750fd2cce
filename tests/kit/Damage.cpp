/*
 * Damages documents at random and then uses them as a host would. DamagedCopy rebuilds a document
 * stream by stream and sends the chosen ones through DamageStream, which may go into a document
 * within or into packed data before Damage changes the bytes. AskFile then puts a file through the
 * library's functions. The choices draw on one generator passed by reference, so adding or moving
 * a single draw changes what a given seed produces.
 */
#include "kit/Damage.h"

#include <gtest/gtest.h>

#include "api/swreader.h"
#include "archive/formats/Inflate.h"
#include "kit/TestFolder.h"
#include "kit/ask/AskEverything.h"
#include "kit/real/RealModels.h"
#include "kit/writers/Packing.h"
#include "platform/Text.h"

namespace {

bool OneIn(unsigned count, Random& random) { return random() % count == 0; }

// One of the blocks of chunks in a stream, and the size before it; false without one.
bool DamagePacked(Buffer& data, Random& random) {
  CDataParser in(data);
  // Half the searches start at a random place, so that blocks behind the first get their turn. The
  // added 1 also keeps the divisor from being zero.
  if (OneIn(2, random)) in.Skip(random() % (data.size() + 1));
  if (!in.FindBytes(kChunksMarker)) return false;
  const std::int64_t start = in.Position();
  std::optional<Buffer> content = Unpacker(in.Size()).InflateStreamData(in.Rest());
  // Nothing has been changed yet, so the caller can still damage the raw bytes.
  if (!content || start < 4) return false;
  // Behind the marker each chunk has two numbers, the second being the length to skip. A zero in
  // place of the first ends the row, and one more number follows it.
  in.Skip(sizeof kChunksMarker);
  while (in.Read<std::uint32_t>() != 0) in.Skip(in.Read<std::uint32_t>());
  in.Skip(4);

  Damage(*content, random);
  const Buffer packed = PackInChunks(*content);
  // Only the difference is applied, as the size may cover more than the block: 500 with a block
  // that grows from 300 to 320 bytes becomes 520. This comes before the data are replaced, because
  // the parser still reads the old ones.
  const auto size = static_cast<std::uint32_t>(CDataParser(data).Peek<std::uint32_t>(start - 4) +
                                               std::ssize(packed) - (in.Position() - start));
  data = Joined({in.Data().first(start), packed, in.Rest()});
  std::memcpy(&data[start - 4], &size, sizeof size);
  return true;
}

// The directory opens only files, so the inner document takes the way over a temporary one. Its
// own streams pass through DamageStream again, and so do documents further within. On false the
// data are unchanged.
bool DamageDocument(Buffer& data, Random& random) {
  const TempFile file = TempFile::Create({}, u"Inner", u".SLDPRT").value();
  StreamDirectory streams;
  if (!WriteWholeFile(file.Path(), data) || streams.Open(file.Path(), true) != READER_RES_OK) return false;
  data = DamagedCopy(streams, random).Write();
  return true;
}

void DamageStream(StreamKind kind, Buffer& data, Random& random) {
  const bool isDocument = kind == StreamKind::VirtualComponent || kind == StreamKind::ImportedComponent;
  if (isDocument && !OneIn(4, random) && DamageDocument(data, random)) return;
  // Also reached when an inner document could not be opened. Without a packed block the raw bytes
  // are damaged, so a chosen stream does not go untried.
  if (OneIn(2, random) || !DamagePacked(data, random)) Damage(data, random);
}

void AskWithoutOpening(const WideChar* path) {
  for (const auto getPreview : {GetPreview, GetPreviewPNG}) {
    std::int32_t size = 0;
    std::uint8_t* image = nullptr;
    getPreview(path, &size, &image);
    DeleteMemory(image);
  }
  for (const bool resolve : {false, true}) {
    std::uint32_t count = 0;
    WideChar** names = nullptr;
    GetReferredDocumentNames(path, &count, &names, resolve);
    // The names are blocks of their own and go first, while the array that leads to them still
    // exists.
    std::for_each_n(names, count, DeleteMemory);
    DeleteMemory(names);
  }
}

}  // namespace

// Much lies at the start, which is all that some readers get through once it is damaged.
void Damage(Buffer& data, Random& random) {
  // The ends of the 16-bit and 32-bit ranges; 0x7FFF and 0xFFFF also introduce the longer tags and
  // counts in archives.
  constexpr std::uint32_t kNumbers[] = {0, 1, 0x7FFF, 0xFFFF, 0x00FFFFFF, 0x7FFFFFFF, 0x80000000, 0xFFFFFFFF};
  const std::size_t range = OneIn(3, random) ? 2000 : data.size();
  // A power of two from 1 to 128, so that light damage is as frequent as heavy: half the time
  // there are at most 8 changes.
  const unsigned most = 1 << random() % 8;
  for (auto count = 1 + random() % most; count > 0 && !data.empty(); --count) {
    const std::size_t at = random() % std::min(range, data.size()), from = random() % data.size();
    // Cut so that both pieces stay inside: of 1000 bytes, with the places 900 and 100, at most 100
    // are taken.
    const std::size_t length = std::min<std::size_t>(random() % 300, data.size() - std::max(at, from));
    if (const auto way = random() % 32; way < 8) {
      data[at] = static_cast<std::uint8_t>(random());
    } else if (way < 14) {
      data[at] += OneIn(2, random) ? 1 : -1;
    } else if (way < 26) {
      // The remainder of 0, 1 or 2 gives a width of 1, 2 or 4 bytes, less at the end of the data.
      std::memcpy(&data[at], &kNumbers[random() % std::size(kNumbers)],
                  std::min<std::size_t>(1 << way % 3, data.size() - at));
    } else if (way < 30) {
      // The two pieces may overlap, which memcpy does not allow.
      std::memmove(&data[at], &data[from], length);
    } else {  // all behind it moves
      const Bytes bytes = data;
      // With the place 10 and the length 5, way 30 joins the first 15 bytes to all from 10 on,
      // which repeats five bytes; way 31 leaves those five out.
      data =
          Joined({bytes.first(at + (way == 30 ? length : 0)), bytes.subspan(at + (way == 30 ? 0 : length))});
    }
  }
  if (OneIn(16, random)) data.resize(random() % (data.size() + 1));
}

DocumentWriter DamagedCopy(const StreamDirectory& streams, Random& random) {
  const DocumentInfo& info = streams.Info();
  DocumentWriter writer(info.versionNumber, info.type,
                        info.isCompoundFile ? DocumentForm::Compound : DocumentForm::SingleFile);
  writer.Add(u"_DL_VERSION_" + ToWide(info.displayListVersionNumber) + u"/Mark", {0});
  // Some readers are reached only where the other streams are sound, and none without the configurations.
  const unsigned rarity = 2 << random() % 3;
  // Set beforehand, because emplace below keeps an entry that exists. The first draw for a kind
  // thus holds for all its streams.
  std::map<StreamKind, bool> isDamaged{{StreamKind::CMgrHdr, OneIn(16, random)}};
  for (const Stream& stream : streams) {
    Buffer data(stream.Data().begin(), stream.Data().end());
    if (isDamaged.emplace(stream.Kind(), OneIn(rarity, random)).first->second)
      DamageStream(stream.Kind(), data, random);
    writer.Add(stream.Folder().empty() ? stream.Name() : stream.Folder() + u'/' + stream.Name(),
               std::move(data));
  }
  return writer;
}

void AskFile(const std::u16string& path, std::u16string_view folder, std::uint32_t seed) {
  // Seeds 0 to 3 give -2 and 4 to 7 give -3. The remainder decides below whether the configuration
  // manager is asked too, so seed 9 means -4 without it.
  const int number = -2 - static_cast<int>(seed / 4);
  const TestFolder temporary;
  const RealHost host;
  // A view need not end with a zero, which the C interface relies on.
  const std::u16string searched(folder);
  SetSearchDirectory(1, std::array{searched.c_str()}.data());
  SetTempDir(temporary.Path().c_str());
  AskWithoutOpening(path.c_str());
  IConfigMgr* manager = nullptr;
  IModelDoc* model = nullptr;
  if (seed % 4 == 0) OpenDocument(path.c_str(), &manager);
  // The pointer stays null if the opening was left out or gave nothing.
  if (manager) AskEverything(*manager, number);
  OpenDocument2(path.c_str(), &model);
  if (model) AskEverything(*model, number);
}
