/*
 * Lists the streams of a document and hands out their contents, whether it is a compound file or
 * in the single-file form. StreamDirectory opens the file, notes its size and time, and makes a
 * Stream of each entry that is not a folder; the streams share one DocumentFile. Their bytes come
 * from a copy kept at opening, from the file left open, or from the file opened anew, and Data
 * then inflates them as needed. Lookups give pointers and references into the list that opening
 * fills, so they belong after it.
 */
#include "document/container/Streams.h"

#include <algorithm>

#include "platform/Path.h"
#include "platform/Text.h"

namespace {

// Compound files don't compress. There the documents do it, and mark such streams in their names.
constexpr std::u16string_view kPackedMarks[] = {u"__ZLB", u"__Zip"};

// The lookups return references, so they need an object that outlives the call to stand for
// "none".
const Stream kNoStream;

bool StaysInFile(StreamKind kind) { return kind == StreamKind::DisplayLists || kind >= StreamKind::Other; }

// Notes the number of a marker storage such as "_MO_VERSION_9000".
void ReadVersionMarker(std::u16string_view storage, std::u16string_view marker, std::int32_t& version,
                       std::int32_t& number) {
  if (!Contains(storage, marker)) return;
  // "_mo_version_9000" gives 9000, the part after the last underscore. For a number that is no
  // known release, version becomes -1 while number still tells what the name said.
  number = ParseInt(storage.substr(storage.rfind(u'_') + 1));
  version = IsKnownVersion(number) ? number : -1;
}

}  // namespace

File DocumentFile::Reopen() const {
  READER_RES failure;
  std::optional<File> file = File::Open(info.path, &failure);
  if (!file) throw FileLost{Exists(info.path) ? failure : READER_RES_FILE_NOT_FOUND};
  // The positions noted at opening hold for that very file only, so another size or time of
  // writing counts as a lost file.
  if (file->Size() != info.fileSize || file->LastWrite() != lastWrite) throw FileLost{READER_RES_FAILED};
  return std::move(*file);
}

Stream::Stream(std::shared_ptr<DocumentFile> document, PackedEntry entry, CompoundFile::Entry compound)
    : document_(std::move(document)), entry_(std::move(entry)), compound_(std::move(compound)) {
  const std::u16string_view path = entry_.path;
  const std::size_t slash = path.rfind(u'/');
  folder_ = path.substr(0, slash == path.npos ? 0 : slash);
  name_ = path.substr(slash + 1);
  for (const std::u16string_view mark : kPackedMarks) {
    // Cutting off the mark makes the name differ from the end of the path. Data and Size recognize
    // a compressed stream by that difference.
    if (name_.ends_with(mark)) name_.resize(name_.size() - mark.size());
  }
  // An empty stream keeps the kind Other, so First and All do not offer it under the kind that its
  // name suggests.
  if (entry_.size > 0) kind_ = ClassifyStream(folder_, name_);
}

std::optional<Buffer> Stream::Load() const {
  return document_->open ? LoadFrom(*document_->open) : LoadFrom(document_->Reopen());
}

std::optional<Buffer> Stream::LoadFrom(const File& file) const {
  return document_->info.isCompoundFile ? CompoundFile::Read(file, compound_) : ReadPacked(file, entry_);
}

std::optional<Buffer> Stream::Unwrap(std::optional<Buffer> loaded) const {
  if (!loaded || document_->info.isCompoundFile) return loaded;
  return Unpack(entry_, *loaded, *document_->unpacker);
}

// Copies kept_ instead of taking it, so that Data can still use it. A marked stream stays
// compressed here.
std::optional<Buffer> Stream::ReadStored() const { return Unwrap(kept_ ? kept_ : Load()); }

Bytes Stream::Data() const {
  if (!document_) return {};
  return data_.Get([this](Buffer& data) {
    // Takes kept_ away, so the stored bytes do not stay in memory beside the inflated ones. A
    // later ReadStored has to go to the file.
    std::optional<Buffer> content = Unwrap(kept_ ? std::exchange(kept_, {}) : Load());
    // "Contents/DisplayLists__ZLB" does not end with "DisplayLists", so it is inflated here, in
    // the single-file form for the second time. "Contents/CMgr" ends with its name and is left
    // alone.
    if (content && !entry_.path.ends_with(name_)) {
      content = document_->unpacker->InflateStreamData(*content, &data_);
    }
    if (!content) return READER_RES_READ_FAILED;
    data = std::move(*content);
    return READER_RES_OK;
  });
}

READER_RES Stream::Result(READER_RES whenAbsent) const {
  // Reading comes first, because data_ has a result to report only after that.
  Data();
  return *this ? data_.Result() : whenAbsent;
}

// For a marked stream the directory knows just the compressed size, so the contents have to be
// inflated to be measured.
std::int64_t Stream::Size() const { return entry_.path.ends_with(name_) ? entry_.size : std::ssize(Data()); }

READER_RES StreamDirectory::Open(std::u16string_view path, bool keep) {
  if (!Exists(path)) return READER_RES_FILE_NOT_FOUND;
  const std::optional<DocumentType> type = DocumentTypeOf(path);
  if (!type) return READER_RES_BAD_DOCUMENT;
  document_->info.type = *type;
  return OpenAnyFile(path, keep);
}

READER_RES StreamDirectory::OpenAnyFile(std::u16string_view path, bool keep) {
  DocumentInfo& info = document_->info;
  info.path = WithBackslashes(path);
  std::optional<File> file = File::Open(info.path);
  if (!file) return READER_RES_BAD_DOCUMENT;

  info.fileSize = file->Size();
  document_->lastWrite = file->LastWrite();
  // Streams reach the unpacker through document_, so one that DrawOn puts in later serves the
  // streams listed here too.
  document_->unpacker = std::make_shared<Unpacker>(info.fileSize);
  const std::optional<CompoundFile> compound = CompoundFile::Open(*file);
  info.isCompoundFile = compound.has_value();
  if (compound) {
    streams_.reserve(compound->Entries().size());
    for (const CompoundFile::Entry& entry : compound->Entries())
      Add({.path = entry.isStorage ? entry.Path() + u'/' : entry.Path(), .size = entry.size}, entry);
  } else {
    std::vector<PackedEntry> entries = ReadPackedDirectory(*file);
    streams_.reserve(entries.size());
    for (PackedEntry& entry : entries) Add(std::move(entry));
  }
  // Without keeping, Load reads from this open file. With keeping, document_->open stays empty and
  // late reads go through Reopen.
  if (!keep) document_->open = std::move(file);
  if (info.versionNumber == -1) return READER_RES_BAD_DOCUMENT;
  if (!keep) return READER_RES_OK;

  for (Stream& stream : streams_) {
    if (!StaysInFile(stream.kind_)) stream.kept_ = stream.LoadFrom(*file);
  }
  // A failed read leaves kept_ empty, and Load tries the file again on demand. Only for the first
  // CMgr stream is it an error at once; a document without one passes.
  const Stream& configurations = First(StreamKind::CMgr);
  return configurations && !configurations.kept_ ? READER_RES_READ_FAILED : READER_RES_OK;
}

void StreamDirectory::Add(PackedEntry entry, CompoundFile::Entry compound) {
  DocumentInfo& info = document_->info;
  // The first part of the path, or all of it when it has no slash. It is copied before entry is
  // moved away below.
  const std::u16string root = LowerAscii(std::u16string_view(entry.path).substr(0, entry.path.find(u'/')));
  ReadVersionMarker(root, u"_mo_version_", info.version, info.versionNumber);
  ReadVersionMarker(root, u"_dl_version_", info.displayListVersion, info.displayListVersionNumber);
  // A number between releases has just set displayListVersion to -1; if it lies in the supported
  // range, it is put back as the version.
  const std::int32_t number = info.displayListVersionNumber;  // may lie between two releases, as 10800 does
  if (number >= kOldestVersion && number <= kNewestVersion) info.displayListVersion = number;
  // Folders count for their version markers only and are not listed.
  if (!entry.path.ends_with(u'/'))
    streams_.push_back(Stream(document_, std::move(entry), std::move(compound)));
}

std::vector<const Stream*> StreamDirectory::All(StreamKind kind) const {
  std::vector<const Stream*> found;
  for (const Stream& stream : streams_) {
    if (stream.Kind() == kind) found.push_back(&stream);
  }
  return found;
}

const Stream& StreamDirectory::First(StreamKind kind) const {
  const auto found =
      std::find_if(begin(), end(), [&](const Stream& stream) { return stream.Kind() == kind; });
  return found == end() ? kNoStream : *found;
}

const Stream& StreamDirectory::Find(std::u16string_view path) const {
  // The keys are built from names without their mark, so "contents/displaylists" finds
  // "Contents/DisplayLists__ZLB". Of two equal paths emplace keeps the first.
  if (byPath_.empty()) {
    for (const Stream& it : streams_)
      byPath_.emplace(LowerAscii(it.Folder().empty() ? it.Name() : it.Folder() + u'/' + it.Name()), &it);
  }
  const auto found = byPath_.find(LowerAscii(path));
  return found == byPath_.end() ? kNoStream : *found->second;
}

const Stream& StreamDirectory::OfConfig(StreamKind kind, std::int32_t configId) const {
  static constexpr std::pair<StreamKind, std::u16string_view> kSuffixes[] = {
      {StreamKind::Config, u""},
      {StreamKind::Partition, u"-Partition"},
      {StreamKind::ResolvedFeatures, u"-ResolvedFeatures"},
      {StreamKind::MatesList, u"-MatesList"},
      {StreamKind::LightweightData, u"-LWDATA"},
      {StreamKind::Attachment, u"-Attachment"},
      {StreamKind::ModelHeader, u"-ModelHeader"},
  };
  for (const auto& [suffixed, suffix] : kSuffixes) {
    // Partition and 0 give "Contents/Config-0-Partition". The search goes by path and not by kind,
    // so it also finds an empty stream, whose Kind() is Other.
    if (suffixed == kind) return Find(u"Contents/Config-" + ToWide(configId) + std::u16string(suffix));
  }
  return kNoStream;
}
