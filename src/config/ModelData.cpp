#include "config/ModelData.h"

#include <utility>

#include "archive/LayoutText.h"
#include "config/Config.h"
#include "config/Header.h"
#include "config/ModelStream.h"
#include "config/features/FeatureParameter.h"
#include "config/looks/OldLooks.h"

namespace {

BoxAndLooks ReadOfConfiguration(CSolidWorksDoc& root, std::int32_t configId) {
  return ReadBoxAndLooks(root.Get<NumberedStreams>(ConfigWithData(root, configId)),
                         root.Info().type == DocumentType::Part);
}

}  // namespace

BoxAndLooks ReadBoxAndLooks(const NumberedStreams& streams, bool isPart) {
  ModelStream stream(streams);
  if (const moModel_c* model = stream.Model(); model && model->hasBoxAndLooks)
    return {model->box, model->looks};
  moModel_c found;
  FindBoxAndLooks(streams.At(), streams.Index(), isPart, found);
  return {found.box, std::move(found.looks)};
}

std::optional<BoundingBox> ReadBoundingBox(CSolidWorksDoc& root, std::int32_t configId) {
  CDataParser in = root.Get<CConfig>(configId).OwnData(StreamKind::Config);
  if (!in.FindClassHeader("moTransRefPlaneData_c")) return {};
  if (const auto box = ReadFirstBox(in); box || root.Info().type == DocumentType::Part) return box;
  return ReadOfConfiguration(root, configId).box;
}

StoredLooks ReadStoredLooks(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() < 3400) return FindOldLooks(root.Get<CConfig>(configId).Data(StreamKind::Config));
  return ReadOfConfiguration(root, configId).looks;
}

std::set<std::uint32_t> ReadFeatureStamps(CSolidWorksDoc& root, std::int32_t configId) {
  std::set<std::uint32_t> stamps;
  for (const HeaderObject& object : root.Get<CHeader>(configId).Record().objects)
    stamps.insert(object.created);
  return stamps;
}

std::optional<double> ReadDensity(CDataParser in) {
  if (!in.FindClassHeader("moMaterial_c") || !PassTag(in)) return {};
  PassWithTags(in, "?obj(str) parameterhead");
  ReadFeatureParameter(in);
  double density = 0;
  return in.Read(&density) ? std::optional(density) : std::nullopt;
}
