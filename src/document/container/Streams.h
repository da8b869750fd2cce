#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "archive/DataParser.h"
#include "document/Once.h"
#include "document/container/DocumentInfo.h"
#include "document/container/PackedFile.h"
#include "document/container/StreamKind.h"
#include "platform/CompoundFile.h"

// Thrown when something is to be read late and its file is gone, in use, or another one by now. The host
// gets the code.
struct FileLost {
  READER_RES result;
};

// What the streams of a document share.
struct DocumentFile {
  File Reopen() const;  // throws FileLost

  DocumentInfo info;
  std::int64_t lastWrite = 0;
  std::shared_ptr<Unpacker> unpacker = std::make_shared<Unpacker>();
  std::optional<File> open;  // as long as they last, of streams that are not kept
};

// One stream of a document, whatever container it lies in. It is kept as stored, or stays in the file, and
// is inflated when first asked for.
class Stream {
 public:
  Stream() = default;  // stands for one that the document does not have
  explicit operator bool() const { return !name_.empty(); }

  // Without its storages and without the mark of compressed streams: "DisplayLists" for
  // "Contents/DisplayLists__ZLB".
  const std::u16string& Name() const { return name_; }
  const std::u16string& Folder() const { return folder_; }  // "Contents"; '/' between storages
  StreamKind Kind() const { return kind_; }
  // Empty when the stream is damaged. Valid as long as the document.
  Bytes Data() const;  // throws FileLost
  // -1018 when it is damaged. Whoever lists what it holds asks this, or would tell "none" for "unreadable".
  READER_RES Result(READER_RES whenAbsent = READER_RES_OK) const;
  std::int64_t Size() const;  // without inflating it, where the directory tells
  CDataParser Parser() const { return CDataParser(Data(), document_ ? document_->info.version : 0); }

  // For streams that belong to other applications: the path and the bytes as they were stored.
  const std::u16string& StoredPath() const { return entry_.path; }
  std::optional<Buffer> ReadStored() const;  // throws FileLost

 private:
  friend class StreamDirectory;
  Stream(std::shared_ptr<DocumentFile> document, PackedEntry entry, CompoundFile::Entry compound);

  std::optional<Buffer> Load() const;  // in the single-file form, still deflated
  std::optional<Buffer> LoadFrom(const File& file) const;
  std::optional<Buffer> Unwrap(std::optional<Buffer> loaded) const;

  std::shared_ptr<DocumentFile> document_;
  PackedEntry entry_;  // of a compound file: path and size
  CompoundFile::Entry compound_;
  std::u16string folder_;
  std::u16string name_;
  StreamKind kind_ = StreamKind::Other;
  mutable std::optional<Buffer> kept_;  // what Load() gave when the document was opened
  mutable Once<Buffer> data_;
};

// The streams of a document, in the order of its container.
class StreamDirectory {
 public:
  // Finds out what the file is and lists its streams. Where they are to be kept, those that readers ask for
  // are read, but not inflated: a document stays readable when its file is replaced. The large ones, display
  // lists and what has no kind, are read from the file in any case. Where none are kept the file stays open,
  // so such a directory serves one call of the host.
  READER_RES Open(std::u16string_view path, bool keep);
  READER_RES OpenAnyFile(std::u16string_view path, bool keep);  // whatever its extension, as if of a part
  // A document that was taken out of another one may unpack only what that one has left.
  void DrawOn(const StreamDirectory& holder) { document_->unpacker = holder.document_->unpacker; }

  const DocumentInfo& Info() const { return document_->info; }
  // For what was left in the file. Throws FileLost.
  File Reopen() const { return document_->Reopen(); }
  std::optional<Buffer> Inflate(Bytes packed) const { return document_->unpacker->InflateStreamData(packed); }
  auto begin() const { return streams_.begin(); }
  auto end() const { return streams_.end(); }

  std::vector<const Stream*> All(StreamKind kind) const;
  // These give an empty stream when the document has none.
  const Stream& First(StreamKind kind) const;
  const Stream& Find(std::u16string_view path) const;  // "Contents/Definition", whatever the case
  // The stream of that kind that "Contents" holds for a configuration, such as "Config-3-LWDATA".
  const Stream& OfConfig(StreamKind kind, std::int32_t configId) const;

 private:
  void Add(PackedEntry entry, CompoundFile::Entry compound = {});

  std::shared_ptr<DocumentFile> document_ = std::make_shared<DocumentFile>();
  std::vector<Stream> streams_;
  mutable std::unordered_map<std::u16string, const Stream*> byPath_;  // in small letters; made on first use
};
