#pragma once

#include <map>
#include <mutex>
#include <optional>
#include <set>

#include "objects/topology/Matching.h"

class CSolidWorksDoc;

// Finds what a feature has made by the persistent ids of the faces, which name it. The operations are those
// of the interfaces of holes and patterns, with the feature's id in front.
class FeatureGeometry {
 public:
  FeatureGeometry(CSolidWorksDoc& root, std::int32_t configId, BodyFinder& model)
      : root_(root), configId_(configId), model_(model) {}

  std::recursive_mutex& Lock() const;
  BodyFinder& Model() const { return model_; }

  READER_RES GetFeatureBodyIds(std::int32_t feature, std::uint32_t* count, std::uint32_t** ids);
  READER_RES GetFeatureFaceIds(std::int32_t feature, std::uint32_t bodyId, std::uint32_t* count,
                               std::uint32_t** ids);
  READER_RES GetFeatureInstanceIds(std::int32_t feature, std::uint32_t* count, std::uint32_t** ids);
  READER_RES GetFeatureComponentBodyCount(std::int32_t feature, std::uint32_t* count);
  READER_RES GetFeatureComponentBody(std::int32_t feature, std::uint32_t index, IBody** body,
                                     std::uint32_t* faceCount, std::uint32_t** faceIds,
                                     std::uint32_t* componentCount, std::uint32_t** componentIds);

  // The solids of a part that have faces of these features; and those that come from an atom of the other
  // ones, or nothing when there are such atoms but no such solids.
  std::vector<std::uint32_t> CopiedBodies(const std::set<std::int32_t>& features);
  std::optional<std::vector<std::uint32_t>> MovedBodies(std::set<std::int32_t> features);

 private:
  struct ChangedFaces : ChangedComponentBody {
    std::vector<std::uint32_t> faces;
  };

  std::vector<CBody*> PartBodies() const;
  bool IsStamp(std::int32_t id);
  const std::vector<ChangedFaces>& ChangedBy(std::int32_t feature);
  std::map<std::int32_t, std::int32_t> FeatureOfEachCopy(const std::set<std::int32_t>& features) const;

  CSolidWorksDoc& root_;
  std::int32_t configId_;
  BodyFinder& model_;
  std::map<std::int32_t, std::vector<ChangedFaces>> changed_;
};
