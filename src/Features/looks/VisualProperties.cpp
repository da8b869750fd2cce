#include "Features/looks/VisualProperties.h"

#include "archive/LayoutText.h"
#include "archive/Names.h"

namespace {

Texture ReadTexture(CDataParser& in) {
  Texture texture;
  in.Read(&texture.scale);
  in.Read(&texture.carried);
  in.Read(&texture.angle);
  texture.path = CutName(in.ReadCString());
  in.Skip(2);
  in.Read(&texture.mode);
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
  if (in.Version() <= 4400) {
    in.Pass("[>4100 skip24]");
    return data;
  }
  in.Read(&data.optionalValues[0]);
  in.Skip(20);
  in.Read(&data.mapping6);
  data.path = CutName(in.ReadCString());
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

}  // namespace

VisualProperties ReadVisualProperties(CDataParser& in) {
  VisualProperties look;
  look.version = in.Version();
  in.Read(&look.colour);
  in.Skip(8);
  look.materialName = in.ReadCString();
  look.path = CutName(in.ReadCString());
  in.Read(&look.lighting);
  if (in.Version() >= 2360 && in.Read<std::uint32_t>() != 0) look.texture = ReadTexture(in);
  in.Pass("[>=2389 u32*5] [>=2566 str] [>3400 u32]");
  if (in.Version() > 3870 && in.Read<std::uint32_t>() != 0) look.appearance = ReadAppearanceData(in);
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
