#include "display/meshes/MeshFeatures.h"

#include <cmath>
#include <set>

#include "Features/looks/VisualProperties.h"
#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "config/Header.h"
#include "config/features/FeatureSearch.h"
#include "document/SolidWorksDoc.h"
#include "platform/Lookup.h"
#include "platform/Text.h"

void FacetColours::Paint(std::int64_t first, std::int64_t count, std::uint32_t colour) {
  const std::optional<std::uint32_t> behind = Of(first + count);
  from_.erase(from_.lower_bound(first), from_.lower_bound(first + count));
  from_[first] = colour;
  from_[first + count] = behind;
}

std::optional<std::uint32_t> FacetColours::Of(std::int64_t facet) const {
  const auto next = from_.upper_bound(facet);
  return next == from_.begin() ? std::nullopt : std::prev(next)->second;
}

namespace {

// Which numbers a vertex, a triangle or a run of triangles has.
enum Has : std::uint32_t {
  kPosition = 0x1,
  kNormal = 0x2,
  kColour = 0x8,
  kTwoParameters = 0x200,
  kThreeParameters = 0x400,
};

constexpr std::int64_t kBeforeFlags = 12;

MeshPoint ReadPoint(CDataParser& in) {
  const auto [x, y, z] = in.Read<std::array<double, 3>>();
  return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)};
}

// It is stored as one number: blue * 256 + green + red / 256.
std::uint32_t ReadPackedColour(CDataParser& in) {
  const auto packed = in.Read<double>();
  if (!(std::abs(packed) < 0x1p31)) return 0;
  const double whole = std::floor(packed);
  return (static_cast<std::uint32_t>(static_cast<std::int64_t>(whole)) & 0xFFFF) << 8 |
         static_cast<std::uint32_t>((packed - whole) * 256);
}

class ItemReader {
 public:
  explicit ItemReader(CDataParser& in) : in_(in) {}

  MeshItem Read() && {
    in_.Skip(8);
    item_.box = in_.ReadBytes(10 * sizeof(double));
    in_.Read(&item_.number);
    in_.Pass("str*2 skip20 f64*2 str*2 u32*3 [>13000 u32] u32*2 [>12000 u32] u32 {u32: f64}");
    in_.Times(in_.Read<std::int32_t>(), [&] { ReadVertex(); });
    item_.vertexNormals = normals_.size();
    in_.Skip(12);
    item_.isIndexList = in_.Read<std::int32_t>() != -1;
    item_.isIndexList ? ReadIndexList() : ReadFacets();
    in_.Pass("skip12 f64 [>10000 u32] [>13000 u32]");
    in_.Times(in_.Read<std::int32_t>(), [&] { ReadRun(); });
    in_.Times(in_.Read<std::int32_t>(), [&] {
      if (PassTag(in_)) ReadVisualProperties(in_);
    });
    item_.mesh.vertices = Strided(std::move(vertices_));
    item_.mesh.normals = Strided(std::move(normals_));
    return std::move(item_);
  }

 private:
  void ReadVertex() {
    in_.Skip(kBeforeFlags);
    const auto has = in_.Read<std::uint32_t>();
    const std::int64_t count = in_.Read<std::uint32_t>();
    CDataParser numbers = in_;
    if (has & kPosition) vertices_.push_back(ReadPoint(numbers));
    if (has & kNormal) normals_.push_back(ReadPoint(numbers));
    in_.Skip(8 * count);
  }

  void ReadIndexList() {
    in_.Skip(8);
    const std::int64_t count = std::max(0, in_.Read<std::int32_t>());
    item_.mesh.triangles = Strided<MeshTriangle>(in_.ReadBytes(4 * count));
    in_.Pass("{u32: u32} a:u32 [>15000 {a: u32}] [>10000 u32*4]");
  }

  void ReadFacets() {
    in_.Pass("u32*3 [>15000 {u32: u32 {u32: f64}} {u32: skip12} {u32: u32 str}] [>10000 [<=15000 skip12]]");
    std::vector<MeshTriangle> triangles;
    in_.Times(in_.Read<std::int32_t>(),
              [&] { triangles.push_back(ReadFacet(static_cast<std::uint32_t>(triangles.size()))); });
    item_.mesh.triangles = Strided(std::move(triangles));
  }

  MeshTriangle ReadFacet(std::uint32_t index) {
    in_.Skip(4 + kBeforeFlags);
    const auto has = in_.Read<std::uint32_t>();
    in_.Skip(4);
    if (has & kNormal) {
      normals_.push_back(ReadPoint(in_));
      item_.facetsWithNormal.push_back(index);
    } else if (has & kColour) {
      item_.colours.Paint(index, 1, ReadPackedColour(in_));
    }
    in_.Skip(has & kTwoParameters ? 16 : has & kThreeParameters ? 24 : 0);
    MeshTriangle triangle;
    for (std::uint32_t& corner : triangle) {
      corner = in_.Read<std::uint32_t>();
      in_.Skip(kBeforeFlags + 4);
      in_.Skip(std::int64_t{8} * std::max(0, in_.Read<std::int32_t>()));
    }
    return triangle;
  }

  void ReadRun() {
    in_.Pass("u32 f64*10 skip12");
    const bool hasColour = in_.Version() > 11000 && in_.Peek<std::uint32_t>() == kColour;
    if (hasColour) in_.Skip(8);
    const std::uint32_t colour = ReadPackedColour(in_);
    in_.Pass("u32 str*2 u32");
    if (const auto count = in_.Read<std::int32_t>(); count != 0) {
      const std::int64_t stretches = in_.Read<std::uint32_t>();
      const auto first = in_.Read<std::int32_t>();
      if (in_.Version() > 15000 && stretches != 0) in_.Skip(8 * (stretches - 1));
      if (hasColour && count > 0) item_.colours.Paint(first, count, colour);
    }
    in_.Skip(4);
  }

  CDataParser& in_;
  MeshItem item_;
  std::vector<MeshPoint> vertices_;
  std::vector<MeshPoint> normals_;
};

// Streams are called "Config-2-Mesh-7" after the feature's id, or "Config-2Mesh1" after its name. 0 for those
// of other configurations.
std::int32_t FeatureOf(std::u16string_view name, CSolidWorksDoc& root, std::int32_t configId) {
  const std::u16string lower = LowerAscii(name);
  const std::u16string number = u'-' + ToWide(configId);
  if (Contains(lower, u"config" + number + u"-mesh")) return ParseInt(name.substr(name.rfind(u'-') + 1));
  if (root.Version() >= 11000 || !Contains(lower, u"config" + number)) return 0;
  const HeaderObject* feature =
      root.Get<CHeader>(configId).Find(name.substr(name.find(number) + number.size()));
  return feature ? feature->id : 0;
}

std::map<std::int32_t, MeshContainer> ReadContainers(CSolidWorksDoc& root, std::int32_t configId,
                                                     const std::vector<MeshFeature>& features) {
  std::vector<std::u16string> names;
  for (const MeshFeature& feature : features) {
    if (const HeaderObject* named = root.Get<CHeader>(configId).Find(feature.id))
      names.push_back(named->name);
  }
  const FeatureSearch search(root, configId);
  if (names.empty() || !search.HasClass("moMeshFeatureContainer_c")) return {};
  std::map<std::int32_t, MeshContainer> containers;
  for (const FeatureRecord& record : search.Named(names)) {
    MeshContainer container = ReadMeshContainer(record);
    containers.emplace(container.id, std::move(container));
  }
  return containers;
}

// The flags of the whole count before those of its bodies.
void Identify(MeshItem& item, const MeshContainer& container) {
  if (container.bodyIds.contains(item.number)) item.id = container.bodyIds.at(item.number);
  item.flags = Lookup(container.flags, container.id);
  if (!item.flags.flag && !item.flags.isSuppressed) item.flags = Lookup(container.flags, item.id);
}

}  // namespace

std::vector<MeshItem> ReadMeshItems(CDataParser& in, std::int32_t featureId) {
  std::vector<MeshItem> items;
  const auto count = in.Read<std::int32_t>();
  // Items are made just before their feature. Some ids may be left out, which only the container tells.
  std::int64_t id = std::int64_t{featureId} - count;
  in.Times(count, [&] {
    MeshItem item = ItemReader(in).Read();
    item.id = static_cast<std::int32_t>(id++);
    if (in && item.mesh.UsedVertices() <= item.mesh.vertices.size()) items.push_back(std::move(item));
  });
  in.Skip(8);  // the last number and the id of the feature
  return items;
}

std::vector<MeshFeature> ReadMeshFeatures(CSolidWorksDoc& root, std::int32_t configId) {
  if (root.Version() <= 9000) return {};
  std::vector<MeshFeature> features;
  std::set<std::int32_t> seen{0};
  for (const Stream* stream : root.Streams().All(StreamKind::MeshData)) {
    const std::int32_t id = FeatureOf(stream->Name(), root, configId);
    if (!seen.insert(id).second) continue;
    CDataParser in = stream->Parser();
    if (in.Peek<std::uint32_t>() != 0) features.push_back({id, ReadMeshItems(in, id)});
  }
  const auto containers = ReadContainers(root, configId, features);
  for (MeshFeature& feature : features) {
    for (MeshItem& item : feature.items) Identify(item, Lookup(containers, feature.id));
  }
  return features;
}
