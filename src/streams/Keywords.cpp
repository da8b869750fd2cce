#include "streams/Keywords.h"

#include <algorithm>

#include "archive/Names.h"
#include "archive/formats/Xml.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"
#include "platform/Text.h"

namespace {

// Real records have a dozen. A name is looked up among them for each text of a stream.
constexpr std::size_t kMostAttributes = 100;

KeywordRecord ReadRecord(XmlElement element) {
  KeywordRecord record;
  record.element = element.Name();
  record.text = CutName(element.Text());
  for (auto& [name, value] : element.Attributes()) {
    if (record.attributes.size() == kMostAttributes) break;
    record.attributes.push_back({std::string(name), std::move(value)});
  }
  for (const XmlElement child : element.Children()) record.children.push_back(ReadRecord(child));
  return record;
}

std::optional<std::u16string_view> FirstType(Keywords::List records) {
  for (const KeywordRecord* record : records) {
    if (const auto type = record->type()) return type;
  }
  return std::nullopt;
}

}  // namespace

std::optional<std::int32_t> KeywordRecord::id() const {
  const auto value = Value("id");
  return value && !value->empty() ? std::optional(ParseInt(*value)) : std::nullopt;
}

std::optional<std::u16string_view> KeywordRecord::Value(std::string_view attribute) const {
  const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
  if (found == attributes.end()) return std::nullopt;
  return found->value;
}

Keywords::Keywords(const CSolidWorksDoc& root)
    : Keywords(root.Streams().First(StreamKind::Keywords).Data()) {}

Keywords::Keywords(Bytes data) {
  // After version 3400 one byte stands before the text.
  const XmlDocument xml(data.empty() || data[0] == '<' ? data : data.subspan(1));
  isLoaded_ = bool(xml.Root());
  if (xml.Root().Name() != "Keywords") return;
  for (const XmlElement element : xml.Root().Children()) records_.push_back(ReadRecord(element));
  for (const KeywordRecord& record : records_) {
    if (record.element != "Configuration") Enter(record);
  }
}

void Keywords::Enter(const KeywordRecord& record) {
  const auto id = record.id();
  const auto type = record.type();
  if (id) byId_.emplace(*id, &record);
  if (const auto name = record.Value("Name")) byName_[*name].push_back(&record);
  if (type && id != -1 && ParseInt(*type) != -1) byType_[*type].push_back(&record);
  for (const KeywordRecord::Attribute& attribute : record.attributes) {
    std::vector<const KeywordRecord*>& records = byValue_[attribute.value];
    if (records.empty() || records.back() != &record) records.push_back(&record);
  }
}

const KeywordRecord* Keywords::Find(std::int32_t id) const { return Lookup(byId_, id); }

const KeywordRecord* Keywords::Find(std::u16string_view name) const {
  const List records = Lookup(byName_, name);
  return records.empty() ? nullptr : records.front();
}

Keywords::List Keywords::WithValue(std::u16string_view value) const { return Lookup(byValue_, value); }

Keywords::List Keywords::OfSameType(std::u16string_view name) const {
  const auto type = FirstType(Lookup(byName_, name));
  return type ? Lookup(byType_, *type) : List();
}

std::optional<std::u16string_view> Keywords::TypeOf(std::u16string_view value) const {
  return FirstType(WithValue(value));
}
