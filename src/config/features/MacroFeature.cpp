#include "config/features/MacroFeature.h"

#include "Features/Feature.h"
#include "archive/LayoutText.h"

std::vector<std::u16string> ReadMacroFeature(CDataParser in, std::u16string_view name) {
  constexpr std::int64_t kTags = 4;  // of a record and of its name
  if (!in.FindClassHeader("moMacroFeature_c") || !in.FindCString(name)) return {};
  in.Skip(2 * std::ssize(name));
  FeatureHead head;
  ReadFeatureId(in, head);
  in.Pass("u32 u16");
  const auto count = in.Read<std::uint16_t>();
  // The records are of one class and begin alike. A list of references to earlier ones has no names.
  const Bytes beginning = CDataParser(in).ReadBytes(kTags + sizeof kTextMarker);
  std::vector<std::u16string> names;
  while (names.size() < count && in.FindBytes(beginning)) {
    in.Skip(kTags);
    if (!in.StartsWith(kTextMarker)) break;
    names.push_back(in.ReadCString());
  }
  return names;
}
