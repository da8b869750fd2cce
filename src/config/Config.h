#pragma once

#include <optional>

#include "config/bodies/Atoms.h"
#include "config/bodies/EmbeddedBodies.h"
#include "document/SolidWorksDoc.h"
#include "streams/FeatureBodies.h"

// The model data of one configuration. They are not deserialised: each reader looks for what it knows.
class CConfig {
 public:
  CConfig(CSolidWorksDoc& root, std::int32_t configId) : root_(root), id_(configId) {}

  // Its data of that kind, in whichever stream documents of the version keep them. Whatever tells a size is
  // read from these alone: configurations differ in it.
  const Stream& OwnStream(StreamKind kind) const;
  CDataParser OwnData(StreamKind kind) const { return OwnStream(kind).Parser(); }
  // That of the active configuration where this one has none, but for attachments.
  const Stream& DataStream(StreamKind kind) const;
  CDataParser Data(StreamKind kind) const { return DataStream(kind).Parser(); }

  // Bodies, packed. The partition holds those at the end of the feature tree, behind each other; up to
  // version 2200 each has a stream instead.
  Bytes Partition() const;
  bool PartitionHasMeshes() const;
  std::vector<Bytes> BodyStreams() const;
  const std::vector<EmbeddedBody>& EmbeddedBodies();
  // Those that the document keeps by themselves, and their stream.
  const std::vector<FeatureBody>& FeatureBodies();
  const Stream& LocalBodies() const;

  // Where the records of features lie in the data of that kind, by id.
  const std::map<std::int32_t, std::int64_t>& FeaturePlaces(StreamKind kind = StreamKind::ResolvedFeatures);
  const std::vector<Atom>& Atoms();
  const std::map<std::int32_t, AtomChange>& AtomChanges();
  // Where a feature changed several bodies, the configuration may tell which was which.
  std::optional<std::int32_t> AtomBefore(std::int32_t atomId);

 private:
  CSolidWorksDoc& root_;
  std::int32_t id_;
  std::optional<std::vector<EmbeddedBody>> embeddedBodies_;
  std::optional<std::vector<FeatureBody>> featureBodies_;
  std::map<StreamKind, std::map<std::int32_t, std::int64_t>> featurePlaces_;
  std::optional<std::vector<Atom>> atoms_;
  std::optional<std::map<std::int32_t, AtomChange>> atomChanges_;
  const std::map<std::int32_t, std::int32_t>* atomsBefore_ = nullptr;
};

// One that has no stream of that kind shows the data of the active configuration, but never its size.
std::int32_t ConfigWithData(CSolidWorksDoc& root, std::int32_t configId,
                            StreamKind kind = StreamKind::Config);
