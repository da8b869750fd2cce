#include "schema/AbsorbedFeatures.h"

#include <algorithm>
#include <functional>
#include <map>

#include "archive/LayoutText.h"
#include "archive/ObjectIndex.h"
#include "config/features/FeatureSearch.h"
#include "config/numbering/Numbering.h"
#include "document/SolidWorksDoc.h"

AbsorbedFeatures::AbsorbedFeatures(CSolidWorksDoc& root, std::int32_t configId)
    : data_(root.Get<FoundFeatures>(configId)), objects_(root.Get<NumberedStreams>(configId).Index()) {
  FindAbsorbed();
}

// The list is followed as long as it has references: where a feature stands in it whole, its end is not
// known.
std::vector<std::int64_t> AbsorbedFeatures::ReadAbsorbed(const FoundFeature& feature) const {
  const std::int64_t end = &feature == &data_.All().back() ? feature.data : (&feature)[1].begin;
  su_CArchive in(data_.At(feature.begin).Until(end), objects_);
  PassTag(in);
  in.Pass("obj<moNodeName_c> skip12 nodeend ?u32(arr u32) obj<moVisualProperties_c>");
  std::vector<std::int64_t> numbers;
  for (std::uint32_t left = in.ReadCount(); left > 0; --left) {
    const StoredTag tag = ReadStoredTag(in);
    if (!tag.IsReference()) break;
    numbers.push_back(tag.number);
  }
  return numbers;
}

// The numbers that the index gives to features may be off by one, or lag. A reference means the last feature
// that may have its number, and each smaller one of the same list an earlier feature.
void AbsorbedFeatures::FindAbsorbed() {
  constexpr std::int64_t kTolerance = 2;
  std::map<std::int64_t, const FoundFeature*> byNumber;
  for (const FoundFeature& feature : data_.All()) {
    std::vector<std::int64_t> numbers = ReadAbsorbed(feature);
    std::ranges::sort(numbers, std::greater());
    auto limit = byNumber.end();
    for (const std::int64_t number : numbers) {
      auto meant = byNumber.upper_bound(number + kTolerance);
      if (limit != byNumber.end() && (meant == byNumber.end() || meant->first > limit->first)) meant = limit;
      if (meant == byNumber.begin()) break;
      limit = --meant;
      absorbed_.insert(meant->second);
    }
    const std::span<const IndexedObject> from = objects_.Between(feature.begin, feature.data);
    if (!from.empty()) byNumber[from.front().number] = &feature;
  }
}
