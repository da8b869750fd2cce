#pragma once

#include <set>

#include "archive/ObjectIndex.h"
#include "schema/FoundFeatures.h"

// The objects within the features of a configuration. Numbering them costs much more than finding the
// features, so it is left until a reader needs it. Places are those of FoundFeatures.
class AbsorbedFeatures {
 public:
  AbsorbedFeatures(CSolidWorksDoc& root, std::int32_t configId);

  const ObjectIndex& Objects() const { return objects_; }
  // Whether a later feature lists it among those that it has absorbed.
  bool IsAbsorbed(const FoundFeature& feature) const { return absorbed_.contains(&feature); }

 private:
  std::vector<std::int64_t> ReadAbsorbed(const FoundFeature& feature) const;
  void FindAbsorbed();

  const FoundFeatures& data_;
  const ObjectIndex& objects_;
  std::set<const FoundFeature*> absorbed_;
};
