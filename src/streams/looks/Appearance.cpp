#include "streams/looks/Appearance.h"

#include <algorithm>

#include "document/DocumentSearch.h"
#include "document/SolidWorksDoc.h"
#include "platform/Path.h"

namespace {

template <std::size_t N>
std::array<double, N> Widen(const float* values) {
  std::array<double, N> wide;
  std::copy_n(values, N, wide.begin());
  return wide;
}

}  // namespace

Appearance MakeAppearance(const VisualProperties& look, const CSolidWorksDoc& root) {
  const std::int32_t version = look.version;
  Appearance appearance{.colour = ToColour(look.colour), .lighting = look.lighting, .path = look.path};
  appearance.version = version;
  if (look.texture) {
    const Texture& texture = *look.texture;
    appearance.texture = {.path = FindImage(root, texture.path),
                          .angle = texture.angle,
                          .scale = texture.scale,
                          .flag = texture.mode == 1};
  }
  if (version > 4400) appearance.optionalValues = {};
  if (!look.appearance) return appearance;

  const AppearanceData& data = *look.appearance;
  appearance.colour = ToColour(data.colour);
  appearance.name.emplace();
  if (version > 4400) {
    appearance.secondaryColour = ToColour(data.secondaryColour);
    appearance.optionalValues = Widen<3>(data.optionalValues.data());
    appearance.name.reset();
    if (!FolderOf(data.path).empty()) appearance.name = StemOf(data.path);
  }
  if (appearance.texture) {
    const bool hasPair = data.mappingType == 2 || data.mappingType == 4;
    appearance.texture->mapping = {
        .type = data.mappingType,
        .blendCode = data.blendCode,
        .pair = hasPair ? Widen<2>(data.mappingPair.data()) : look.texture->mappingPair,
        .pair5 = {data.mapping6[0], data.mappingPair[1]},
        .pair6 = Widen<2>(data.mapping6.data()),
        .vector1 = Widen<3>(&data.directions[0]),
        .vector2 = Widen<3>(&data.directions[3])};
  }
  return appearance;
}
