#include "assembly/EmbeddedDocuments.h"

#include <algorithm>
#include <utility>

#include "config/CMgrHdr.h"
#include "config/Header.h"
#include "platform/Path.h"
#include "platform/Process.h"
#include "platform/Text.h"

namespace {

constexpr std::size_t kLongestPath = 259;
constexpr std::int64_t kCostOfListedName = 64;

// The name of a storage has 31 characters at most: a longer one is cut, and told apart by a number.
std::u16string StorageName(std::u16string name, std::size_t index, std::int32_t version) {
  if (name.size() >= 32) return name.substr(0, 25) + ToWide(index);
  if (version > 4400) name.erase(name.find_last_not_of(u' ') + 1);
  return name;
}

const std::vector<ExternalObject>& References(CSolidWorksDoc& root) {
  const std::vector<ExternalObject>& references = root.Get<CHeader>().Record().references;
  if (!references.empty()) return references;
  return root.Get<CHeader>(root.Get<CMgrHdr>().Active().id).Record().references;
}

}  // namespace

EmbeddedDocuments::EmbeddedDocuments(CSolidWorksDoc& root) : root_(root) {
  std::map<std::u16string, const Stream*> stored;
  for (const Stream& stream : root.Streams()) {
    if (stream.Kind() == StreamKind::VirtualComponent) stored.emplace(Lower(stream.Name()), &stream);
    if (stream.Kind() == StreamKind::ImportedComponent && root.Version() > 10000) {
      root.GetSession().importedComponents.try_emplace(Lower(stream.Name()), &root, &stream);
    }
  }
  const std::vector<ExternalObject>& references = References(root);
  for (std::size_t i = 0; i < references.size(); ++i) {
    const std::u16string file = Lower(FileNameOf(references[i].path));
    const std::size_t end = file.rfind(root.Version() > 4100 ? u'^' : u'.');
    if (!references[i].isVirtual || end == file.npos) continue;
    const auto stream = stored.find(StorageName(file.substr(0, end), i, root.Version()));
    if (stream != stored.end()) virtual_.emplace(file.substr(0, end), stream->second);
  }
}

EmbeddedDocuments::~EmbeddedDocuments() {
  for (const auto& [stream, path] : written_) {
    if (path) RemoveFile(*path);
  }
  if (!folder_.empty()) RemoveFolder(folder_);
}

std::optional<std::u16string> EmbeddedDocuments::Virtual(std::u16string_view name, bool isAssembly) {
  const auto found = virtual_.find(Lower(root_.Version() > 4100 ? name.substr(0, name.rfind(u'^')) : name));
  return found == virtual_.end() ? std::nullopt : Write(*found->second, name, isAssembly);
}

std::optional<std::u16string> EmbeddedDocuments::Imported(std::u16string_view fileName, bool isAssembly) {
  const auto& imported = root_.GetSession().importedComponents;
  const auto found = imported.find(Lower(fileName));
  if (found == imported.end() || root_.Version() <= 10000) return {};
  const auto [holder, stream] = found->second;
  return holder->Get<EmbeddedDocuments>().Write(*stream, StemOf(stream->Name()), isAssembly);
}

std::optional<std::u16string> EmbeddedDocuments::Write(const Stream& stream, std::u16string_view name,
                                                       bool isAssembly) {
  const Bytes data = stream.Data();
  const auto [known, isNew] = written_.try_emplace(&stream);
  std::optional<std::u16string>& path = known->second;
  if (!isNew || data.empty()) return path;
  path = MakeFile(name, isAssembly ? u".sldasm" : u".sldprt");
  if (path && !WriteWholeFile(*path, data)) RemoveFile(*std::exchange(path, std::nullopt));
  if (path) root_.GetSession().holders[Lower(*path)] = &root_.Outermost();
  return path;
}

// A name that is too long ends with a '~', and one that is taken with a number behind that.
std::optional<std::u16string> EmbeddedDocuments::MakeFile(std::u16string_view name,
                                                          std::u16string_view extension) {
  if (!MakeFolder()) return {};
  // On Linux a new name is compared with all in its folder, whatever their case.
  root_.GetSession().Spend(kCostOfListedName * std::ssize(written_));
  const std::u16string safe = SafeFileName(name);
  const std::size_t room = kLongestPath - std::min(kLongestPath, folder_.size() + 1 + extension.size());
  for (std::u16string mark :
       {std::u16string(safe.size() > room ? u"~" : u""), u'~' + ToWide(written_.size())}) {
    std::u16string path = folder_ + u'\\' + safe.substr(0, room - std::min(room, mark.size()));
    path.append(mark).append(extension);
    if (CreateNewFile(path) == Created::Yes) return path;
  }
  return {};
}

bool EmbeddedDocuments::MakeFolder() {
  const std::u16string& base = root_.GetSession().temporaryFolder;
  while (folder_.empty()) {
    std::u16string folder = (base.empty() ? TempFolder() : base) + u'\\' + NextTempName();
    const Created created = CreateNewFolder(folder);
    if (created == Created::Failed) return false;
    if (created == Created::Yes) folder_ = std::move(folder);
  }
  return true;
}
