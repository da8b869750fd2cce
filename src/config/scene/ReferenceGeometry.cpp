#include "config/scene/ReferenceGeometry.h"

#include <algorithm>
#include <functional>

#include "archive/LayoutText.h"
#include "archive/StoredTag.h"
#include "config/Config.h"
#include "config/features/FeatureHead.h"
#include "config/features/FeatureSearch.h"
#include "platform/Lookup.h"

namespace {

using Names = std::vector<std::u16string>;

constexpr int kStandardPlanes = 3;

// The lightweight data list features by kind: a count, and for each one the name of its class and its own.
template <class ReadName>
std::optional<Names> ListedNames(CDataParser in, std::string_view list, std::u16string_view className,
                                 ReadName read) {
  const std::int16_t count = FindList(in, list) ? in.Read<std::int16_t>() : 0;
  Names names;
  in.Times(count, [&] {
    if (!in.FindCString(className)) in.Fail();
    in.Skip(2 * std::ssize(className));
    names.push_back(std::invoke(read, in));
  });
  return in ? std::optional(names) : std::nullopt;
}

Names PlaneNames(CDataParser lightweight) {
  return ListedNames(lightweight, "moLWPlaneNodeData_c", u"moRefPlane_c", &CDataParser::ReadCString)
      .value_or(Names());
}

// The axes of connection points count only where there are others.
Names AxisNames(CDataParser lightweight) {
  auto axes = ListedNames(lightweight, "moLWAxisNodeData_c", u"moRefAxis_c", &CDataParser::ReadCString);
  if (!axes || axes->empty()) return {};
  const auto more = ListedNames(lightweight, "moLWCPointNodeData_c", u"moConnectionPoint_c", [](auto& in) {
    in.Pass("str skip132");
    return in.ReadCString();
  });
  if (!more) return {};
  axes->insert(axes->end(), more->begin(), more->end());
  return *axes;
}

// The scene, which lies before the planes in old documents, may hold planes of its own. Where the class was
// named for another record, the lightweight data know the name of the first plane.
std::optional<CDataParser> FindFirstPlane(const FeatureSearch& features, const Names& listed) {
  CDataParser in = features.Data();
  in.FindClassHeader("moEnvFolder_c");
  if (const auto first = FindFirstFeature(in, "moRefPlane_c")) return first;
  const FeatureRecords named = listed.empty() ? FeatureRecords() : features.Named({listed.front()});
  return named.empty() ? std::nullopt : std::optional<CDataParser>(named.front());
}

// The second plane follows the first, and shows the tags by which all others are found.
Listed<RefPlane> ReadPlanesByTags(CDataParser in, RefPlane first) {
  CDataParser name = in;
  PassTag(name);
  if (!PassTag(name) || !name.StartsWith(kTextMarker)) return {READER_RES_FAILED};
  const std::int64_t tags = name.Position() - in.Position();
  const Bytes beginning = in.Rest().first(tags + sizeof kTextMarker);

  std::vector<RefPlane> planes{std::move(first)};
  while (in.FindBytes(beginning)) {
    in.Skip(tags);
    RefPlane plane = ReadRefPlane(in, planes.size() < kStandardPlanes);
    if (in && !plane.isCopy) planes.push_back(std::move(plane));
  }
  return {planes.size() < kStandardPlanes ? READER_RES_FAILED : READER_RES_OK, planes};
}

Listed<RefPlane> ReadPlanesByNames(const FeatureSearch& features, std::u16string_view first, Names standard) {
  const std::optional<FeatureRecords> records = features.OfSameType(first);
  if (!records) return {READER_RES_READ_FAILED};
  if (standard.size() > kStandardPlanes) standard.resize(kStandardPlanes);
  Listed<RefPlane> planes;
  for (CDataParser in : *records) {
    const bool isStandard = IsAmong(CDataParser(in).ReadCString(), standard);
    RefPlane plane = ReadRefPlane(in, isStandard);
    if (in && !plane.isCopy) planes.items.push_back(std::move(plane));
  }
  return planes;
}

}  // namespace

ReferenceFeature ReadReferenceFeature(CDataParser& in) {
  return ReadReferenceFeature(in, ReadFeatureHead(in));
}

RefPlane ReadRefPlane(CDataParser& in, bool isStandard) {
  const ReferenceFeature feature = ReadReferenceFeature(in);
  if (!feature.isCopy && PassTag(in)) return {feature, ReadPlaneData(in, isStandard)};
  return {feature, {.offset = isStandard ? std::optional(Vector{}) : std::nullopt}};
}

RefAxis ReadRefAxis(CDataParser& in) {
  RefAxis axis{ReadReferenceFeature(in)};
  if (!PassTag(in)) return axis;
  in.Read(&axis.start);
  in.Read(&axis.end);
  return axis;
}

// It is a sketch with one point.
std::optional<Origin> ReadOrigin(CSolidWorksDoc& root, std::int32_t configId) {
  auto in = FindFirstFeature(FeatureSearch(root, configId).Data(), "moOriginProfileFeature_c");
  if (!in) return std::nullopt;
  FeatureHead head = ReadFeatureHead(*in);
  Origin origin{std::move(head.name), head.id};
  in->Pass("featuretail [>1950 u32] [>2200 u32] [>2500 u16] [>3400 u32]");
  if (!PassTag(*in) || in->Read<std::uint32_t>() == 0) return origin;
  PassWithTags(*in, "skip39 [<3800 obj] [>3800 skip8] skip10 [>=2800 u8] [>3400 f64] [>10000 f64] u16");
  in->Read(&origin.point[0]);
  in->Read(&origin.point[1]);
  return origin;
}

Listed<RefPlane> ReadRefPlanes(CSolidWorksDoc& root, std::int32_t configId) {
  const FeatureSearch features(root, configId);
  if (features.Data().Size() == 0) return {READER_RES_FAILED};
  const Names listed = PlaneNames(root.Get<CConfig>(configId).Data(StreamKind::LightweightData));
  std::optional<CDataParser> in = FindFirstPlane(features, listed);
  if (!in) return {READER_RES_READ_FAILED};
  RefPlane first = ReadRefPlane(*in, true);
  if (in->Spent() || first.isCopy) return {};
  if (PeekStoredTag(*in)) return ReadPlanesByTags(*in, std::move(first));
  return ReadPlanesByNames(features, first.name, listed);
}

Listed<RefAxis> ReadRefAxes(CSolidWorksDoc& root, std::int32_t configId) {
  const FeatureSearch features(root, configId);
  if (features.Data().Size() == 0) return {READER_RES_FAILED};
  const Names names = AxisNames(root.Get<CConfig>(configId).Data(StreamKind::LightweightData));
  auto records = names.empty() ? features.OfClass("moRefAxis_c") : features.Named(names);
  if (!records || (names.empty() && records->empty())) return {READER_RES_FAILED};
  std::ranges::sort(*records, {}, &CDataParser::Position);
  Listed<RefAxis> axes;
  for (CDataParser in : *records) axes.items.push_back(ReadRefAxis(in));
  return axes;
}

Listed<ReferenceFeature> ReadRefPoints(CSolidWorksDoc& root, std::int32_t configId) {
  const std::optional<FeatureRecords> records = FeatureSearch(root, configId).OfClass("moRefPoint_c");
  if (!records) return {READER_RES_FAILED};
  Listed<ReferenceFeature> points;
  for (CDataParser in : *records) points.items.push_back(ReadReferenceFeature(in));
  return points;
}
