/*
 * Makes the host's meshes, point clouds and entities from the scans of a part, and entities for
 * the named groups of their triangles. The constructor handles the scans and notes which groups
 * belong to each; GroupEntities uses that later, and calls Join to give a group its own small
 * mesh. Names, meshes and groups refer to stream_, so it must outlive these objects.
 */
#include "objects/meshes/Scanned.h"

#include <unordered_map>

#include "config/Config.h"

namespace {

// Triangles with a normal each.
std::shared_ptr<MeshShapes> AddTriangles(std::recursive_mutex& lock, const TriangleMesh& mesh,
                                         const Strided<std::uint32_t>& normalOf, MeshEntityRecord& record) {
  // Appending gives the offsets for this mesh: if 100 vertices are there already, its vertex 2
  // becomes 102.
  const std::uint32_t vertex = record.vertices.Append(mesh.vertices),
                      normal = record.normals.Append(mesh.normals);
  // Captures copies of the mesh and of normalOf, since Join passes local ones that are gone when a
  // shape is asked for.
  return std::make_shared<MeshShapes>(lock, mesh.triangles.size(), [=](std::uint32_t i) {
    const auto [a, b, c] = mesh.triangles[i];
    return MeshShape{{vertex + a, vertex + b, vertex + c},
                     {normal + (normalOf.size() == 0 ? i : normalOf[i])},
                     FacetRecord::PerFacet};
  });
}

// The points of a list that are asked for, in that order.
class UsedPoints {
 public:
  explicit UsedPoints(const Strided<MeshPoint>& all) : all_(all) {}

  // Numbers points in the order of their first use: asking for 7, 3 and 7 gives 0, 1 and 0, and
  // keeps two points.
  std::uint32_t IndexOf(std::uint32_t indexInAll) {
    const auto [found, isNew] = indices_.try_emplace(indexInAll, static_cast<std::uint32_t>(points.size()));
    if (isNew) points.push_back(all_[indexInAll]);
    return found->second;
  }

  std::vector<MeshPoint> points;

 private:
  const Strided<MeshPoint>& all_;
  std::unordered_map<std::uint32_t, std::uint32_t> indices_;
};

}  // namespace

ScannedObjects::ScannedObjects(CSolidWorksDoc& root, std::int32_t configId)
    : lock_(root.GetSession().lock), looks_(root, configId), stream_(root.Get<CSWNGREStream>()) {
  // Leaves groupsOfScans_ empty, so that groups still get entities later, but no triangles.
  if (stream_.scans.empty()) return;
  groupsOfScans_ = stream_.GroupsOfScans(root.Get<CConfig>(configId).Data(StreamKind::ResolvedFeatures));
  for (std::size_t i = 0; i < stream_.scans.size(); ++i) {
    const Scan& scan = stream_.scans[i];
    MeshEntityRecord record = Record(kMeshEntityScan, scan);
    if (scan.isPointCloud) {
      // A point cloud's entity has vertices but no data records.
      record.vertices.Append(scan.mesh.vertices);
      pointClouds.emplace_back(lock_, scan.mesh.vertices);
    } else {
      record.data.push_back({AddTriangles(lock_, scan.mesh, {}, record)});
      std::vector<CMesh::Group> groups;
      for (const std::size_t group : groupsOfScans_[i])
        groups.push_back({stream_.groups[group].facets, AppearanceOf(stream_.groups[group])});
      meshes.emplace_back(lock_, scan.mesh, record.appearance, std::move(groups));
    }
    entities.emplace_back(lock_, std::move(record));
  }
}

IAppearance* ScannedObjects::AppearanceOf(const ScanHead& head) const {
  // If the stream ends early, no appearance is looked up.
  return stream_.endsEarly ? nullptr : looks_.OfFeature(head.id);
}

MeshEntityRecord ScannedObjects::Record(MeshEntityKind kind, const ScanHead& head) const {
  // The name is read through a reference when asked for, so head must be an element of stream_ and
  // not a local copy.
  return {kind, head.id, [&head] { return head.name; }, AppearanceOf(head), {head.flag}};
}

void ScannedObjects::Join(const ScanGroup& group, const Scan& scan, MeshEntityRecord& record) const {
  record.groupId = scan.id;
  if (scan.isPointCloud) {
    // A group of a point cloud has a shape for each of its facets, but without indices, and its
    // groupIndices stay empty.
    const auto empty = [](std::uint32_t) { return MeshShape{.type = FacetRecord::PerFacet}; };
    record.data.push_back({std::make_shared<MeshShapes>(lock_, group.facets.size(), empty)});
    return;
  }
  UsedPoints vertices(scan.mesh.vertices), normals(scan.mesh.normals);
  std::vector<MeshTriangle> triangles;
  std::vector<std::uint32_t> normalOf;
  for (std::size_t i = 0; i < group.facets.size(); ++i) {
    const std::uint32_t facet = record.groupIndices.emplace_back(group.facets[i]);
    // Renumbers the copy just added to triangles, and leaves the scan's own triangle as it is.
    for (std::uint32_t& corner : triangles.emplace_back(scan.mesh.triangles[facet]))
      corner = vertices.IndexOf(corner);
    // A scan has one normal per triangle, so the facet's number is also that of its normal. A
    // facet listed twice gives two triangles but one normal.
    normalOf.push_back(normals.IndexOf(facet));
  }
  // Takes the points out of both collectors, so this must follow the last IndexOf.
  const TriangleMesh mesh{Strided(std::move(vertices.points)), Strided(std::move(triangles)),
                          Strided(std::move(normals.points))};
  record.data.push_back({AddTriangles(lock_, mesh, Strided(std::move(normalOf)), record)});
}

// The named groups of triangles. Where several have one name, only the first gets triangles.
MeshEntities& ScannedObjects::GroupEntities() {
  if (groupEntities_) return *groupEntities_;
  std::vector<MeshEntityRecord> records;
  std::unordered_map<std::u16string_view, std::size_t> firstOfName;
  for (const ScanGroup& group : stream_.groups) {
    // Keeps the first index for a name. The size is taken before the record is added, so records
    // and stream_.groups have the same indices.
    firstOfName.emplace(group.name, records.size());
    records.push_back(Record(kMeshEntityGroup, group));
  }
  for (std::size_t i = 0; i < groupsOfScans_.size(); ++i) {
    for (const std::size_t index : groupsOfScans_[i]) {
      const ScanGroup& group = stream_.groups[index];
      // With the names A, B, A, group 2 finds index 0 and is passed over: its entity remains,
      // without triangles and with group id -1.
      if (firstOfName[group.name] == index) Join(group, stream_.scans[i], records[index]);
    }
  }
  auto made = std::make_unique<MeshEntities>();
  // Entities are made after all joins, because CMeshEntity makes its data objects from the record
  // in its constructor.
  for (MeshEntityRecord& record : records) made->emplace_back(lock_, std::move(record));
  // Stored only when complete, so that after an exception the next call starts again.
  return *(groupEntities_ = std::move(made));
}
