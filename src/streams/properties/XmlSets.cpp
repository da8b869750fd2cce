#include "streams/properties/XmlSets.h"

#include <algorithm>
#include <chrono>

#include "archive/formats/Xml.h"
#include "platform/Clock.h"
#include "platform/Text.h"

namespace {

constexpr std::u16string_view kUserDefinedText = u"{D5CDD505-2E9C-101B-9397-08002B2CF9AE}";

// The rows of the summary that it has in this form.
constexpr struct {
  std::string_view element;
  std::uint32_t id;
  std::string_view type = "vt:lpstr";
} kSummaryElements[] = {{"title", 2},
                        {"subject", 3},
                        {"creator", 4},
                        {"keywords", 5},
                        {"description", 6},
                        {"lastModifiedBy", 8},
                        {"created", 12, "vt:filetime"},
                        {"modified", 13, "vt:filetime"}};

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

}  // namespace

std::optional<PropertySet> ReadXmlSet(Bytes data, std::string_view namingElement) {
  const XmlDocument xml(data);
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

std::optional<PropertySet> ReadXmlSummary(Bytes data) {
  const XmlDocument xml(data);
  if (!xml.Root()) return std::nullopt;
  PropertySet set;
  for (const XmlElement element : xml.Root().Children()) {
    const std::string_view name = element.Name().substr(element.Name().find(':') + 1);
    for (const auto& row : kSummaryElements) {
      if (row.element == name) set.properties.push_back(FromXml(row.id, row.type, element.Text()));
    }
  }
  return set;
}
