#include "config/features/FeatureSearch.h"

#include <set>

#include "archive/ClassNames.h"
#include "config/Config.h"
#include "config/Header.h"
#include "streams/Keywords.h"

FeatureSearch::FeatureSearch(CSolidWorksDoc& root, std::int32_t configId, StreamKind kind)
    : root_(root), configId_(configId), kind_(kind), data_(root.Get<CConfig>(configId).Data(kind)) {}

std::optional<FeatureRecords> FeatureSearch::OfClass(std::string_view className) const {
  if (data_.Size() == 0) return std::nullopt;
  std::optional<CDataParser> first = FindFirstFeature(data_, className);
  if (!first && kind_ != StreamKind::Config) {
    // The resolved features go on from the main stream, where an annotation may have needed the class.
    first = FindFirstFeature(root_.Get<CConfig>(configId_).Data(StreamKind::Config), className);
  }
  return first ? OfSameType(first->ReadCString()) : FeatureRecords();
}

std::optional<FeatureRecords> FeatureSearch::OfSameType(std::u16string_view name) const {
  if (!root_.Get<Keywords>()) return std::nullopt;
  return WithIds(IdsOfSameType(name));
}

std::vector<std::int32_t> FeatureSearch::IdsOfSameType(std::u16string_view name) const {
  const CHeader& header = root_.Get<CHeader>(configId_);
  std::vector<std::int32_t> ids;
  for (const KeywordRecord* record : root_.Get<Keywords>().OfSameType(name)) {
    // A folder has the type of what it holds, and a feature that ends it.
    if (header.Find(std::u16string(record->name()) + u"___EndTag___")) continue;
    const HeaderObject* named = header.Find(record->name());
    ids.push_back(record->id().value_or(named ? named->id : -1));
  }
  return ids;
}

FeatureRecords FeatureSearch::Named(const std::vector<std::u16string>& names) const {
  std::vector<std::int32_t> ids;
  for (const std::u16string& name : names) {
    const HeaderObject* feature = root_.Get<CHeader>(configId_).Find(name);
    const KeywordRecord* record = root_.Get<Keywords>().Find(name);
    if (feature || record) ids.push_back(feature ? feature->id : record->id().value_or(-1));
  }
  return WithIds(ids);
}

FeatureRecords FeatureSearch::WithIds(const std::vector<std::int32_t>& ids) const {
  const std::map<std::int32_t, std::int64_t>& places = root_.Get<CConfig>(configId_).FeaturePlaces(kind_);
  FeatureRecords records;
  std::set<std::int64_t> starts{data_.Size()};
  for (std::uint32_t i = 0; i < ids.size(); ++i) {
    const auto place = places.find(ids[i]);
    if (place == places.end() || !starts.insert(place->second).second) continue;
    records.push_back({data_.At(place->second), i});
  }
  for (FeatureRecord& record : records)
    record = {record.Until(*starts.upper_bound(record.Position())), record.ordinal};
  return records;
}

std::optional<CDataParser> FindFirstFeature(CDataParser in, std::string_view className) {
  if (!in.FindClassHeader(className) || !PassTag(in)) return std::nullopt;
  return in;
}
