/*
 * Turns the stored look of a body or face into the form that callers use, in two stages.
 * ReadVisualProperties moves through the record in its stored order, with version tests for fields
 * that came later, and fills the optional texture and appearance data. MakeAppearance then reads
 * nothing from the record: it starts from the plain colour and texture and lets the appearance
 * data, if there is any, override them.
 */
#include "Features/VisualProperties.h"

#include <algorithm>

#include "platform/File.h"
#include "platform/Path.h"

namespace {

Texture ReadTexture(CDataParser& in) {
  Texture texture;
  in.Read(&texture.scale);
  in.Read(&texture.carried);
  in.Read(&texture.angle);
  texture.path = in.ReadCString();
  in.Skip(2);
  in.Read(&texture.mode);
  // This limit includes 3870, while the appearance block further down starts only above it.
  if (in.Version() >= 3870) in.Read(&texture.mappingPair);
  in.Pass("[>14000 skip4]");
  return texture;
}

AppearanceData ReadAppearanceData(CDataParser& in) {
  AppearanceData data;
  in.Skip(8);
  data.label = in.ReadCString();
  in.Read(&data.mappingType);
  in.Read(&data.colour);
  in.Read(&data.directions);
  in.Pass("[>4100 u32]");
  // Older data ends here, so the fields below keep the values that AppearanceData starts with.
  if (in.Version() <= 4400) {
    in.Pass("[>4100 skip24]");
    return data;
  }
  in.Read(&data.optionalValues[0]);
  in.Skip(20);
  in.Read(&data.mapping6);
  data.path = in.ReadCString();
  in.Read(&data.secondaryColour);
  in.Read(&data.optionalValues[1]);
  in.Pass("u32 str skip8");
  in.Read(&data.optionalValues[2]);
  in.Read(&data.blendCode);
  in.Skip(35);
  in.Read(&data.mappingPair);
  in.Pass("skip12 [>5000 u32*2 str u32] [>13000 str*3 skip92]");
  return data;
}

// The lowest byte comes first and the top byte is dropped: 0x00336699 becomes 0x99, 0x66, 0x33.
Appearance::Colour ToColour(std::uint32_t word) {
  return {static_cast<std::uint8_t>(word), static_cast<std::uint8_t>(word >> 8),
          static_cast<std::uint8_t>(word >> 16)};
}

// Copies exactly N floats, so the pointer must have that many behind it.
template <std::size_t N>
std::array<double, N> Widen(const float* values) {
  std::array<double, N> wide;
  std::copy_n(values, N, wide.begin());
  return wide;
}

std::u16string FindImage(const std::u16string& path, std::u16string_view documentPath) {
  // A bare file name, a document without a folder and a path that exists are returned as they are.
  if (FolderOf(path).empty() || FolderOf(documentPath).empty() || Exists(path)) return path;
  // Nothing is put between folder and name, so this relies on FolderOf keeping the separator at
  // its end.
  const std::u16string beside = std::u16string(FolderOf(documentPath)).append(FileNameOf(path));
  return Exists(beside) ? beside : path;
}

}  // namespace

VisualProperties ReadVisualProperties(CDataParser& in) {
  VisualProperties look;
  in.Read(&look.colour);
  in.Skip(8);
  look.materialName = in.ReadCString();
  look.path = in.ReadCString();
  in.Read(&look.lighting);
  // The version is tested first, since an older record has no such word and reading it would shift
  // the rest.
  if (in.Version() >= 2360 && in.Read<std::uint32_t>() != 0) look.texture = ReadTexture(in);
  in.Pass("[>=2389 u32*5] [>=2566 str] [>3400 u32]");
  if (in.Version() > 3870 && in.Read<std::uint32_t>() != 0) look.appearance = ReadAppearanceData(in);
  // In each entry of the last list, a says what follows: a number for 0 or 1, a string for 2.
  in.Pass("[>13000 str] [>14000 ?u32(skip104 str skip26)] {u32: a:u32 ?a=0(u32) ?a=1(u32) ?a=2(str)}");
  if (in.Version() >= 2860) {
    in.Pass("str");
    in.Read(&look.usesAppearance);
  }
  in.Pass("[>=2900 u32] [>=2902 str] [>3400 u32*2]");
  if (in.Version() > 5000) in.Read(&look.lastWord);
  in.Pass("[>9000 u32] [>10000 u32]");
  return look;
}

Appearance MakeAppearance(const VisualProperties& look, std::int32_t version,
                          std::u16string_view documentPath) {
  Appearance appearance{.colour = ToColour(look.colour), .lighting = look.lighting, .path = look.path};
  appearance.version = version;
  if (look.texture) {
    const Texture& texture = *look.texture;
    appearance.texture = {.path = FindImage(texture.path, documentPath),
                          .angle = texture.angle,
                          .scale = texture.scale,
                          .flag = texture.mode == 1};
  }
  if (version > 4400) appearance.optionalValues = {};
  if (!look.appearance) return appearance;

  const AppearanceData& data = *look.appearance;
  appearance.colour = ToColour(data.colour);
  // Up to version 4400 the name is present but empty; above that it is absent unless the path has
  // a folder.
  appearance.name.emplace();
  if (version > 4400) {
    appearance.secondaryColour = ToColour(data.secondaryColour);
    appearance.optionalValues = Widen<3>(data.optionalValues.data());
    appearance.name.reset();
    if (!FolderOf(data.path).empty()) {
      const std::u16string_view name = FileNameOf(data.path);
      appearance.name = name.substr(0, name.size() - ExtensionOf(name).size());
    }
  }
  if (appearance.texture) {
    // Types 2 and 4 take the pair from the appearance data, others from the texture itself. That
    // is there, because appearance.texture is filled above from look.texture.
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
