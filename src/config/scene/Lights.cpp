#include "config/scene/Lights.h"

#include "config/features/FeatureHead.h"
#include "config/features/FeatureSearch.h"

namespace {

std::string_view ClassOf(LightKind kind) { return kLightClasses[static_cast<int>(kind)]; }

// The folder of the scene holds it.
Listed<Light> ReadAmbientLight(CDataParser in) {
  if (!in.FindClassHeader("moEnvFolder_c")) return {READER_RES_READ_FAILED};
  const std::optional<CDataParser> record = FindFirstFeature(in, ClassOf(LightKind::Ambient));
  if (!record) return {READER_RES_FAILED};
  return {READER_RES_OK, {ReadLight(*record, LightKind::Ambient)}};
}

}  // namespace

Light ReadLight(CDataParser in, LightKind kind) {
  std::u16string name = ReadFeatureHead(in).name;
  Light light = ReadModelLight(in, kind);
  light.name = std::move(name);
  return light;
}

Listed<Light> ReadLights(CSolidWorksDoc& root, std::int32_t configId, LightKind kind) {
  const FeatureSearch features(root, configId, StreamKind::Config);
  if (features.Data().Size() == 0) return {READER_RES_FAILED};
  if (kind == LightKind::Ambient) return ReadAmbientLight(features.Data());
  const std::optional<FeatureRecords> records = features.OfClass(ClassOf(kind));
  if (!records) return {READER_RES_FAILED};
  Listed<Light> lights;
  for (const CDataParser& in : *records) lights.items.push_back(ReadLight(in, kind));
  return lights;
}
