#include "config/annotations/ToleranceScheme.h"

#include <set>

#include "Features/tolerances/Scheme.h"
#include "document/container/Streams.h"
#include "platform/Text.h"

namespace {

template <class T>
std::vector<const T*> RecordsOf(const moSwiftSchema_c& scheme) {
  std::vector<const T*> records;
  for (const su_CObject* record : scheme.records) {
    if (const auto* wanted = dynamic_cast<const T*>(record)) records.push_back(wanted);
  }
  return Distinct(records);
}

// The faces of the features; those of a pattern are its own and its members'.
class FeatureFaces {
 public:
  // Patterns of patterns, and dimensions of these, could make much more of a scheme than it holds: the
  // archive counts it.
  FeatureFaces(const moSwiftSchema_c& scheme, su_CArchive& in) : scheme_(scheme), in_(in) {
    std::map<std::int32_t, const moSwiftX_c*> patterns;
    for (const auto* feature : RecordsOf<moSwiftX_c>(scheme)) {
      if (!feature->id) continue;
      if (!feature->faces.empty())
        faces_.try_emplace(*feature->id, feature->faces.begin(), feature->faces.end());
      if (!feature->members.empty()) patterns.try_emplace(*feature->id, feature);
    }
    for (const auto& [id, pattern] : patterns) faces_[id].merge(Of(pattern->members));
  }

  std::vector<EntityReferenceRecord> Attachments(std::span<const std::int32_t> features) {
    std::vector<EntityReferenceRecord> attachments;
    for (const std::int32_t id : Of(features)) {
      const auto face = scheme_.faces.find(id);
      if (face != scheme_.faces.end() && in_.Repeat(face->second->Weight()))
        attachments.push_back(face->second->entity);
    }
    return attachments;
  }

 private:
  std::set<std::int32_t> Of(std::span<const std::int32_t> features) {
    std::set<std::int32_t> all;
    for (const std::int32_t id : features) {
      const auto found = faces_.find(id);
      if (found == faces_.end() || !in_.Repeat(8 * std::ssize(found->second))) continue;
      all.insert(found->second.begin(), found->second.end());
    }
    return all;
  }

  const moSwiftSchema_c& scheme_;
  su_CArchive& in_;
  std::map<std::int32_t, std::set<std::int32_t>> faces_;
};

void CountInstances(const moSwiftSchema_c& scheme, std::span<Annotation> annotations) {
  std::map<std::int32_t, std::uint32_t> patterns;
  for (const auto* feature : RecordsOf<moSwiftX_c>(scheme)) {
    if (feature->id && feature->Class().kind == moSwiftX_c::Pattern)
      patterns[*feature->id] = feature->instances;
  }
  std::map<std::uint32_t, GtolBlock*> shown;
  for (Annotation& annotation : annotations) {
    if (auto* gtol = std::get_if<GtolBlock>(&annotation.content))
      shown.try_emplace(annotation.ownerIndex, gtol);
  }
  for (const auto* tolerance : RecordsOf<moSwiftGtolX>(scheme)) {
    if (tolerance->Is("moSwiftGtol_c") || !tolerance->display || !shown.contains(*tolerance->display))
      continue;
    for (const std::int32_t id : tolerance->features) {
      if (patterns.contains(id)) shown[*tolerance->display]->instances = patterns[id];
    }
  }
}

}  // namespace

const Stream& FindToleranceScheme(const StreamDirectory& streams, std::int32_t configId) {
  static const Stream kNone;
  const std::u16string wanted = Utf8ToWide("config" + std::to_string(configId));
  for (const Stream* stream : streams.All(StreamKind::Schema)) {
    const std::u16string name = LowerAscii(stream->Name());
    const std::size_t at = name.find(wanted);
    if (at == name.npos) continue;
    if (const char16_t next = name[at + wanted.size()]; next < u'0' || next > u'9') return *stream;
  }
  return kNone;
}

READER_RES ReadToleranceScheme(su_CArchive& in, const AnnotationDefaults& defaults,
                               std::vector<Annotation>& annotations) {
  in.Skip(4);
  const auto* scheme = in.ReadObject<moSwiftSchema_c>();
  if (!scheme) return in.Result();
  if (in.Spent()) return READER_RES_READ_FAILED;
  std::vector<Annotation> own = BuildAnnotations(in, defaults);
  CountInstances(*scheme, own);

  std::vector<const DisplayDim_c*> dimensions;
  for (const auto* folder : RecordsOf<moDetailFolder_c>(*scheme)) {
    dimensions.insert(dimensions.end(), folder->dimensions.begin(), folder->dimensions.end());
  }
  FeatureFaces faces(*scheme, in);
  for (const DisplayDim_c* record : Distinct(dimensions)) {
    Annotation& dimension = own.emplace_back(BuildDisplayDimension(*record, defaults));
    std::get<DisplayDimBlock>(dimension.content).isOfScheme = true;
    if (record->measure) dimension.attachments = faces.Attachments(record->measure->features);
  }
  std::ranges::move(own, std::back_inserter(annotations));
  return in.Result();
}
