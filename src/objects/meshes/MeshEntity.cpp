/*
 * Answers the host's questions about a mesh entity, its data and its shapes from the records they
 * were made with. A shape object knows only its position, and has its MeshShape made anew for each
 * question. Vertices and normals stay in the lists they came in and are joined into one array when
 * handed out. The host's calls reach the shapes through GetShape, which fills the array of shape
 * objects on first use.
 */
#include "objects/meshes/MeshEntity.h"

#include <numeric>

#include "objects/display/HandOutArrays.h"

// It finds its index from its own address within objects_: the object at data() + 2 is shape 2. So
// it works only as an element of that vector, and a copy held elsewhere would compute a wrong
// index.
class MeshShapes::CMeshEntityShape final : public IMeshEntityShape {
 public:
  explicit CMeshEntityShape(const MeshShapes& all) : all_(all) {}

  READER_RES GetVertexIndexCount(std::uint32_t* count) override {
    return With([&](const MeshShape& shape) { return HandOut(count, shape.vertices.size()); });
  }
  READER_RES GetVertexIndices(std::uint32_t** indices) override {
    return Tell(indices, &MeshShape::vertices);
  }
  READER_RES GetNormalIndexCount(std::uint32_t* count) override {
    return With([&](const MeshShape& shape) { return HandOut(count, shape.normals.size()); });
  }
  READER_RES GetNormalIndices(std::uint32_t** indices) override { return Tell(indices, &MeshShape::normals); }
  READER_RES GetShapeType(std::uint32_t* type) override { return Tell(type, &MeshShape::type); }
  READER_RES GetAppearance(IAppearance** it) override { return Tell(it, &MeshShape::appearance); }

 private:
  template <class Use>
  READER_RES With(Use use) const {
    const auto index = static_cast<std::uint32_t>(this - all_.objects_.data());
    // Takes the lock that the MeshShapes was given, as make_ may look up appearances in the
    // document.
    return Guarded([&] { return use(all_.make_(index)); }, &all_.lock_);
  }
  template <class Out, class Value>
  READER_RES Tell(Out* out, Value MeshShape::*member) const {
    return With([&](const MeshShape& shape) { return HandOut(out, shape.*member); });
  }

  const MeshShapes& all_;
};

MeshShapes::MeshShapes(std::recursive_mutex& lock, std::size_t count,
                       std::function<MeshShape(std::uint32_t)> make)
    : lock_(lock), count_(count), make_(std::move(make)) {}

MeshShapes::~MeshShapes() = default;

IMeshEntityShape* MeshShapes::operator[](std::size_t index) {
  // Filled in one step and not resized later, since the host may hold pointers to the elements.
  // The index is not checked here.
  if (objects_.empty()) objects_ = std::vector(count_, CMeshEntityShape(*this));
  return &objects_[index];
}

std::uint32_t MeshPoints::Append(const Strided<MeshPoint>& points) {
  lists_.push_back(points);
  // Gives the size from before the append: with 4 points held, adding 3 gives 4 and leaves 7.
  return static_cast<std::uint32_t>(std::exchange(size_, size_ + points.size()));
}

READER_RES MeshPoints::HandTo(float** coordinates) const {
  auto list = lists_.begin();
  std::size_t first = 0;
  // Moves forward through the lists and cannot go back, so it relies on being called with
  // ascending i. With lists of 4 and 3 points, i = 4 moves first to 4 and gives item 0 of the
  // second list. The loop also steps over empty lists.
  return HandOutMade(coordinates, size_, [&](std::size_t i) {
    while (i - first >= list->size()) first += list++->size();
    return (*list)[i - first];
  });
}

std::shared_ptr<MeshShapes> MeshEntityRecord::AddStrips(std::recursive_mutex& lock, const FacetRecord& face) {
  normals.Append(Strided<MeshPoint>(face.normals));
  // One entry more than there are strips, so that strip i ends where i + 1 starts. If the face
  // begins at vertex 10 and its lengths are 4 and 3, this holds 10, 14, 17, and strip 1 has the
  // indices 14, 15 and 16.
  std::vector<std::uint32_t> starts{vertices.Append(Strided<MeshPoint>(face.vertices))};
  const Strided<std::uint32_t> lengths(face.facets);
  for (std::size_t i = 0; i < lengths.size(); ++i) starts.push_back(starts.back() + lengths[i]);
  return std::make_shared<MeshShapes>(lock, lengths.size(), [starts = std::move(starts)](std::uint32_t i) {
    std::vector<std::uint32_t> indices(starts[i + 1] - starts[i]);
    std::iota(indices.begin(), indices.end(), starts[i]);
    // The same indices serve vertices and normals, so both lists of the record must have grown in
    // step.
    return MeshShape{indices, indices, FacetRecord::PerVertex};
  });
}

READER_RES CMeshEntityData::GetBoundingBox(double** box) {
  // Clears the pointer first, so that the host has null when there is no box.
  HandOut(box, nullptr);
  if (record_.box.empty()) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] { return HandOutView(box, record_.box); });
}

READER_RES CMeshEntityData::GetTransform(double** transform) {
  HandOut(transform, nullptr);
  if (!record_.transform) return READER_RES_NOT_AVAILABLE;
  return Give(transform, *record_.transform);
}

READER_RES CMeshEntityData::GetShape(std::int32_t index, IMeshEntityShape** shape) {
  return Guarded([&] { return At(*record_.shapes, index, [&](auto* it) { return HandOut(shape, it); }); });
}

CMeshEntity::CMeshEntity(std::recursive_mutex& lock, MeshEntityRecord record)
    : HostObject(lock), record_(std::move(record)) {
  // Reads the member and not the parameter, which has been moved from. The data objects keep
  // references to the elements of record_.data, so that vector must not change afterwards.
  for (const MeshEntityDataRecord& data : record_.data) data_.emplace_back(lock, data);
}

READER_RES CMeshEntity::GetName(WideChar** name) {
  if (!name) return READER_RES_FAILED;
  *name = nullptr;
  return Guarded([&] {
    const std::optional<std::u16string> text = record_.name();
    // Having no name is not a failure: the host gets null and READER_RES_OK.
    return text ? HandOut(name, *text) : READER_RES_OK;
  });
}

READER_RES CMeshEntity::GetGroupId(std::uint32_t* id) {
  // The value is handed out for other kinds too, where it is -1 unless the record says otherwise,
  // but the result then tells the host not to use it.
  const READER_RES result = HandOut(id, record_.groupId);
  return record_.kind == kMeshEntityGroup ? result : READER_RES_NOT_AVAILABLE;
}

READER_RES CMeshEntity::GetGroupIndices(std::int32_t* count, std::uint32_t** facets) {
  const READER_RES result = Guarded([&] { return HandOut(count, facets, record_.groupIndices); });
  return record_.kind == kMeshEntityGroup ? result : READER_RES_NOT_AVAILABLE;
}

READER_RES CMeshEntity::GetVertices(float** coordinates) {
  return Guarded([&] { return record_.vertices.HandTo(coordinates); });
}

READER_RES CMeshEntity::GetNormals(float** coordinates) {
  return Guarded([&] { return record_.normals.HandTo(coordinates); });
}

READER_RES CMeshEntity::GetShape(std::int32_t vertex, IMeshEntityShape** shape) {
  HandOut(shape, nullptr);
  if (!record_.vertexShapes) return READER_RES_NOT_AVAILABLE;
  return Guarded([&] {
    return At(*record_.vertexShapes, vertex, [&](IMeshEntityShape* it) {
      IAppearance* colour = nullptr;
      // Takes the lock again inside Guarded, which a recursive mutex allows. A vertex without an
      // appearance gives a null shape.
      it->GetAppearance(&colour);
      return HandOut(shape, colour ? it : nullptr);
    });
  });
}

READER_RES CMeshEntity::GetEntityData(std::int32_t index, IMeshEntityData** data) {
  return Item(data_, index, data);
}
