#include "document/Streams.h"

#include <algorithm>

#include "archive/Inflate.h"
#include "platform/CompoundFile.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

struct Rule {
  enum Match { Is, Contains } match;
  std::u16string_view text;
  StreamKind kind;
};

// Names are in lower case; the first rule that holds counts.
constexpr Rule kBodyRules[] = {
    {Rule::Contains, u"-partition", StreamKind::Partition},
    {Rule::Contains, u"-body", StreamKind::Body},
    {Rule::Is, u"localbodies", StreamKind::LocalBodies},
    {Rule::Contains, u"_cabody_", StreamKind::CaBody},
    {Rule::Contains, u"_cabodypartition_", StreamKind::CaBodyPartition},
    {Rule::Contains, u"-lwdata", StreamKind::LightweightData},
    {Rule::Contains, u"-attachment", StreamKind::Attachment},
    {Rule::Contains, u"-resolvedfeatures", StreamKind::ResolvedFeatures},
    {Rule::Contains, u"-schema", StreamKind::Schema},
    {Rule::Contains, u"-properties", StreamKind::BodyGroupOther},
};
constexpr Rule kConfigRules[] = {
    {Rule::Contains, u"preview", StreamKind::ConfigPreview},
    {Rule::Contains, u"ghostpartition", StreamKind::Other},
    {Rule::Contains, u"cnfgobjs", StreamKind::Other},
    {Rule::Contains, u"shrinkwrap", StreamKind::Other},
    {Rule::Contains, u"modelheader", StreamKind::ModelHeader},
    {Rule::Contains, u"mateslist", StreamKind::MatesList},
    {Rule::Contains, u"", StreamKind::Config},
};
constexpr Rule kDocumentRules[] = {
    {Rule::Contains, u"cmgrhdr", StreamKind::CMgrHdr},
    {Rule::Is, u"cmgr", StreamKind::CMgr},
    {Rule::Is, u"header", StreamKind::Header},
    {Rule::Is, u"header2", StreamKind::Header},
    {Rule::Is, u"displaylists_multipleconfigs", StreamKind::DisplayListsMultipleConfigs},
    {Rule::Contains, u"displaylists", StreamKind::DisplayLists},
    {Rule::Contains, u"compinstancetree", StreamKind::ComponentTree},
    {Rule::Contains, u"materialtree", StreamKind::MaterialTree},
    {Rule::Contains, u"swngrestream", StreamKind::SwNgReStream},
    {Rule::Contains, u"isolidworksinformation", StreamKind::Information},
    {Rule::Is, u"history", StreamKind::History},
    {Rule::Contains, u"documentsummaryinformation", StreamKind::DocumentSummaryInformation},
    {Rule::Contains, u"summaryinformation", StreamKind::SummaryInformation},
    {Rule::Contains, u"keywords", StreamKind::Keywords},
    {Rule::Is, u"biography", StreamKind::Biography},
    {Rule::Contains, u"definition", StreamKind::Definition},
    {Rule::Is, u"visualstates", StreamKind::VisualStates},
    {Rule::Is, u"dlupdatestamp", StreamKind::DisplayListUpdateStamp},
    {Rule::Is, u"vblists", StreamKind::VisibilityLists},
    {Rule::Is, u"cusprops", StreamKind::CusProps},
    {Rule::Is, u"oleitems", StreamKind::OleItems},
    {Rule::Is, u"customproperties", StreamKind::CustomProperties},
};

// Compound files don't compress: there, the documents do, and mark such streams in their names.
constexpr std::u16string_view kPackedMarks[] = {u"__ZLB", u"__Zip"};

const Stream kNoStream;

const Rule* FirstMatch(std::span<const Rule> rules, std::u16string_view name) {
  const auto found = std::find_if(rules.begin(), rules.end(), [&](const Rule& rule) {
    return rule.match == Rule::Is ? name == rule.text : Contains(name, rule.text);
  });
  return found == rules.end() ? nullptr : &*found;
}

bool StaysInFile(StreamKind kind) { return kind == StreamKind::DisplayLists || kind >= StreamKind::Other; }

// Notes the number of a marker storage such as "_MO_VERSION_9000".
void ReadVersionMarker(std::u16string_view storage, std::u16string_view marker, std::int32_t& version,
                       std::int32_t& number) {
  if (!Contains(storage, marker)) return;
  number = ParseInt(storage.substr(storage.rfind(u'_') + 1));
  version = IsKnownVersion(number) ? number : -1;
}

}  // namespace

StreamKind ClassifyStream(std::u16string_view folder, std::u16string_view name) {
  const std::u16string storage = LowerAscii(folder);
  const std::u16string lower = LowerAscii(name);
  if (Contains(storage, u"virtualcomp")) return StreamKind::VirtualComponent;
  if (Contains(storage, u"importedcomp")) return StreamKind::ImportedComponent;
  if (Contains(storage, u"embedding") && !Contains(storage, u".")) return StreamKind::EmbeddedObject;
  if (storage == u"meshdata") return StreamKind::MeshData;
  if (storage == u"facetessellations") {
    return lower == u"directory" ? StreamKind::FaceTessellationDirectory : StreamKind::FaceTessellation;
  }
  const Rule* rule = FirstMatch(kBodyRules, lower);
  const bool ofConfig = Contains(lower, u"config-") || Contains(lower, u"-preview");
  if (!rule) rule = ofConfig ? FirstMatch(kConfigRules, lower) : FirstMatch(kDocumentRules, lower);
  return rule ? rule->kind : StreamKind::Other;
}

Stream::Stream(std::shared_ptr<const DocumentInfo> document, PackedEntry entry)
    : document_(std::move(document)), entry_(std::move(entry)) {
  const std::u16string_view path = entry_.path;
  const std::size_t slash = path.rfind(u'/');
  folder_ = path.substr(0, slash == path.npos ? 0 : slash);
  name_ = path.substr(slash + 1);
  for (const std::u16string_view mark : kPackedMarks) {
    if (name_.ends_with(mark)) name_.resize(name_.size() - mark.size());
  }
  kind_ = ClassifyStream(folder_, name_);
}

std::optional<Buffer> Stream::Load(const File& file, const CompoundFile* compound) const {
  if (!compound) return ReadPacked(file, entry_);
  const CompoundFile::Entry* found = compound->Find(entry_.path);
  if (!found || found->size != entry_.size) return {};  // the file was replaced
  return compound->Read(*found);
}

std::optional<Buffer> Stream::Load() const {
  const std::optional<File> file = File::Open(document_->path);
  if (!file) return {};
  if (!document_->isCompoundFile) return Load(*file, nullptr);
  const std::optional<CompoundFile> compound = CompoundFile::Open(*file);
  return compound ? Load(*file, &*compound) : std::nullopt;
}

std::optional<Buffer> Stream::Unwrap(std::optional<Buffer> loaded) const {
  return loaded && !document_->isCompoundFile ? Unpack(entry_, *loaded) : std::move(loaded);
}

std::optional<Buffer> Stream::ReadStored() const { return Unwrap(kept_ ? kept_ : Load()); }

Bytes Stream::Data() const {
  if (!document_) return {};
  return data_.Get([this](Buffer& data) {
    std::optional<Buffer> content = Unwrap(kept_ ? std::exchange(kept_, {}) : Load());
    if (content && !entry_.path.ends_with(name_)) content = InflateStreamData(*content);
    if (!content) return READER_RES_READ_FAILED;
    data = std::move(*content);
    return READER_RES_OK;
  });
}

READER_RES StreamDirectory::Open(std::u16string_view path, bool keep) {
  info_->path = WithBackslashes(path);
  if (!Exists(info_->path)) return READER_RES_FILE_NOT_FOUND;
  const std::optional<DocumentType> type = DocumentTypeOf(path);
  const std::optional<File> file = type ? File::Open(info_->path) : std::nullopt;
  if (!file) return READER_RES_BAD_DOCUMENT;
  info_->type = *type;

  const std::optional<CompoundFile> compound = CompoundFile::Open(*file);
  info_->isCompoundFile = compound.has_value();
  if (compound) {
    for (const CompoundFile::Entry& entry : compound->Entries()) {
      Add({.path = entry.isStorage ? entry.Path() + u'/' : entry.Path(), .size = entry.size});
    }
  } else {
    for (PackedEntry& entry : ReadPackedDirectory(*file)) Add(std::move(entry));
  }
  if (info_->versionNumber == -1) return READER_RES_BAD_DOCUMENT;
  if (!keep) return READER_RES_OK;

  for (Stream& stream : streams_) {
    if (!StaysInFile(stream.kind_)) stream.kept_ = stream.Load(*file, compound ? &*compound : nullptr);
  }
  const Stream& configurations = Find(u"Contents/CMgr");
  return configurations && !configurations.kept_ ? READER_RES_READ_FAILED : READER_RES_OK;
}

void StreamDirectory::Add(PackedEntry entry) {
  const std::u16string root = LowerAscii(std::u16string_view(entry.path).substr(0, entry.path.find(u'/')));
  ReadVersionMarker(root, u"_mo_version_", info_->version, info_->versionNumber);
  ReadVersionMarker(root, u"_dl_version_", info_->displayListVersion, info_->displayListVersionNumber);
  if (entry.size > 0 && !entry.path.ends_with(u'/')) streams_.push_back(Stream(info_, std::move(entry)));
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
  const std::size_t slash = path.rfind(u'/');
  const std::u16string_view folder = path.substr(0, slash == path.npos ? 0 : slash);
  const std::u16string_view name = path.substr(slash + 1);
  const auto found = std::find_if(begin(), end(), [&](const Stream& stream) {
    return EqualNoCaseAscii(stream.Name(), name) && EqualNoCaseAscii(stream.Folder(), folder);
  });
  return found == end() ? kNoStream : *found;
}

const Stream& StreamDirectory::OfConfig(StreamKind kind, std::int32_t configId) const {
  static constexpr std::pair<StreamKind, std::u16string_view> kSuffixes[] = {
      {StreamKind::Config, u""},
      {StreamKind::Body, u"-Body"},
      {StreamKind::Partition, u"-Partition"},
      {StreamKind::ResolvedFeatures, u"-ResolvedFeatures"},
      {StreamKind::MatesList, u"-MatesList"},
      {StreamKind::LightweightData, u"-LWDATA"},
      {StreamKind::Attachment, u"-Attachment"},
      {StreamKind::ModelHeader, u"-ModelHeader"},
  };
  for (const auto& [suffixed, suffix] : kSuffixes) {
    if (suffixed == kind) return Find(u"Contents/Config-" + ToWide(configId) + std::u16string(suffix));
  }
  return kNoStream;
}
