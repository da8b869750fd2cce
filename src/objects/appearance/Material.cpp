#include "objects/appearance/Material.h"

READER_RES CMaterialProperty::Value(std::string_view keyword, double* value) const {
  constexpr double kNotSet = -1;
  const auto found = material_.values.find(keyword);
  const double stored = found == material_.values.end() ? kNotSet : found->second;
  const READER_RES result = HandOut(value, stored);
  if (result != READER_RES_OK || stored != kNotSet) return result;
  return material_.isKnown && keyword != "DENS" ? READER_RES_NOT_AVAILABLE : READER_RES_NOT_LOADED;
}

READER_RES CMaterialProperty::Text(const std::optional<std::u16string>& text, WideChar** out) const {
  return Guarded([&] { return text ? HandOut(out, *text) : READER_RES_NOT_LOADED; });
}

READER_RES CMaterialProperty::GetPropertyCount(std::uint32_t* count) {
  return material_.properties.empty() ? material_.result : HandOut(count, material_.properties.size());
}

READER_RES CMaterialProperty::GetProperty(std::int32_t index, std::uint32_t* key, double* value) {
  return At(material_.properties, index, [&](const auto& property) {
    return value && HandOut(key, property.first) == READER_RES_OK ? HandOut(value, property.second)
                                                                  : READER_RES_FAILED;
  });
}
