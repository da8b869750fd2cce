/*
 * Turns the stored bodies of one configuration into kernel bodies, gives them names, features and
 * visibility, and answers questions about them afterwards. A load goes through several sources in
 * turn, and later ones are checked against what earlier ones added, so their order decides which
 * duplicate survives. Make wraps a kernel tag, Describe fills in the rest, and Add stores the body
 * in own_ and all_, while TakeOver puts borrowed bodies into all_ alone. A body that fails does
 * not stop the load: flags remember it, and State turns them into one code. Loading has to be over
 * before the tree order or the face names are first asked for, as both are kept.
 */
#include "part/PartBodies.h"

#include <algorithm>
#include <set>

#include "archive/formats/Inflate.h"
#include "config/CMgr.h"
#include "config/ModelData.h"
#include "config/annotations/ModelAnnotations.h"
#include "config/features/FeatureHead.h"
#include "document/Kept.h"
#include "document/kernel/TransmitFile.h"
#include "part/BodyLooks.h"
#include "platform/Lookup.h"
#include "platform/Text.h"

namespace {

constexpr std::u16string_view kNoOldName = u"NOTFOUND";  // up to version 2200, in place of kNoName

// The first face decides for the whole body; a body without faces is no mesh.
bool IsMesh(CBody& body) {
  const auto& faces = body.Faces().all;
  return !faces.empty() && Kernel::Class(Kernel::FaceSurface(faces.front()->Tag())) == kPsMesh;
}

}  // namespace

// history_ is built from config_ and header_, so these have to stay declared before it in the
// class.
PartBodies::PartBodies(CSolidWorksDoc& root, std::int32_t configId)
    : root_(root),
      configId_(configId),
      header_(root.Get<CHeader>(configId)),
      config_(root.Get<CConfig>(configId)),
      history_(root.GetSession(), config_, header_) {}

void PartBodies::Load(const std::vector<RelocatedReference>& relocated) {
  if (!root_.HasKernel()) {
    isIncomplete_ = true;
    return;
  }
  // This comes before the partition is read, because TakeOver looks up each partition body by name
  // in referenced_.
  referenced_ = LoadReferencedBodies(root_, relocated);
  // Version 2200 still reads separate streams, 2201 is the first to read a partition.
  if (Version() > 2200) {
    LoadPartition();
  } else {
    LoadBodyStreams();
  }
  // These two come last: they leave out bodies whose atoms or faces the main bodies already have.
  LoadEmbeddedBodies();
  LoadFeatureBodies();
}

void PartBodies::LoadOfAssembly() {
  isMissing_ = !root_.Streams().OfConfig(StreamKind::Config, configId_);
  if (root_.HasKernel()) return LoadEmbeddedBodies();
  // Without a kernel the list is incomplete only if there was a body to receive.
  isIncomplete_ = !config_.EmbeddedBodies().empty();
}

bool PartBodies::IsOfPart() const { return root_.Info().type == DocumentType::Part; }

// The partition holds all solids and sheets that are there at the end of the feature tree.
void PartBodies::LoadPartition() {
  const Bytes packed = config_.Partition();
  if (packed.empty()) {
    isMissing_ = true;
    return;
  }
  const bool hasMeshes = config_.PartitionHasMeshes();
  const std::optional<PsTag> part = ReceivePartition(root_, FileName(), packed, hasMeshes);
  if (!part) {
    isIncomplete_ = true;
    return;
  }
  needsPartitionCalls_ = hasMeshes;
  for (const PsTag tag : Kernel::PartBodies(*part)) {
    auto body = Make(tag);
    if (hasMeshes && IsMesh(*body)) body->SetHasCompanion();
    // A second body with the same atom id is dropped here; bodies without an id are never taken
    // for duplicates.
    if (Has(body->atomId)) continue;
    const bool isIdentified = Describe(*body);
    // TakeOver also changes all_: the bodies of the other part go in at this point, in the place
    // of the one that is dropped. It has to run even if the body is not added afterwards.
    const bool isReplaced = TakeOver(body->name);
    const bool isNameless = body->IsSheet() && body->name == kNoName;
    // A sheet without a name is judged by visibility alone: with hasName false it stays when
    // visible and goes when hidden. If the document itself gave it the placeholder as its name,
    // hasName is true and it stays either way. Other bodies must be identified and not replaced.
    if (isNameless ? body->hasName || !body->isHidden : isIdentified && !isReplaced) Add(std::move(body));
  }
}

// Up to version 2200 each of them has a stream of its own.
void PartBodies::LoadBodyStreams() {
  // One of the two is enough: a configuration whose own stream is there but has no body streams
  // counts as empty, not as missing.
  isMissing_ = config_.BodyStreams().empty() && !root_.Streams().OfConfig(StreamKind::Config, configId_);
  CDataParser state = config_.Data(StreamKind::Config);
  bool isHidden = false;
  if (Version() == 1950 && state.FindClassHeader("uoPart_c")) {
    state.Skip(6);
    isHidden = state.Read<std::uint32_t>() != 0;
  }
  for (const Bytes packed : config_.BodyStreams()) {
    auto body = Receive(packed);
    if (!body) continue;
    // The result is not used, so a sheet that nothing identifies is still added here, unlike one
    // from a partition.
    Describe(*body);
    // The flag of the whole configuration can hide a body but never shows one that Describe has
    // hidden.
    body->isHidden |= isHidden;
    Add(std::move(body));
  }
}

// Features hold curves, and solids and sheets that may have become something else since.
void PartBodies::LoadEmbeddedBodies() {
  const CDataParser in = config_.Data(StreamKind::ResolvedFeatures);
  const std::vector<EmbeddedBody>& embedded = config_.EmbeddedBodies();
  std::set<std::int32_t> curveFeatures;
  for (std::size_t i = 0; i < embedded.size(); ++i) {
    const EmbeddedBody& stored = embedded[i];
    auto body = Receive(stored.data);
    if (!body || Has(body->atomId)) continue;
    if (body->type != BodyType::Curve) {
      // Above 9000 a solid or sheet is kept only in a part, when its atom is not past and no
      // loaded body has its faces. Below 2800 only sheets with an id are kept. From 2800 to 9000
      // none is, so at version 5000 only curves get through.
      const bool isKept = Version() > 9000 ? IsOfPart() && IsCurrent(body->atomId) && !HasFacesOf(*body)
                                           : Version() < 2800 && body->IsSheet() && body->atomId;
      // Make has already counted the body. If it was given 4 and is dropped, the counter returns
      // to 3 and the next body becomes 4.
      if (!isKept && Version() == 1950) --lastNumber_;  // the next body takes it
      if (!isKept || !Describe(*body)) continue;
      if (Version() < 2500) body->isHidden = IsSheetHidden(in, stored);
      Add(std::move(body));
    } else if (stored.groupCount > 1) {
      AddCurve(std::move(body), stored.isGroupHidden);
      for (std::int32_t k = 1; k < stored.groupCount && ++i < embedded.size(); ++k) {
        AddCurve(Receive(embedded[i].data), stored.isGroupHidden);
      }
      ++i;  // what follows a group belongs to it
    } else {
      const std::optional<std::int32_t> feature = body->LastShapingFeature();
      // Above version 12000 the first curve of a feature wins, and later ones with the same
      // feature are dropped.
      if (Version() > 12000 && feature && !curveFeatures.insert(*feature).second) continue;
      // Cut off where the next stored body begins, so that its data is not taken for that of this
      // curve.
      const CDataParser own = i + 1 < embedded.size() ? in.Until(embedded[i + 1].position) : in;
      // A suppressed feature hides its curve whatever the stream says. The display list is asked
      // only when neither gives an answer.
      std::optional<bool> isHidden = feature && IsSuppressed(*feature) ? true : IsCurveHidden(own, stored);
      if (!isHidden) isHidden = root_.Info().displayListVersion > 1950 && IsMissingFromDisplay(*body);
      AddCurve(std::move(body), *isHidden);
    }
  }
}

// Takes null, so that callers can pass on what Receive returned. Above version 1950 a curve
// without a last feature is dropped. The given visibility replaces the one from Describe, whose
// result is not needed: it is false only for sheets.
void PartBodies::AddCurve(std::unique_ptr<CBody> body, bool isHidden) {
  if (!body || body->type != BodyType::Curve || (Version() > 1950 && !body->LastFeature())) return;
  Describe(*body);
  body->isHidden = isHidden;
  Add(std::move(body));
}

// Bodies that the document keeps by themselves.
void PartBodies::LoadFeatureBodies() {
  const std::vector<FeatureBody>& all = config_.FeatureBodies();
  // Once one stored body is marked as one of several, none is left out for having a known feature.
  const bool areParts = Version() > 12000 && std::ranges::any_of(all, &FeatureBody::isOneOfSeveral);
  for (const FeatureBody& stored : all) {
    // Set before the exclusion test, so an excluded body with a companion counts as well.
    needsPartitionCalls_ |= !stored.companion.empty();
    if (stored.isExcluded) continue;
    auto body = stored.companion.empty() ? Receive(stored.data) : ReceiveWithCompanion(stored);
    if (!body) continue;
    std::u16string_view name = stored.name;
    // A sheet's name loses its last underscore and what follows: "Cut_2" looks for the feature
    // "Cut". Without an underscore, rfind gives npos and the name stays whole.
    if (body->IsSheet()) name = name.substr(0, name.rfind(u'_'));
    const HeaderObject* feature = header_.Find(name);
    if (!areParts && feature && Known().features.contains(feature->id)) continue;
    // Must be set before Add, because Known passes over marked bodies. Otherwise the first body of
    // a feature would shut out the next one.
    body->isFeatureBody = true;
    if (feature) body->feature = feature->id;
    if (Describe(*body)) Add(std::move(body));
  }
}

// Whether bodies of another part stand for the one with that name.
bool PartBodies::TakeOver(const std::u16string& name) {
  const auto found = referenced_.find(name);
  if (found == referenced_.end()) return false;
  for (CBody* body : found->second) {
    if (body->type != BodyType::Curve) all_.push_back(body);
  }
  // The name stays in the map with an empty list. A second body of that name is then still
  // replaced, but the borrowed bodies are not listed twice.
  found->second.clear();
  return true;
}

std::u16string PartBodies::FileName() const { return u"Config-" + ToWide(configId_); }

// Only the first body of the data is used. A failure marks the load as incomplete, while data that
// holds no body just gives null.
std::unique_ptr<CBody> PartBodies::Receive(Bytes packed) {
  const std::optional<Tags> bodies = ReceiveBodies(root_, FileName(), packed);
  if (!bodies) isIncomplete_ = true;
  return bodies && !bodies->empty() ? Make(bodies->front()) : nullptr;
}

std::unique_ptr<CBody> PartBodies::ReceiveWithCompanion(const FeatureBody& stored) {
  const auto data = TransmitFileData(root_, stored.data);
  auto file = data ? WriteTempFile(root_, FileName(), u".xmt_bin", *data) : std::nullopt;
  const auto companion = TransmitFileData(root_, stored.companion);
  // The companion file has to be written before the kernel reads the main file. Each step runs
  // only if the one before gave a result.
  auto companionFile = file && companion ? WriteMeshFile(*file, *companion) : std::nullopt;
  if (!companionFile) isIncomplete_ = true;
  const auto bodies = companionFile ? Kernel::ReceiveParts(file->Path()) : std::nullopt;
  if (!bodies || bodies->empty()) return nullptr;
  auto body = Make(bodies->front());
  body->SetHasCompanion();
  // The body takes over both files, so they are not given up at the end of this call.
  body->transmitFile = std::move(file);
  body->companionFile = std::move(companionFile);
  return body;
}

std::unique_ptr<CBody> PartBodies::Make(PsTag tag) {
  auto body = std::make_unique<CBody>(root_.GetSession().lock, *this, tag);
  // Bodies of version 1950 other than curves are numbered from 1 in the order they are received,
  // so that order must not change.
  if (Version() == 1950 && body->type != BodyType::Curve) body->atomId = ++lastNumber_;
  return body;
}

bool PartBodies::Describe(CBody& body) {
  const bool isNumbered = body.atomId && Version() >= 2200;
  // From version 2200 an atom id is enough to identify a sheet. Before that it needs a last
  // feature, even if Make has given it a number.
  if (body.IsSheet() && !isNumbered && !body.LastFeature()) return false;
  if (const Atom* atom = body.atomId ? history_.Find(*body.atomId) : nullptr) {
    body.name = history_.NameOf(*atom);
    body.isHidden = atom->isHidden;
    body.feature = atom->lastFeature;
  } else if (body.type != BodyType::Curve && Version() > 1950 && IsMissingFromDisplay(body)) {
    // A list without several configurations speaks for the active one alone: a body missing from
    // it is hidden there, but counts as visible in any other configuration.
    body.isHidden = root_.Get<CDisplayList>().HasSeveralConfigurations() ||
                    std::cmp_equal(configId_, root_.Get<CMgrHdr>().Active().id);
  }
  // A name from the history goes first, then that of the body's feature, then the placeholder.
  // hasName is set before the placeholder goes in, so it tells the two apart.
  if (body.name.empty()) {
    if (!body.feature) body.feature = body.LastFeature();
    const HeaderObject* feature = body.feature ? header_.Find(*body.feature) : nullptr;
    if (feature) body.name = feature->name;
  }
  body.hasName = !body.name.empty();
  if (!body.hasName) body.name = Version() < 2500 ? kNoOldName : kNoName;
  return true;
}

void PartBodies::Add(std::unique_ptr<CBody> body) {
  // The plain pointer is taken before the body is moved away. It stays valid while own_ grows,
  // because only the unique_ptr moves, not the body.
  all_.push_back(body.get());
  if (body->atomId) ownAtoms_.insert(*body->atomId);
  own_.push_back(std::move(body));
}

bool PartBodies::Has(std::optional<std::int32_t> atomId) const {
  return atomId && ownAtoms_.contains(*atomId);
}

bool PartBodies::IsCurrent(std::optional<std::int32_t> atomId) {
  const Atom* atom = atomId ? history_.Find(*atomId) : nullptr;
  return atom && !atom->isPast;
}

// Where nothing else tells, a body is hidden when it was not drawn.
bool PartBodies::IsMissingFromDisplay(const CBody& body) const {
  const CDisplayList* list = DisplayListIfThere(root_);
  // A body without an atom id cannot be looked up, so it counts as missing from any list that was
  // read.
  return list && list->IsRead() && !(body.atomId && list->Body(configId_, *body.atomId));
}

// The end of a head is searched for. Those of real documents hardly overlap; hostile ones could each reach to
// the end of the stream.
bool PartBodies::IsSuppressed(std::int32_t feature) {
  constexpr std::int64_t kMostPasses = 8;
  const auto place = config_.FeaturePlaces().find(feature);
  if (place == config_.FeaturePlaces().end()) return false;
  CDataParser in = config_.Data(StreamKind::ResolvedFeatures);
  const auto [known, isNew] = isSuppressed_.emplace(feature, false);
  // Searches may cover about eight times the stream in total: with a size of 1000, a new one
  // starts while the sum is at most 8000. After that, features not yet looked up count as not
  // suppressed, and that answer is kept too.
  if (isNew && searchedInHeads_ <= kMostPasses * in.Size()) {
    in.Seek(place->second);
    known->second = ReadFeatureHead(in).isSuppressed;
    searchedInHeads_ += (in ? in.Position() : in.Size()) - place->second;
  }
  return known->second;
}

const PartBodies::KnownFaces& PartBodies::Known() {
  // Goes on where the last call stopped, so all_ may only grow at its end; a body put in further
  // up would never be looked at.
  for (; known_.bodies < all_.size(); ++known_.bodies) {
    if (all_[known_.bodies]->isFeatureBody) continue;
    for (const auto& face : all_[known_.bodies]->Faces().all) {
      const IdList& ids = face->Ids();
      if (ids.size() > 1) known_.features.insert(FeatureOf(ids));
      known_.reversedIds.emplace(ids.rbegin(), ids.rend());
    }
  }
  return known_;
}

// Ids of faces grow at their beginning.
bool PartBodies::HasFacesOf(CBody& body) {
  const std::set<IdList>& known = Known().reversedIds;
  return std::ranges::any_of(body.Faces().all, [&](const auto& face) {
    // Turned round, a common end becomes a common beginning. For a known face 7 5 3 the set holds
    // 3 5 7; a face 5 3 gives 3 5, whose lower bound is 3 5 7, and all of 3 5 matches. Faces
    // without ids never match.
    const IdList end(face->Ids().rbegin(), face->Ids().rend());
    const auto next = known.lower_bound(end);
    return !end.empty() && next != known.end() && std::ranges::mismatch(end, *next).in1 == end.end();
  });
}

bool PartBodies::HasFaceLaterThan(std::uint32_t feature) const {
  const auto isLater = [&](const auto& face) {
    return face->Ids().size() >= 4 && std::cmp_greater(FeatureOf(face->Ids()), feature);
  };
  return std::ranges::any_of(all_,
                             [&](CBody* body) { return std::ranges::any_of(body->Faces().all, isLater); });
}

// Sorted once and kept. If one body has no feature that the header knows, all stay in load order.
// Otherwise a feature at 120 comes before one at 400, those without a place come first, and equal
// places are ordered by atom id.
const std::vector<CBody*>& PartBodies::InTreeOrder() {
  if (inTreeOrder_) return *inTreeOrder_;
  const auto isUnknown = [&](const CBody* body) { return !body->feature || !header_.Find(*body->feature); };
  inTreeOrder_ = all_;
  if (std::ranges::any_of(all_, isUnknown)) return *inTreeOrder_;
  const std::map<std::int32_t, std::int64_t>& places = config_.FeaturePlaces();
  std::ranges::stable_sort(*inTreeOrder_, {}, [&](const CBody* body) {
    const auto place = places.find(*body->feature);
    return std::pair(place == places.end() ? -1 : place->second, body->atomId);
  });
  return *inTreeOrder_;
}

// What keeps bodies, or tells which of them are there.
bool PartBodies::HasDamagedStream() const {
  constexpr StreamKind kKinds[] = {StreamKind::Partition, StreamKind::Config, StreamKind::ResolvedFeatures};
  const auto isDamaged = [&](StreamKind kind) { return config_.OwnStream(kind).Result() != READER_RES_OK; };
  return std::ranges::any_of(kKinds, isDamaged) || config_.LocalBodies().Result() != READER_RES_OK;
}

READER_RES PartBodies::State() const {
  // The order matters: damage hides every later reason, and it alone tells an empty list from a
  // partly filled one.
  if (isIncomplete_ || HasDamagedStream())
    return all_.empty() ? READER_RES_NO_BODIES_INCOMPLETE : READER_RES_BODIES_INCOMPLETE;
  if (isMissing_) return READER_RES_DATA_UNAVAILABLE;
  if (Version() > 10000 && needsPartitionCalls_ && !Kernel::HasPartitionCalls()) {
    return READER_RES_PARTITION_UNSUPPORTED;
  }
  const ConfigurationRecord* record = root_.Get<CMgr>().Find(configId_);
  // With a listed value of 40, a face of feature 41 shows that the bodies are newer than the
  // record.
  const bool isAhead = IsOfPart() && record && record->isListed && HasFaceLaterThan(record->listedValue);
  return isAhead ? READER_RES_DATA_UNAVAILABLE : READER_RES_OK;
}

bool PartBodies::HasFeatureOf(std::int32_t stamp) const {
  return root_.Get<Kept<ReadFeatureStamps>>(configId_).value.contains(static_cast<std::uint32_t>(stamp));
}

IdList PartBodies::AtomsOf(std::int32_t atomId) {
  IdList ids;
  if (const Atom* atom = history_.Find(atomId)) {
    for (const Atom* past : history_.Past(*atom)) ids.push_back(past->id);
  }
  return ids;
}

const std::u16string* PartBodies::NameOf(CFace& face) {
  // Names are given once, for the bodies in all_ at that time, and are found by the address of the
  // face.
  if (!faceNames_) faceNames_ = AssignFaceNames(all_, root_.Get<ModelAnnotations>(configId_).namedFaces);
  return FindValue(*faceNames_, &face);
}

IdList PartBodies::SourcesOf(std::int32_t atomId) {
  IdList ids;
  if (const Atom* atom = history_.Find(atomId)) {
    for (const Atom* source : history_.Sources(*atom)) ids.push_back(source->id);
  }
  return ids;
}

std::optional<std::int32_t> PartBodies::FirstAtomOf(std::int32_t atomId) {
  const Atom* atom = history_.Find(atomId);
  const Atom* first = atom ? history_.First(*atom) : nullptr;
  return first ? std::optional(first->id) : std::nullopt;
}

BodyAppearance PartBodies::AppearanceOf(CBody& body) {
  const BodyAppearance appearance = root_.Get<BodyLooks>(configId_).AppearanceOf(body);
  // In an assembly only an appearance of the body's own is passed on; others are replaced by an
  // empty one.
  return appearance.isOwn || IsOfPart() ? appearance : BodyAppearance();
}

IMaterialProperty* PartBodies::MaterialOf(CBody& body) {
  return root_.Get<BodyLooks>(configId_).MaterialOf(body);
}

std::vector<FaceAppearance> PartBodies::FaceAppearancesOf(CBody& body) {
  return root_.Get<BodyLooks>(configId_).FaceAppearancesOf(body);
}

std::vector<ITessellation*> PartBodies::TessellationsOf(CBody& body) {
  return root_.Get<BodyLooks>(configId_).TessellationsOf(body);
}
