#include "objects/appearance/Appearance.h"

#include <algorithm>

namespace {

// Into an array of the host's.
template <std::size_t N>
READER_RES Fill(double* out, const std::array<double, N>& values) {
  if (!out) return READER_RES_FAILED;
  std::copy(values.begin(), values.end(), out);
  return READER_RES_OK;
}

}  // namespace

template <class Use>
READER_RES CTexture::WithMapping(std::initializer_list<std::uint32_t> types, Use use) const {
  return Guarded([&] {
    if (!image_.mapping || version_ < 3801) return READER_RES_NOT_AVAILABLE;
    if (version_ < 4700) return READER_RES_NOT_IN_VERSION;
    const bool fits = types.size() == 0 || std::count(types.begin(), types.end(), image_.mapping->type) > 0;
    return fits ? use(*image_.mapping) : READER_RES_NOT_AVAILABLE;
  });
}

READER_RES CTexture::GetMappingType(std::uint32_t* type) {
  return WithMapping({}, [&](auto& mapping) { return HandOut(type, mapping.type); });
}
READER_RES CTexture::GetMappingPair(double pair[2]) {
  return WithMapping({2, 4}, [&](auto& mapping) { return Fill(pair, mapping.pair); });
}
READER_RES CTexture::GetRepeatCounts(double* first, double* second) {
  return WithMapping({}, [&](auto& mapping) {
    constexpr double kHalfTurn = 3141.592653;
    const auto& [u, v] = image_.scale;
    return mapping.type == 6 ? HandOut(first, second, {kHalfTurn / u, kHalfTurn / (2 * v)})
                             : HandOut(first, second, {1000.0 / u, 1000.0 / v});
  });
}
READER_RES CTexture::GetMappingPair5(double* first, double* second) {
  return WithMapping({5}, [&](auto& mapping) { return HandOut(first, second, mapping.pair5); });
}
READER_RES CTexture::GetMappingPair6(double* first, double* second) {
  return WithMapping({6}, [&](auto& mapping) { return HandOut(first, second, mapping.pair6); });
}
READER_RES CTexture::GetBlendMode(std::uint32_t* mode) {
  return WithMapping({}, [&](auto& mapping) {
    const std::uint32_t known = mapping.blendCode - 69u;
    return HandOut(mode, std::min(known, 3u));
  });
}
READER_RES CTexture::GetVector1(double vector[3]) {
  return WithMapping({}, [&](auto& mapping) { return Fill(vector, mapping.vector1); });
}
READER_RES CTexture::GetVector2(double vector[3]) {
  return WithMapping({}, [&](auto& mapping) { return Fill(vector, mapping.vector2); });
}

CAppearance::CAppearance(std::recursive_mutex& lock, Appearance appearance)
    : HostObject(lock), value_(std::move(appearance)) {
  if (value_.texture) texture_.emplace(lock, *value_.texture, value_.version);
}

READER_RES CAppearance::GetColor(double** color) { return Give(color, Fractions(value_.colour)); }
READER_RES CAppearance::GetSecondaryColor(double** color) {
  return value_.secondaryColour ? Give(color, Fractions(*value_.secondaryColour)) : READER_RES_NOT_AVAILABLE;
}

READER_RES CAppearance::Optional(int index, double* value) const {
  const double stored = value_.optionalValues[index];
  return stored == -1 ? READER_RES_NOT_AVAILABLE : Give(value, stored);
}

READER_RES CAppearance::GetName(WideChar** name) {
  return Guarded([&] {
    if (name) *name = nullptr;
    if (value_.name && value_.name->empty()) return READER_RES_NOT_IN_VERSION;
    return value_.name ? HandOut(name, *value_.name) : READER_RES_NOT_AVAILABLE;
  });
}
