#include "archive/formats/PropertySet.h"

#include <algorithm>

#include "archive/DataParser.h"
#include "platform/Text.h"

namespace {

constexpr std::uint32_t kMostSections = 2;
constexpr std::int64_t kMostPadding = 16;
constexpr std::uint32_t kUtf16 = 1200;  // a code page

// Identifiers with a meaning of their own.
constexpr std::uint32_t kDictionary = 0;
constexpr std::uint32_t kCodePage = 1;

std::u16string ReadText(CDataParser& in, std::int64_t size, std::uint32_t codePage) {
  std::u16string text;
  if (codePage == kUtf16) {
    text = in.ReadWideChars(size / 2);
  } else {
    text = CodePageToWide(AsChars(in.ReadBytes(size)), codePage);
  }
  return text.substr(0, text.find(u'\0'));
}

Property ReadProperty(CDataParser& in, std::uint32_t id, std::uint32_t codePage) {
  Property property{id, in.Read<PropertyType>(), {}};
  switch (property.type) {
    case PropertyType::Int16:
    case PropertyType::Boolean:
      property.value = in.Read<std::int16_t>();
      break;
    case PropertyType::Int32:
      property.value = in.Read<std::int32_t>();
      break;
    case PropertyType::FileTime:
      property.value = in.Read<std::int64_t>();
      break;
    case PropertyType::Float:
      property.value = in.Read<float>();
      break;
    case PropertyType::Double:
      property.value = in.Read<double>();
      break;
    case PropertyType::BasicString:
    case PropertyType::String:
      property.value = ReadText(in, in.Read<std::uint32_t>(), codePage);
      break;
  }
  if (in.Spent()) property.value = {};
  return property;
}

void ReadNames(CDataParser& in, std::uint32_t codePage, PropertySet& set) {
  in.Times(in.Read<std::uint32_t>(), [&] {
    const auto id = in.Read<std::uint32_t>();
    const std::int64_t length = in.Read<std::uint32_t>();
    std::u16string name = ReadText(in, codePage == kUtf16 ? 2 * length : length, codePage);
    if (codePage == kUtf16 && length % 2 != 0) in.Skip(2);  // such names are padded
    if (!in.Spent()) set.names.emplace_back(id, std::move(name));
  });
}

// Values are placed by their offsets from the start of the section.
void ReadSection(const CDataParser& section, PropertySet& set) {
  CDataParser list = section.At(4);
  std::vector<std::pair<std::uint32_t, std::uint32_t>> places;
  list.Times(list.Read<std::uint32_t>(), [&] {
    const auto id = list.Read<std::uint32_t>();
    places.emplace_back(id, list.Read<std::uint32_t>());
  });

  std::uint32_t codePage = 0;
  for (const auto& [id, offset] : places) {
    if (id == kCodePage) codePage = section.At(offset + std::int64_t{4}).Read<std::uint16_t>();
  }

  // No two values share bytes, so together they are no longer than the section.
  std::int64_t left = section.Size();
  for (const auto& [id, offset] : places) {
    CDataParser in = section.At(offset);
    const std::int64_t start = in.Position();
    if (id == kDictionary) {
      ReadNames(in, codePage, set);
    } else {
      set.properties.push_back(ReadProperty(in, id, codePage));
    }
    left -= in.Position() - start;
    if (left < 0) return;
  }
}

}  // namespace

std::vector<PropertySet> ReadPropertySets(Bytes stream) {
  std::vector<PropertySet> sets;
  CDataParser in(stream);
  if (in.Read<std::uint16_t>() != 0xFFFE) return {};
  in.Seek(24);
  in.Times(std::min(in.Read<std::uint32_t>(), kMostSections), [&] {
    PropertySet set;
    in.Read(&set.format);
    CDataParser section(stream);
    section.Seek(in.Read<std::uint32_t>());
    // Other programs that write documents count padding which they leave out.
    const std::int64_t size = section.Peek<std::uint32_t>();
    const bool lacksPadding = size > section.Left() && size - section.Left() <= kMostPadding;
    section = CDataParser(section.ReadBytes(lacksPadding ? section.Left() : size));
    if (section.Size() == 0) return;
    ReadSection(section, set);
    sets.push_back(std::move(set));
  });
  return sets;
}
