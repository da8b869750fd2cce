#include "display/meshes/MeshFlags.h"

#include "Features/Feature.h"
#include "Features/VisualProperties.h"
#include "archive/ClassNames.h"

namespace {

// From the state in a feature's head to the end of its record.
MeshFlags ReadEnd(CDataParser& in, Layout beforeFlag) {
  const bool isSuppressed = in.Read<std::uint32_t>() == 1;
  in.Pass("skip39 str skip60 {u32: u32}");
  in.Pass(beforeFlag);
  return {in.Read<std::uint32_t>() == 0, isSuppressed};
}

}  // namespace

std::map<std::int32_t, MeshFlags> ReadMeshFlags(CDataParser in) {
  std::map<std::int32_t, MeshFlags> all;
  const auto keep = [&](const FeatureHead& head, const MeshFlags& flags) {
    if (in) all.emplace(head.id, flags);
  };
  FeatureHead feature, body;
  in.Pass("str");
  ReadFeatureId(in, feature);
  in.Skip(6);
  in.Times(in.Read<std::int16_t>(), [&] {
    if (!PassTag(in)) in.Fail();
    if (PassTag(in)) in.Pass("str");
    ReadFeatureId(in, body);
    in.Skip(4);
    if (PassTag(in)) ReadVisualProperties(in);
    in.Skip(6);
    keep(body, ReadEnd(in, "skip122 f64*10 u32"));  // its box and its number
  });
  in.Skip(4);
  keep(feature, ReadEnd(in, "f64*10"));
  return all;
}
