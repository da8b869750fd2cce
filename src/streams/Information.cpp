#include "streams/Information.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <map>

#include "archive/PropertySet.h"
#include "archive/Xml.h"
#include "document/SolidWorksDoc.h"
#include "platform/Clock.h"
#include "platform/Path.h"
#include "platform/Text.h"
#include "streams/CusProps.h"

namespace {

constexpr ClassId kUserDefined{0x05, 0xD5, 0xCD, 0xD5, 0x9C, 0x2E, 0x1B, 0x10,
                               0x93, 0x97, 0x08, 0x00, 0x2B, 0x2C, 0xF9, 0xAE};
constexpr std::u16string_view kUserDefinedText = u"{D5CDD505-2E9C-101B-9397-08002B2CF9AE}";

// Values that many names share may grow to so many times the size of their stream.
constexpr std::size_t kMostRepetition = 8;

// The property whose link this is has the same lower 16 bits.
constexpr bool IsLink(std::uint32_t id) { return id >> 24 != 0; }

struct SummaryRow {
  const char16_t* name;
  std::uint32_t id;
  std::string_view element = {};  // in newer documents; they lack the others
};
constexpr SummaryRow kSummary[] = {
    {u"Title", 2, "title"},
    {u"Subject", 3, "subject"},
    {u"Author", 4, "creator"},
    {u"Keywords", 5, "keywords"},
    {u"Comments", 6, "description"},
    {u"Template", 7},
    {u"Last Author", 8, "lastModifiedBy"},
    {u"Revision Number", 9},
    {u"Edit Time", 10},
    {u"Last Printed", 11},
    {u"Created", 12, "created"},
    {u"Last Saved", 13, "modified"},
    {u"Page Count", 14},
    {u"Word Count", 15},
    {u"Character Count", 16},
    {u"Thumbnail", 17},
    {u"Application Name", 18},
    {u"Document Security", 19},
};

// What a property can ask of the model, behind "SW-". A document keeps the answer in a property of its own or
// not at all.
constexpr std::u16string_view kModelValues =
    u"|Material|Mass|Density|Volume|SurfaceArea|CenterofMassX|CenterofMassY|CenterofMassZ|Ix|Iy|Iz"
    u"|Px|Py|Pz|Lxx|Lxy|Lxz|Lyx|Lyy|Lyz|Lzx|Lzy|Lzz|LinBlockTol1|LinBlockTol2|LinBlockTol3|AngBlockTol"
    u"|LinBlockTol1Decimal|LinBlockTol2Decimal|LinBlockTol3Decimal"
    u"|Cost-TotalCost|Cost-MaterialCost|Cost-ManufacturingCost|Cost-MaterialName|Cost-TemplateName"
    u"|Cost-StockType|Cost-StockSize|Cost-CostCalculationTime|";

bool AsksModel(std::u16string_view value) {
  const std::size_t start = value.find(u"SW-");
  if (start == value.npos) return false;
  const std::size_t end = value.find_first_of(u"@\"", start);
  if (end == value.npos) return false;
  return Contains(kModelValues, u'|' + std::u16string(value.substr(start + 3, end - start - 3)) + u'|');
}

// Links name the document itself. In compound files they get the name that it has now.
std::u16string RenameDocument(std::u16string_view link, const DocumentInfo& info) {
  constexpr std::u16string_view kExtensions[] = {u".sldprt", u".sldasm", u".slddrw"};
  const std::u16string_view extension = kExtensions[static_cast<std::size_t>(info.type)];
  const std::u16string_view file = FileNameOf(info.path);
  const std::u16string_view name = file.substr(0, file.size() - ExtensionOf(file).size());
  const std::u16string lower = LowerAscii(link);
  std::u16string result;
  std::size_t done = 0;
  for (std::size_t end; (end = lower.find(extension, done)) != lower.npos; done = end + extension.size()) {
    const std::u16string_view part = link.substr(done, end - done);
    const std::size_t at = part.rfind(u'@');
    result += part.substr(0, at + 1);
    result += at == part.npos ? part : name;
    result += link.substr(end, extension.size());
  }
  return result += link.substr(done);
}

template <class... Arguments>
std::u16string Print(const char* format, Arguments... arguments) {
  char text[64];
  const int length = std::snprintf(text, sizeof text, format, arguments...);
  return {text, text + length};
}

std::u16string DateText(std::uint64_t time) {
  const CalendarTime date = LocalTime(time);
  return Print("%02d/%02d/%d", date.month, date.day, date.year);
}

std::u16string DateAndTimeText(std::uint64_t time) {
  constexpr const char* kDays[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
  const CalendarTime date = LocalTime(time);
  const int hour = date.hour % 12;
  return Print("%02d:%02d.%02d %s, %s ", hour == 0 ? 12 : hour, date.minute, date.second,
               date.hour < 12 ? "am" : "pm", kDays[date.weekday]) +
         DateText(time);
}

std::u16string Decimal(double number) {
  char text[400];  // enough for every double with six decimals
  const auto end = std::to_chars(text, std::end(text), number, std::chars_format::fixed, 6).ptr;
  return {text, end};
}

// Where a property stands decides how its value is spelt.
enum class Place { Summary, Document, OwnStream };

std::u16string BooleanText(std::int64_t number, Place place) {
  if (place != Place::OwnStream) return number != 0 ? u"YES" : u"NO";
  return number == -1 ? u"Yes" : number == 0 ? u"No" : u"No Value";
}

// What stands for a value of a type that is not read.
std::optional<std::u16string> OtherText(PropertyType type) {
  constexpr std::uint32_t kNull = 1, kBlob = 65, kClipboard = 71, kArrayOrReference = 0x6000;
  const auto number = static_cast<std::uint32_t>(type);
  if (number <= kNull || number == kBlob || number & kArrayOrReference) return std::nullopt;
  return number == kClipboard ? u"Clipboard format" : Print("(Unhandled type: 0x%08x)", number);
}

// The one rule by which stored values become texts. Those from XML are texts already.
DocumentProperty Convert(const Property& stored, Place place) {
  DocumentProperty property;
  if (const auto* text = std::get_if<std::u16string>(&stored.value)) property.value = *text;
  if (const auto* number = std::get_if<double>(&stored.value)) property.value = Decimal(*number);
  const auto* number = std::get_if<std::int64_t>(&stored.value);
  switch (stored.type) {
    case PropertyType::String:
    case PropertyType::BasicString:
      break;
    case PropertyType::Int16:
    case PropertyType::Int32:
    case PropertyType::Float:
    case PropertyType::Double:
      property.type = DocumentProperty::Number;
      if (number) property.value = ToWide(*number);
      break;
    case PropertyType::Boolean:
      property.type = DocumentProperty::YesNo;
      if (number) property.value = BooleanText(*number, place);
      break;
    case PropertyType::FileTime:
      property.type = DocumentProperty::Date;
      if (!number) break;
      property.time = static_cast<std::uint64_t>(*number);
      property.value.emplace();
      if (*number != 0)
        property.value = (place == Place::Summary ? DateAndTimeText : DateText)(property.time);
      break;
    default:
      if (place == Place::OwnStream) break;
      property.type = DocumentProperty::Other;
      if (!property.value) property.value = OtherText(stored.type);
  }
  return property;
}

// The values by identifier, with links joined to what they stand for.
std::map<std::uint32_t, DocumentProperty> ValuesOf(const PropertySet& set, Place place) {
  std::map<std::uint32_t, DocumentProperty> byId;
  for (const Property& stored : set.properties) {
    if (!IsLink(stored.id)) byId.insert_or_assign(stored.id, Convert(stored, place));
  }
  for (const Property& stored : set.properties) {
    const auto found = byId.find(stored.id & 0xFFFF);
    if (!IsLink(stored.id) || found == byId.end()) continue;
    found->second.evaluated = std::exchange(found->second.value, Convert(stored, place).value);
  }
  return byId;
}

// Each property that has a name, under its last one: a configuration's own stream keeps its order, the others
// go by identifier.
PropertyList ListProperties(PropertySet set, Place place, const DocumentInfo& info) {
  std::map<std::uint32_t, DocumentProperty> byId = ValuesOf(set, place);
  for (const auto& [id, name] : set.names) {
    const auto found = byId.find(id);
    if (found != byId.end()) found->second.name = name;
  }
  if (place != Place::OwnStream) std::ranges::sort(set.properties, {}, &Property::id);

  PropertyList list;
  for (const Property& stored : set.properties) {
    const auto node = byId.extract(stored.id);
    if (!node || node.mapped().name.empty()) continue;
    DocumentProperty& property = list.emplace_back(std::move(node.mapped()));
    if (property.value && info.isCompoundFile) property.value = RenameDocument(*property.value, info);
    const bool isPlain = property.value && !AsksModel(*property.value);
    if (isPlain && !property.evaluated) property.evaluated = property.value;
  }
  return list;
}

// A property for each name: "SW-Author", "SW-Autor" and "SW-Autor(Author)" have one value.
PropertyList ListNames(const PropertySet& set, Place place, std::size_t storedSize) {
  const std::map<std::uint32_t, DocumentProperty> byId = ValuesOf(set, place);
  PropertyList list;
  std::size_t repeated = 0;
  for (const auto& [id, name] : set.names) {
    const auto found = byId.find(id);
    if (name.empty() || found == byId.end()) continue;
    DocumentProperty& property = list.emplace_back(found->second);
    property.name = name;
    property.evaluated.reset();
    if (property.value) repeated += property.value->size();
    if (repeated > kMostRepetition * storedSize) break;
  }
  return list;
}

// "2023-03-20T10:15:30Z"; what is missing behind the date counts as 0.
std::int64_t ParseTime(std::u16string_view text) {
  int numbers[6] = {};
  for (int& number : numbers) {
    number = ParseInt(text);
    const std::size_t end = text.find_first_not_of(u"0123456789");
    text.remove_prefix(end == text.npos ? text.size() : end + 1);
  }
  const auto [year, month, day, hour, minute, second] = numbers;
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month),
                                         std::chrono::day(day)};
  if (!date.ok() || year < 1601 || year > 9999) return 0;
  const std::int64_t days = std::chrono::sys_days(date).time_since_epoch().count();
  return static_cast<std::int64_t>(FileTimeOf(((days * 24 + hour) * 60 + minute) * 60 + second));
}

Property FromXml(std::uint32_t id, std::string_view type, std::u16string text) {
  if (type == "vt:filetime") return {id, PropertyType::FileTime, ParseTime(text)};
  constexpr std::pair<std::string_view, PropertyType> kTypes[] = {
      {"vt:lpstr", PropertyType::String}, {"vt:bool", PropertyType::Boolean},
      {"vt:i4", PropertyType::Int32},     {"vt:i2", PropertyType::Int32},
      {"vt:r4", PropertyType::Float},     {"vt:r8", PropertyType::Double}};
  for (const auto& [name, known] : kTypes) {
    if (name == type) return {id, known, std::move(text)};
  }
  return {id, PropertyType(), std::move(text)};
}

// Newer documents have their property sets as XML, with the same identifiers and links. Names stand at the
// properties, and in a dictionary behind them: they are taken from the elements that are asked for.
std::optional<PropertySet> ReadXmlSet(const Stream& stream, std::string_view namingElement) {
  const XmlDocument xml(stream.Data());
  if (!xml.Root()) return std::nullopt;
  PropertySet set;
  for (const XmlElement section : xml.Root().Children()) {
    if (section.Attribute("fmtid") != kUserDefinedText) continue;
    for (const XmlElement element : section.Children()) {
      const auto id = static_cast<std::uint32_t>(ParseInt(element.Attribute("pid")));
      const std::u16string name = element.Attribute("name");
      if (!name.empty() && element.Name() == namingElement) set.names.emplace_back(id, name);
      for (const XmlElement value : element.Children()) {
        if (value.Name() == "FPVals" || value.Name() == "vt:blob") continue;
        set.properties.push_back(FromXml(id, value.Name(), value.Text()));
      }
    }
  }
  std::ranges::stable_sort(set.names, {}, [](const auto& name) { return name.first; });
  return set;
}

// Empty when the stream has other sets only.
std::optional<PropertySet> ReadBinarySet(const Stream& stream) {
  std::vector<PropertySet> sets = ReadPropertySets(stream.Data());
  if (sets.empty()) return std::nullopt;
  const auto found = std::ranges::find(sets, kUserDefined, &PropertySet::format);
  return found == sets.end() ? PropertySet() : std::move(*found);
}

// Only custom properties have more types than three.
void ToPlainTypes(PropertyList& list) {
  for (DocumentProperty& property : list) {
    if (property.type == DocumentProperty::YesNo) property.type = DocumentProperty::Number;
    if (property.type == DocumentProperty::Other) property.type = DocumentProperty::Text;
  }
}

// The set that a compound file has as a stream of that name.
const Stream& FindSet(const CSolidWorksDoc& root, std::u16string_view name, std::u16string_view nameOfXml) {
  const std::u16string path = u"docProps/" + std::u16string(nameOfXml) + u".xml";
  return root.Streams().Find(root.Info().isCompoundFile ? name : path);
}

READER_RES ReadUserDefined(CSolidWorksDoc& root, const Stream& stream, Place place, PropertyList& list) {
  const DocumentInfo& info = root.Info();
  std::optional<PropertySet> set =
      info.isCompoundFile ? ReadBinarySet(stream) : ReadXmlSet(stream, "property");
  if (!set) return READER_RES_FAILED;
  list = ListProperties(std::move(*set), place, info);
  return READER_RES_OK;
}

// Only compound files spell the properties of configurations and the information in a way of their own.
Place OwnPlace(const CSolidWorksDoc& root) {
  return root.Info().isCompoundFile ? Place::OwnStream : Place::Document;
}

// Newer documents tell in another place that what looks like text is none.
template <class... ConfigId>
void CorrectTypes(CSolidWorksDoc& root, PropertyList& list, ConfigId... configId) {
  if (root.Version() <= 13000) return;
  for (DocumentProperty& property : list) {
    const bool isText = property.type == DocumentProperty::Text;
    if (isText && root.Get<CCusProps>().IsOfOtherKind(property.name, configId...)) {
      property.type = DocumentProperty::Other;
    }
  }
}

}  // namespace

READER_RES ReadSummary(CSolidWorksDoc& root, PropertyList& list) {
  const Stream& stream = FindSet(root, u"\u0005SummaryInformation", u"core");
  if (!stream) return READER_RES_OK;
  std::map<std::uint32_t, Property> byId;
  if (root.Info().isCompoundFile) {
    const std::vector<PropertySet> sets = ReadPropertySets(stream.Data());
    if (sets.empty()) return READER_RES_FAILED;
    for (const Property& stored : sets[0].properties) byId.emplace(stored.id, stored);
  } else {
    const XmlDocument xml(stream.Data());
    if (!xml.Root()) return READER_RES_FAILED;
    for (const XmlElement element : xml.Root().Children()) {
      const std::string_view name = element.Name().substr(element.Name().find(':') + 1);
      for (const SummaryRow& row : kSummary) {
        if (row.element != name) continue;
        const bool isDate = name == "created" || name == "modified";
        byId.emplace(row.id, FromXml(row.id, isDate ? "vt:filetime" : "vt:lpstr", element.Text()));
      }
    }
  }
  for (const SummaryRow& row : kSummary) {
    const auto found = byId.find(row.id);
    list.push_back(found == byId.end() ? DocumentProperty() : Convert(found->second, Place::Summary));
    list.back().name = row.name;
  }
  ToPlainTypes(list);
  return READER_RES_OK;
}

READER_RES ReadCustomProperties(CSolidWorksDoc& root, PropertyList& list) {
  const Stream& stream = FindSet(root, u"\u0005DocumentSummaryInformation", u"custom");
  if (!stream) return READER_RES_OK;
  const READER_RES result = ReadUserDefined(root, stream, Place::Document, list);
  CorrectTypes(root, list);
  return result;
}

READER_RES ReadConfigProperties(CSolidWorksDoc& root, std::int32_t configId, PropertyList& list) {
  const std::u16string name = u"Config-" + ToWide(configId) + u"-Properties";
  const READER_RES result = ReadUserDefined(root, FindSet(root, name, name), OwnPlace(root), list);
  CorrectTypes(root, list, configId);
  return result;
}

READER_RES ReadInformation(CSolidWorksDoc& root, PropertyList& list) {
  constexpr std::u16string_view kName = u"ISolidWorksInformation";
  const Stream& stream = FindSet(root, kName, kName);
  const std::optional<PropertySet> set = root.Info().isCompoundFile
                                             ? ReadBinarySet(stream)
                                             : ReadXmlSet(stream, "propertyNameDictionaryElement");
  if (!set) return READER_RES_FAILED;
  list = ListNames(*set, OwnPlace(root), stream.Data().size());
  ToPlainTypes(list);
  return READER_RES_OK;
}

std::uint32_t ReadToolboxPartType(CSolidWorksDoc& root) {
  PropertyList list;
  if (ReadInformation(root, list) == READER_RES_OK) {
    for (const DocumentProperty& property : list) {
      if (property.name == u"IsToolboxPart") return ParseInt(property.value.value_or(u"")) != 0 ? 2 : 1;
    }
    return 0;
  }
  // Documents without such information tell it by the classes of their configurations.
  CDataParser in = root.Streams().First(StreamKind::CMgr).Parser();
  const bool isToolboxPart = in.FindClassHeader("moToolboxPartSpec_c");
  if (!in.FindClassHeader("pwSceneData_c")) return 0;
  return isToolboxPart ? 2 : 1;
}
