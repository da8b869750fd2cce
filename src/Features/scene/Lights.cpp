/*
 * Reads a light in two forms that share their shine and their place: in a model the tail of a
 * feature stands before the shine, in a display list a name stands behind it. The record classes
 * call ReadModelLight just to move the stream on and drop the light that it returns.
 */
#include "Features/scene/Lights.h"

#include "Features/looks/Colour.h"
#include "archive/Archive.h"
#include "archive/LayoutText.h"

namespace {

Light ReadShine(CDataParser& in, LightKind kind) {
  Light light;
  for (double* value : {&light.ambient, &light.brightness, &light.specularity}) in.Read(value);
  light.colour = Fractions(ReadColour(in));
  // Both flags are stored inverted, so 0 sets them. An ambient light has the second flag in word
  // 2, the other kinds in word 1.
  const auto words = in.Read<std::array<std::uint32_t, 4>>();
  light.isOn = words[0] == 0;
  light.flag = words[kind == LightKind::Ambient ? 2 : 1] == 0;
  in.Pass("str");
  return light;
}

// Takes 4 bytes up to version 3100, 12 up to 4400 and 36 above.
constexpr Layout kBeforePlace = "u32 [>3100 skip8] [>4400 skip24]";

void ReadPlace(CDataParser& in, LightKind kind, Light& light) {
  // These kinds store no place, so the position keeps its zeros.
  if (kind == LightKind::Ambient || kind == LightKind::Sun) return;
  in.Read(&light.position);
  if (kind == LightKind::Directional) return in.Pass("[>4400 f64]");
  if (kind == LightKind::Point) return in.Pass("[>4400 f64 u32 f64*2]");
  in.Read(&light.target);
  in.Read(&light.coneAngle);
  in.Read(&light.falloff);
  in.Pass("f64 [>4400 f64*2 u32 f64*2]");
}

template <LightKind kKind>
void ReadLight(su_CArchive& in) {
  in.Pass("feature");
  ReadModelLight(in, kKind);
  // ReadModelLight stops before these fields, so whoever calls it directly for a sun is left in
  // front of them.
  if (kKind == LightKind::Sun) in.Pass("f64*13 obj skip20 [>7000 f64*2]");
}

constexpr RecordClass kLightsRows[] = {
    {"moAmbientLight_c", "", Create<ReadBy<ReadLight<LightKind::Ambient>>>},
    {"moDirectionLight_c", "", Create<ReadBy<ReadLight<LightKind::Directional>>>},
    {"moPointLight_c", "", Create<ReadBy<ReadLight<LightKind::Point>>>},
    {"moSpotLight_c", "", Create<ReadBy<ReadLight<LightKind::Spot>>>},
    {"moSunLight_c", "", Create<ReadBy<ReadLight<LightKind::Sun>>>},
    {"moEnvFolder_c", "feature folder [>4400 obj*2] [>7000 [<15000 {u32: str skip144}]]"},
};
const RecordFamily kLightsFamily(kLightsRows);

}  // namespace

Light ReadModelLight(CDataParser& in, LightKind kind) {
  in.Pass("featuretail [>4400 u32]");
  Light light = ReadShine(in, kind);
  in.Pass(kBeforePlace);
  ReadPlace(in, kind, light);
  return light;
}

Light ReadDrawnLight(CDataParser& in, LightKind kind) {
  Light light = ReadShine(in, kind);
  light.name = in.ReadCString();
  in.Pass(kBeforePlace);
  in.Pass("[>4400 u32]");  // the id of its feature
  ReadPlace(in, kind, light);
  return light;
}
