/*
 * Compares the compound file reader and writer with the structured storage of Windows, in both
 * directions and on real documents. Either side is brought into the same form, a sorted map from
 * path to bytes, so that one comparison covers names, nesting and data. The two reading helpers
 * fill such a map from a file, SomeContents makes one up, and WriteWithSystem puts its entries
 * into a storage one at a time.
 */
#ifdef _WIN32

#include <gtest/gtest.h>

#include <map>
#include <memory>

#include "document/TempFile.h"
#include "kit/real/RealDocuments.h"
#include "platform/CompoundFileWriter.h"
#include "platform/Text.h"
#include "platform/windows/Native.h"
// Needs the types of the above.
#include <objbase.h>

// The system's own structured storage reads what we write, and we read what it writes.

namespace {

// COM objects are counted and may not be deleted, so Owned gives its one reference back through
// this.
struct Release {
  void operator()(IUnknown* object) const { object->Release(); }
};
template <class T>
using Owned = std::unique_ptr<T, Release>;

// Structured storage opens inner storages and streams only with STGM_SHARE_EXCLUSIVE, so the flag
// is part of each mode here.
constexpr DWORD kRead = STGM_READ | STGM_SHARE_EXCLUSIVE;
constexpr DWORD kWrite = STGM_CREATE | STGM_READWRITE | STGM_SHARE_EXCLUSIVE;

using Contents = std::map<std::u16string, Buffer>;  // a storage's path ends in '/'

// Goes down the tree depth first and adds each element under its full path. The ASSERT macros
// return from this call only, so after a failure in an inner storage the outer loop goes on.
void ReadWithSystem(IStorage& storage, const std::u16string& folder, Contents& contents) {
  IEnumSTATSTG* found = nullptr;
  ASSERT_EQ(storage.EnumElements(0, nullptr, 0, &found), S_OK);
  const Owned<IEnumSTATSTG> elements(found);
  STATSTG element;
  while (elements->Next(1, &element, nullptr) == S_OK) {
    // Copied first, because Next hands over memory that the caller has to free, and the name is
    // still needed to open the element.
    const std::wstring name = element.pwcsName;
    CoTaskMemFree(element.pwcsName);
    const std::u16string path = folder + FromNative(name);
    if (element.type == STGTY_STORAGE) {
      IStorage* inner = nullptr;
      ASSERT_EQ(storage.OpenStorage(name.c_str(), nullptr, kRead, nullptr, 0, &inner), S_OK);
      // Makes an entry even for a storage that holds nothing, such as Contents/Empty/, so that
      // empty storages are compared too.
      contents[path + u'/'];
      ReadWithSystem(*Owned<IStorage>(inner), path + u'/', contents);
    } else {
      IStream* stream = nullptr;
      ASSERT_EQ(storage.OpenStream(name.c_str(), nullptr, kRead, 0, &stream), S_OK) << WideToUtf8(path);
      Buffer data(element.cbSize.QuadPart);
      ULONG count = 0;
      Owned<IStream>(stream)->Read(data.data(), data.size(), &count);
      ASSERT_EQ(count, data.size());
      contents[path] = std::move(data);
    }
  }
}

Contents ReadWithSystem(std::u16string_view path) {
  Contents contents;
  IStorage* root = nullptr;
  const HRESULT result = StgOpenStorageEx(Native(path).c_str(), kRead, STGFMT_STORAGE, 0, nullptr, nullptr,
                                          IID_IStorage, reinterpret_cast<void**>(&root));
  EXPECT_EQ(result, S_OK);
  if (root) ReadWithSystem(*Owned<IStorage>(root), u"", contents);
  return contents;
}

Contents ReadWithOurs(std::u16string_view path) {
  Contents contents;
  const std::optional<File> file = File::Open(path);
  const auto compound = file ? CompoundFile::Open(*file) : std::nullopt;
  if (!compound) return contents;
  for (const CompoundFile::Entry& entry : compound->Entries()) {
    if (entry.name.empty()) continue;
    contents[entry.isStorage ? entry.Path() + u'/' : entry.Path()] = compound->Read(entry).value();
  }
  return contents;
}

// Takes the path apart at its first slash and calls itself with the rest: Contents/64 opens or
// creates Contents, then writes the stream 64 in it.
void WriteWithSystem(IStorage& storage, std::u16string_view path, const Buffer& data) {
  const std::size_t slash = path.find(u'/');
  const std::wstring name = Native(path.substr(0, slash));
  if (slash == path.npos) {
    IStream* stream = nullptr;
    ASSERT_EQ(storage.CreateStream(name.c_str(), kWrite, 0, 0, &stream), S_OK);
    Owned<IStream>(stream)->Write(data.data(), data.size(), nullptr);
    return;
  }
  constexpr DWORD change = STGM_READWRITE | STGM_SHARE_EXCLUSIVE;
  IStorage* inner = nullptr;
  // Opening is tried first because several paths lead through the same storage, and creating it
  // again without STGM_CREATE would fail.
  if (storage.OpenStorage(name.c_str(), nullptr, change, nullptr, 0, &inner) != S_OK) {
    ASSERT_EQ(storage.CreateStorage(name.c_str(), change, 0, 0, &inner), S_OK);
  }
  const Owned<IStorage> owned(inner);
  // Nothing follows the slash in a storage's own path, which is done as soon as the storage
  // exists.
  if (slash + 1 < path.size()) WriteWithSystem(*inner, path.substr(slash + 1), data);
}

Contents SomeContents() {
  Contents contents = {{u"Contents/", {}}, {u"Contents/Empty/", {}}};
  // Compound files keep streams below 4096 bytes in units of 64 and longer ones in whole sectors,
  // so the sizes stand on both sides of that bound. Each stream is filled with the low byte of its
  // size, 5000 with 136, so that streams that were mixed up show.
  for (const std::size_t size : {0, 1, 64, 4095, 4096, 5000, 100'000}) {
    contents[u"Contents/" + ToWide(size)] = Buffer(size, static_cast<std::uint8_t>(size));
  }
  // A hundred siblings, S_0 to S_9801, spread the directory over many sectors. Compound files
  // order names by length first, so S_9 comes before S_16 there, unlike in the map.
  for (int i = 0; i < 100; ++i) contents[u"S_" + ToWide(i * i)] = Buffer(i, 1);
  return contents;
}

}  // namespace

TEST(SystemStorage, ReadsWhatWeWrite) {
  const Contents contents = SomeContents();
  CompoundFileWriter writer;
  for (const auto& [path, data] : contents) {
    if (path.ends_with(u'/')) {
      writer.AddStorage(path);
    } else {
      writer.AddStream(path, data);
    }
  }
  // These are the sector sizes of compound files of versions 3 and 4.
  for (const std::size_t sectorSize : {512, 4096}) {
    const std::optional<TempFile> file = TempFile::Create({}, u"ours", u"tmp");
    ASSERT_TRUE(file && WriteWholeFile(file->Path(), writer.Write(sectorSize)));
    EXPECT_EQ(ReadWithSystem(file->Path()), contents) << sectorSize;
  }
}

TEST(SystemStorage, WritesWhatWeRead) {
  const Contents contents = SomeContents();
  const std::optional<TempFile> file = TempFile::Create({}, u"systems", u"tmp");
  ASSERT_TRUE(file);
  IStorage* root = nullptr;
  ASSERT_EQ(StgCreateDocfile(Native(file->Path()).c_str(), kWrite, 0, &root), S_OK);
  for (const auto& [path, data] : contents) WriteWithSystem(*root, path, data);
  // The storage was opened for exclusive use, so it has to be let go before our reader can open
  // the file.
  root->Release();
  EXPECT_EQ(ReadWithOurs(file->Path()), contents);
}

TEST(SystemStorage, AgreesOnRealDocuments) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc&) {
    if (!document.isCompoundFile) return;
    EXPECT_EQ(ReadWithOurs(document.path), ReadWithSystem(document.path));
  });
}

#endif
