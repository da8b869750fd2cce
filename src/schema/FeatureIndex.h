#pragma once

#include <optional>
#include <set>

#include "document/Listed.h"
#include "document/SolidWorksDoc.h"
#include "schema/FeatureData.h"
#include "schema/Numbering.h"

// The objects within the features of a configuration. Numbering them costs much more than finding the
// features, so it is left until a reader needs it. Places are those of FeatureData.
class FeatureIndex {
 public:
  FeatureIndex(CSolidWorksDoc& root, std::int32_t configId);

  const ObjectIndex& Objects() const { return objects_; }
  // Those behind its head, up to the next feature.
  std::span<const IndexedObject> Inside(const FoundFeature& feature) const;
  std::int64_t EndOf(const FoundFeature& feature) const;
  // Whether a later feature lists it among those that it has absorbed.
  bool IsAbsorbed(const FoundFeature& feature) const { return absorbed_.contains(&feature); }

 private:
  std::vector<std::int64_t> ReadAbsorbed(const FoundFeature& feature) const;
  void FindAbsorbed();

  const FeatureData& data_;
  NumberedStreams streams_;
  ObjectIndex objects_;
  std::set<const FoundFeature*> absorbed_;
};

// What `read(data, index, feature)` makes of each feature of the class that is not suppressed. The result is
// -1018 when it gives nothing for one of them.
template <class Item, class Read>
Listed<Item> ReadEach(CSolidWorksDoc& root, std::int32_t configId, std::string_view className, Read read) {
  // Each may follow references through the whole stream.
  constexpr std::size_t kMost = 256;
  const FeatureData& data = root.Get<FeatureData>(configId);
  Listed<Item> list;
  std::size_t tried = 0;
  for (const FoundFeature* feature : data.OfClass(className)) {
    if (feature->isSuppressed) continue;
    std::optional<Item> item;
    if (++tried <= kMost) item = read(data, root.Get<FeatureIndex>(configId), *feature);
    item ? list.items.push_back(std::move(*item)) : void(list.result = READER_RES_READ_FAILED);
  }
  return list;
}
