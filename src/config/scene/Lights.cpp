#include "config/scene/Lights.h"

#include "config/features/FeatureHead.h"
#include "config/features/FeatureSearch.h"

namespace {

constexpr std::string_view kClasses[] = {"moAmbientLight_c", "moDirectionLight_c", "moPointLight_c",
                                         "moSpotLight_c"};

// The folder of the scene holds it.
Listed<Light> ReadAmbientLight(CDataParser in) {
  if (!in.FindClassHeader("moEnvFolder_c")) return {READER_RES_READ_FAILED};
  const std::optional<CDataParser> record = FindFirstFeature(in, kClasses[0]);
  if (!record) return {READER_RES_FAILED};
  return {READER_RES_OK, {ReadLight(*record, LightKind::Ambient)}};
}

}  // namespace

Light ReadLight(CDataParser in, LightKind kind) {
  Light light{ReadFeatureHead(in).name};
  in.Pass("[>3800 u32*2] [>4400 u32] [>9000 u32]");
  for (double* value : {&light.ambient, &light.brightness, &light.specularity}) in.Read(value);
  light.colour = ReadColour(in);
  in.Skip(1);
  const auto words = in.Read<std::array<std::uint32_t, 4>>();
  light.isOn = words[0] == 0;
  light.flag = words[kind == LightKind::Ambient ? 2 : 1] == 0;
  if (kind == LightKind::Ambient) return light;
  in.Pass("str u32*3 [>4400 skip24]");
  in.Read(&light.position);
  if (kind != LightKind::Spot) return light;
  in.Read(&light.target);
  in.Read(&light.coneAngle);
  in.Read(&light.falloff);
  return light;
}

Listed<Light> ReadLights(CSolidWorksDoc& root, std::int32_t configId, LightKind kind) {
  const FeatureSearch features(root, configId, StreamKind::Config);
  if (features.Data().Size() == 0) return {READER_RES_FAILED};
  if (kind == LightKind::Ambient) return ReadAmbientLight(features.Data());
  Listed<Light> lights;
  for (const CDataParser& in :
       features.OfClass(kClasses[static_cast<int>(kind)]).value_or(FeatureRecords())) {
    lights.items.push_back(ReadLight(in, kind));
  }
  return lights;
}

std::array<double, 3> ReadColour(CDataParser& in) {
  const auto [red, green, blue] = in.Read<std::array<std::uint8_t, 3>>();
  return {red / 255.0, green / 255.0, blue / 255.0};
}
