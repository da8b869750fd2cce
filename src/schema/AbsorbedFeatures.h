#pragma once

#include <set>

#include "schema/FoundFeatures.h"

class ObjectIndex;

// Which features of a configuration others have absorbed. It takes the numbers of their objects, which cost
// much more than finding the features.
class AbsorbedFeatures {
 public:
  AbsorbedFeatures(CSolidWorksDoc& root, std::int32_t configId);

  // Whether a later feature lists it among those that it has absorbed.
  bool IsAbsorbed(const FoundFeature& feature) const { return absorbed_.contains(&feature); }

 private:
  std::vector<std::int64_t> ReadAbsorbed(const FoundFeature& feature) const;
  void FindAbsorbed();

  const FoundFeatures& data_;
  const ObjectIndex& objects_;
  std::set<const FoundFeature*> absorbed_;
};
