#include "streams/properties/Value.h"

#include <charconv>
#include <cstdio>

#include "archive/formats/PropertySet.h"
#include "platform/Clock.h"
#include "platform/Text.h"

namespace {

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

std::u16string BooleanText(std::int64_t number, PropertyPlace place) {
  if (place != PropertyPlace::OwnStream) return number != 0 ? u"YES" : u"NO";
  return number == -1 ? u"Yes" : number == 0 ? u"No" : u"No Value";
}

// What stands for a value of a type that is not read.
std::optional<std::u16string> OtherText(PropertyType type) {
  constexpr std::uint32_t kNull = 1, kBlob = 65, kClipboard = 71, kArrayOrReference = 0x6000;
  const auto number = static_cast<std::uint32_t>(type);
  if (number <= kNull || number == kBlob || number & kArrayOrReference) return std::nullopt;
  return number == kClipboard ? u"Clipboard format" : Print("(Unhandled type: 0x%08x)", number);
}

}  // namespace

DocumentProperty ToDocumentProperty(const Property& stored, PropertyPlace place) {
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
        property.value = (place == PropertyPlace::Summary ? DateAndTimeText : DateText)(property.time);
      break;
    default:
      if (place == PropertyPlace::OwnStream) break;
      property.type = DocumentProperty::Other;
      if (!property.value) property.value = OtherText(stored.type);
  }
  return property;
}
