#include "part/SourceCheck.h"

#include <map>

#include "config/Config.h"
#include "config/Header.h"
#include "config/bodies/SourceStamps.h"
#include "config/features/FeatureSearch.h"
#include "document/DocumentSearch.h"
#include "platform/Path.h"
#include "platform/Text.h"
#include "streams/Keywords.h"

namespace {

// So many sources, and so many of their features, are looked at. Each may cost the reading of a stream, and a
// document can list any number.
constexpr int kMostLookedAt = 1000;

// The other documents that the configuration follows, with the configuration of each.
std::map<std::u16string, std::uint32_t> ReadExtObjectMap(const CSolidWorksDoc& root, const CHeader& header) {
  std::map<std::u16string, std::uint32_t> sources;
  for (const ExternalObject& reference : header.Record().references) {
    const bool isOther =
        !FolderOf(reference.path).empty() && FileNameOf(reference.path) != FileNameOf(root.Info().path);
    if (reference.status == 0 && isOther) sources.emplace(reference.path, reference.configurationId);
  }
  return sources;
}

// Features that came from another part have its name as their type; a mirrored one has a suffix behind it.
std::vector<std::u16string_view> FeaturesFrom(std::u16string_view source, const Keywords& keywords,
                                              std::u16string_view mirror) {
  std::vector<std::u16string_view> names;
  for (const KeywordRecord* record : keywords.WithValue(source)) {
    if (record->type()) names.push_back(record->name());
  }
  const std::optional<std::u16string_view> type = mirror.empty() ? std::nullopt : keywords.TypeOf(mirror);
  if (type && type->substr(0, type->rfind(u'_')) == source) names.push_back(mirror);
  return names;
}

std::u16string FindMirrorStock(CDataParser in) {
  std::optional<CDataParser> name = FindFirstFeature(in, "moMirrorStock_c");
  return name ? name->ReadCString() : u"";
}

// The sources, each opened once: where they were, or beside the part.
class Sources {
 public:
  explicit Sources(CSolidWorksDoc& root) : root_(root), search_(SearchFrom(root)) {}

  std::optional<std::uint32_t> UpdateStamp(std::u16string path, std::uint32_t configId) {
    if (!search_.IsThere(path))
      path = std::u16string(FolderOf(root_.Info().path)).append(StemOf(path)) + u".sldprt";
    const auto [entry, isNew] = open_.try_emplace(LowerAscii(path), root_.GetSession());
    CSolidWorksDoc& source = entry->second;
    if (isNew && search_.IsThere(path)) source.Open(path);
    if (!source.Streams().OfConfig(KindOfModelHeader(source.Version()), configId)) return {};
    const DocumentHeader& header = source.Get<CHeader>(configId).Record();
    return header.document.path.empty() ? std::nullopt : std::optional(header.updateStamp);
  }

 private:
  CSolidWorksDoc& root_;
  DocumentSearch search_;
  std::map<std::u16string, CSolidWorksDoc> open_;
};

}  // namespace

SourceState CheckMirrorSource(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() <= 3100) return SourceState::Unknown;
  const CHeader& header = root.Get<CHeader>(configId);
  const auto paths = ReadExtObjectMap(root, header);
  if (paths.empty()) return SourceState::Unknown;
  CConfig& config = root.Get<CConfig>(configId);
  const CDataParser features = config.Data(StreamKind::ResolvedFeatures);
  const std::u16string mirror = FindMirrorStock(features);
  Sources sources(root);
  SourceState state = SourceState::Unknown;
  int lookedAt = 0;
  for (const auto& [path, sourceConfigId] : paths) {
    if (++lookedAt > kMostLookedAt) break;
    for (const std::u16string_view name : FeaturesFrom(StemOf(path), root.Get<Keywords>(), mirror)) {
      if (++lookedAt > kMostLookedAt) break;
      const HeaderObject* feature = header.Find(name);
      if (!feature || !config.FeaturePlaces().contains(feature->id)) continue;
      const CDataParser in = features.At(config.FeaturePlaces().at(feature->id));
      const std::optional<SourceStamp> then = ReadSourceStamp(in, feature->id, config.EmbeddedBodies());
      if (!then) continue;
      const auto now = sources.UpdateStamp(path, then->configurationId.value_or(sourceConfigId));
      if (now && *now != then->updateStamp) return SourceState::Changed;
      if (now) state = SourceState::Unchanged;
    }
  }
  return state;
}
