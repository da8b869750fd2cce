#include "config/Config.h"

#include "archive/formats/Inflate.h"
#include "config/CMgrHdr.h"
#include "config/ConfigurationTree.h"
#include "config/Header.h"
#include "config/bodies/BaseBodies.h"
#include "config/features/FeatureHead.h"
#include "document/kernel/TransmitFile.h"
#include "platform/Text.h"
#include "streams/Keywords.h"

namespace {

// Older documents keep several kinds of data in the main stream.
StreamKind KindOfStream(StreamKind kind, std::int32_t version) {
  const bool isInMain = (kind == StreamKind::ResolvedFeatures && version <= 4400) ||
                        (kind == StreamKind::Attachment && version <= 2800);
  return isInMain ? StreamKind::Config : kind;
}

}  // namespace

std::int32_t ConfigWithData(CSolidWorksDoc& root, std::int32_t configId, StreamKind kind) {
  const CMgrHdr& configurations = root.Get<CMgrHdr>();
  if (root.Streams().OfConfig(kind, configId) || configurations.All().empty()) return configId;
  return configurations.Active().id;
}

const Stream& CConfig::OwnStream(StreamKind kind) const {
  return root_.Streams().OfConfig(KindOfStream(kind, root_.Version()), id_);
}

const Stream& CConfig::DataStream(StreamKind kind) const {
  kind = KindOfStream(kind, root_.Version());
  const std::int32_t id = kind == StreamKind::Attachment ? id_ : ConfigWithData(root_, id_, kind);
  return root_.Streams().OfConfig(kind, id);
}

Bytes CConfig::Partition() const { return root_.Streams().OfConfig(StreamKind::Partition, id_).Data(); }

bool CConfig::PartitionHasMeshes() const { return root_.Version() > 10000 && HasMeshes(Partition()); }

std::vector<Bytes> CConfig::BodyStreams() const {
  const std::u16string name = u"config-" + ToWide(id_) + u"-body";
  std::vector<Bytes> streams;
  for (const Stream* stream : root_.Streams().All(StreamKind::Body)) {
    if (LowerAscii(stream->Name()).starts_with(name)) streams.push_back(stream->Data());
  }
  return streams;
}

const std::vector<EmbeddedBody>& CConfig::EmbeddedBodies() {
  if (!embeddedBodies_) embeddedBodies_ = FindEmbeddedBodies(OwnData(StreamKind::ResolvedFeatures));
  return *embeddedBodies_;
}

const std::vector<FeatureBody>& CConfig::FeatureBodies() {
  if (!featureBodies_) {
    featureBodies_ = ReadFeatureBodies(LocalBodies().Parser());
    if (root_.Version() <= 2800)
      ReadBaseBodies(Data(StreamKind::Config), root_.Get<CHeader>(id_), *featureBodies_);
  }
  return *featureBodies_;
}

// The first will do where a configuration has none of its own.
const Stream& CConfig::LocalBodies() const {
  const StreamDirectory& streams = root_.Streams();
  const Stream& own = streams.Find(u"Config-" + ToWide(id_) + u"-FeatureBodies/LocalBodies");
  return own ? own : streams.First(StreamKind::LocalBodies);
}

const std::map<std::int32_t, std::int64_t>& CConfig::FeaturePlaces(StreamKind kind) {
  if (!featurePlaces_.contains(kind)) {
    featurePlaces_.emplace(kind, FindFeatures(Data(kind), root_.Get<CHeader>(id_), &root_.Get<Keywords>()));
  }
  return featurePlaces_.at(kind);
}

const std::vector<Atom>& CConfig::Atoms() {
  if (!atoms_) atoms_ = ReadAtoms(Data(StreamKind::Config), root_.Get<CHeader>(id_));
  return *atoms_;
}

const std::map<std::int32_t, AtomChange>& CConfig::AtomChanges() {
  if (!atomChanges_) {
    atomChanges_ = ReadAtomChanges(Data(StreamKind::ResolvedFeatures), FeaturePlaces(), Atoms());
  }
  return *atomChanges_;
}

std::optional<std::int32_t> CConfig::AtomBefore(std::int32_t atomId) {
  if (!atomsBefore_) atomsBefore_ = &root_.Get<ConfigurationTree>().AtomIdsOf(id_);
  const auto before = atomsBefore_->find(atomId);
  return before == atomsBefore_->end() ? std::nullopt : std::optional(before->second);
}
