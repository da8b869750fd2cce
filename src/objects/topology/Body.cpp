/*
 * Presents one body of the host's kernel to a host, with its kind, ids, name, looks, raw data and
 * the faces, edges and vertices in it. Topology lists and the owner's answers are fetched at first
 * use and kept, so pointers and indices handed out earlier stay good. The owner sets the public
 * fields and calls SetHasCompanion, which decides whether GetTransmitData goes by way of files or
 * takes chunks straight from the kernel. Persistent ids come from kernel attributes, and the
 * history of atoms from the owner.
 */
#include "objects/topology/Body.h"

#include <algorithm>

#include "document/kernel/TransmitFile.h"
#include "platform/Lookup.h"

namespace {

// Versions since which documents have a thing.
constexpr std::int32_t kOldestName = 2200;
constexpr std::int32_t kOldestAtom = 2500;
constexpr std::int32_t kOldestMaterial = 4400;
// GetAtomId needs only 2500, so a document of version 3000 tells one atom, while GetAtomIds
// answers that the version has none.
constexpr std::int32_t kOldestAtomHistory = 4700;

// Kinds of features: fillets and chamfers. One of them does shape curves.
constexpr std::int32_t kRounding[] = {36, 72, 65};
// Takes 36 and 72 by their place in the array, so 65 has to stay last. A curve's feature of kind
// 65 counts as shaping.
constexpr std::span kRoundingOfCurves = std::span(kRounding).first<2>();

// Gives no mesh type: the kernel's answer doesn't tell of a companion, which SetHasCompanion adds
// later.
BodyType TypeOf(PsTag body) {
  switch (Kernel::BodyType(body)) {
    case kPsSolid:
      return BodyType::Solid;
    case kPsSheet:
      return BodyType::Sheet;
    case kPsWire:
      return BodyType::Curve;
    default:
      return BodyType::Unknown;
  }
}

// The last feature that is not of one of those kinds.
template <class Entity>
std::optional<std::int32_t> LastOf(const EntityList<Entity>& entities,
                                   std::span<const std::int32_t> butKinds) {
  std::optional<std::int32_t> last;
  for (const auto& entity : entities.all) {
    const IdList& ids = entity->Ids();
    // Later entities overwrite earlier ones. With the kinds 10 and 36 from the features 5 and 9,
    // leaving out kRounding gives 5, and leaving out nothing gives 9.
    if (ids.size() >= 4 && !IsAmong(ids[0], butKinds)) last = ids[1];
  }
  return last;
}

READER_RES HandOutBlocks(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers,
                         std::span<const Buffer> data) {
  // Tested before any block is copied, so that no copy is made that can't be handed over.
  if (!count || !sizes || !buffers) return READER_RES_FAILED;
  std::vector<std::uint32_t> lengths;
  std::vector<std::uint8_t*> copies;
  for (const Buffer& block : data) {
    lengths.push_back(static_cast<std::uint32_t>(block.size()));
    copies.push_back(static_cast<std::uint8_t*>(CopyForHost(block.data(), block.size())));
  }
  // The pointers go out without a count of their own; the one written with the lengths holds for
  // both, as the loop adds to both lists.
  HandOut(buffers, copies);
  return HandOut(count, sizes, lengths);
}

}  // namespace

CBody::CBody(std::recursive_mutex& lock, BodyOwner& owner, PsTag tag)
    : HostObject(lock), type(TypeOf(tag)), owner_(owner), tag_(tag) {
  // A curve gets no atom here, and StandingAtom uses a feature in its place.
  if (type == BodyType::Curve) return;
  const IdList ids = PersistentIds(tag, kAtomId).first;
  // An id of 0 counts as none.
  if (!ids.empty() && ids.front() != 0) atomId = ids.front();
}

const std::vector<CVertex*>& CBody::LoneVertices() {
  if (loneVertices_) return *loneVertices_;
  std::vector<CVertex*> lone;
  for (const auto& vertex : Vertices().all) {
    // The pointers stay good because Vertices() owns the objects and builds its list once.
    if (vertex->Edges().empty()) lone.push_back(vertex.get());
  }
  return loneVertices_.emplace(std::move(lone));
}

// A curve or an unknown body stays as it is, and a second call changes nothing.
void CBody::SetHasCompanion() {
  if (type == BodyType::Solid) type = BodyType::MeshSolid;
  if (type == BodyType::Sheet) type = BodyType::MeshSheet;
}

std::optional<std::int32_t> CBody::LastFeature() {
  return type == BodyType::Curve ? LastOf(Edges(), {}) : LastOf(Faces(), {});
}

std::optional<std::int32_t> CBody::LastShapingFeature() {
  return type == BodyType::Curve ? LastOf(Edges(), kRoundingOfCurves) : LastOf(Faces(), kRounding);
}

// The atom that stands for the body in other places.
std::optional<std::int32_t> CBody::StandingAtom() {
  if (type == BodyType::Curve) return LastShapingFeature();
  // Gives the body's own atom for a feature body, and nothing where there is no atom to ask the
  // owner about.
  if (isFeatureBody || !atomId) return atomId;
  return owner_.FirstAtomOf(*atomId);
}

IdList CBody::AtomIds() {
  if (owner_.Version() < kOldestAtomHistory) return {};
  // The owner's history goes first. Without one the standing atom makes a list of its own, so 12
  // becomes {12}.
  if (IdList atoms = atomId && !isFeatureBody ? owner_.AtomsOf(*atomId) : IdList(); !atoms.empty())
    return atoms;
  const std::optional<std::int32_t> standing = StandingAtom();
  return standing ? IdList{*standing} : IdList();
}

// Bodies with a companion file that were not received with one are written by the kernel.
bool CBody::WriteFiles() {
  // A companion file marks the work as done, so whoever sets one must set transmitFile too:
  // GetTransmitData reads both.
  if (companionFile) return true;
  TempFile file = TempFile::Name(owner_.TemporaryFolder(), u"psBody", u".xmp_bin");
  std::optional<TempFile> companion = file.NameBeside(kMeshFileExtension);
  if (!companion || Kernel::TransmitBody(tag_, file.Path()) != READER_RES_OK) return false;
  // Kept only after the kernel has succeeded; after a failure both members are still empty and the
  // next call tries again.
  transmitFile = std::move(file);
  companionFile = std::move(companion);
  return true;
}

READER_RES CBody::GetTransmitData(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers,
                                  std::uint32_t* companionSize, std::uint8_t** companion) {
  return Guarded([&] {
    // Presets an empty companion, which is what plain bodies hand out and what remains after a
    // failure.
    HandOut(companionSize, companion, Buffer());
    if (type != BodyType::MeshSolid && type != BodyType::MeshSheet) {
      return GetTransmitChunks(count, sizes, buffers);
    }
    HandOutBlocks(count, sizes, buffers, {});
    if (!WriteFiles()) return READER_RES_FAILED;
    const std::optional<Buffer> data = ReadWholeFile(transmitFile->Path());
    const std::optional<Buffer> mesh = ReadWholeFile(companionFile->Path());
    // Both files must have been read before either is handed out, so the host doesn't get one
    // without the other.
    if (!data || !mesh) return READER_RES_FAILED;
    HandOut(companionSize, companion, *mesh);
    return HandOutBlocks(count, sizes, buffers, {&*data, 1});
  });
}

READER_RES CBody::GetTransmitChunks(std::int32_t* count, std::uint32_t** sizes, std::uint8_t*** buffers) {
  return Guarded([&] {
    std::vector<Buffer> chunks;
    const READER_RES result = Kernel::TransmitBody(tag_, chunks);
    const READER_RES handedOut = HandOutBlocks(count, sizes, buffers, chunks);
    // The chunks are handed out even when the kernel reports a failure, but its code then takes
    // precedence.
    return result == READER_RES_OK ? handedOut : result;
  });
}

READER_RES CBody::GetAttributeAtomId(std::uint32_t* id) {
  return Guarded([&] {
    // Writes 0 for a missing atom; the result tells a curve, which has none to read, from a body
    // whose id was not found.
    HandOut(id, atomId.value_or(0));
    if (atomId) return READER_RES_OK;
    return type == BodyType::Curve ? READER_RES_NOT_AVAILABLE : READER_RES_READ_FAILED;
  });
}

READER_RES CBody::GetAtomIds(std::int32_t* count, std::uint32_t** ids) {
  return Guarded([&] {
    if (owner_.Version() < kOldestAtomHistory) return READER_RES_NOT_IN_VERSION;
    const IdList atoms = AtomIds();
    // A failure still hands out a list, with -1 as its one item, which the host sees as
    // 4294967295.
    const IdList told = atoms.empty() ? IdList{-1} : atoms;
    HandOut(count, ids, std::vector<std::uint32_t>(told.begin(), told.end()));
    return atoms.empty() ? READER_RES_READ_FAILED : READER_RES_OK;
  });
}

READER_RES CBody::GetAtomId(std::uint32_t* id) {
  return Guarded([&] {
    if (owner_.Version() < kOldestAtom) return READER_RES_NOT_IN_VERSION;
    const std::optional<std::int32_t> standing = StandingAtom();
    HandOut(id, standing.value_or(-1));
    return standing ? READER_RES_OK : READER_RES_READ_FAILED;
  });
}

READER_RES CBody::GetName(WideChar** out) {
  return Guarded([&] {
    if (owner_.Version() < kOldestName) return READER_RES_NOT_IN_VERSION;
    if (name.empty()) return READER_RES_FAILED;
    const READER_RES result = HandOut(out, name);
    // The placeholder is handed out and yet reported as a failure, unless the document itself
    // knows the body by that name.
    return hasName || name != kNoName ? result : READER_RES_FAILED;
  });
}

const BodyAppearance& CBody::Appearance() {
  if (!appearance_) appearance_ = owner_.AppearanceOf(*this);
  return *appearance_;
}

FaceAppearance CBody::AppearanceOf(const CFace& face) {
  if (!faceAppearances_) faceAppearances_ = owner_.FaceAppearancesOf(*this);
  // An empty list means that the owner has nothing for any face. Otherwise the face's index picks
  // its item, so the face must be one of this body.
  return faceAppearances_->empty() ? FaceAppearance() : (*faceAppearances_)[face.Index()];
}

ITessellation* CBody::TessellationOf(const CFace& face) {
  // The optional tells a list not asked for yet from an empty answer, which is kept as well.
  if (!tessellations_) tessellations_ = owner_.TessellationsOf(*this);
  return tessellations_->empty() ? nullptr : (*tessellations_)[face.Index()];
}

READER_RES CBody::GetAppearance(IAppearance** appearance) {
  // Without an appearance this succeeds and leaves the host's pointer untouched, whereas
  // GetOwnAppearance writes null.
  return Guarded(
      [&] { return Appearance().appearance ? HandOut(appearance, Appearance().appearance) : READER_RES_OK; });
}

READER_RES CBody::GetMaterialProperty(IMaterialProperty** material) {
  return Guarded([&] {
    if (owner_.Version() < kOldestMaterial) return READER_RES_NOT_AVAILABLE;
    // A null material is kept as an answer too, so the owner isn't asked again.
    if (!material_) material_ = owner_.MaterialOf(*this);
    return HandOut(material, *material_);
  });
}

READER_RES CBody::GetOwnAppearance(IAppearance** appearance) {
  return Guarded([&] { return HandOut(appearance, Appearance().isOwn ? Appearance().appearance : nullptr); });
}

READER_RES CBody::HasOwnAppearance(std::uint8_t* own) {
  return Guarded([&] { return HandOut(own, Appearance().isOwn); });
}

READER_RES CBody::GetFaceCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Faces().all.size()); });
}

READER_RES CBody::GetFace(std::int32_t index, IFace** face) {
  // Reads the same kept list as GetFaceCount, so an index means the same face in later calls.
  return Guarded([&] { return Item(Faces().all, index, face); });
}

READER_RES CBody::GetEdgeCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Edges().all.size()); });
}

READER_RES CBody::GetEdge(std::int32_t index, IEdge** edge) {
  return Guarded([&] { return Item(Edges().all, index, edge); });
}

READER_RES CBody::GetVertexCount(std::uint32_t* count) {
  return Guarded([&] { return HandOut(count, Vertices().all.size()); });
}

READER_RES CBody::GetVertex(std::int32_t index, IVertex** vertex) {
  return Guarded([&] { return Item(Vertices().all, index, vertex); });
}
