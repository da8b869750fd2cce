#include "assembly/ChangedBodies.h"

#include <algorithm>

#include "config/Config.h"
#include "config/looks/ModelLooks.h"
#include "document/kernel/TransmitFile.h"
#include "objects/appearance/Appearances.h"
#include "platform/Text.h"

ChangedBodies::ChangedBodies(CSolidWorksDoc& root, std::int32_t configId, const AssemblyTree& tree)
    : root_(root),
      configId_(configId),
      result_(root.Get<CConfig>(configId).OwnStream(StreamKind::Attachment).Result()) {
  if (tree.attachments.empty()) return;
  tree.partitions.empty() ? LoadStreams(tree) : LoadPartitions(tree);
}

// A component has partitions of its own, and tells in which order it takes their bodies.
void ChangedBodies::LoadPartitions(const AssemblyTree& tree) {
  std::map<std::u16string, const AttachmentRecord*> owners;
  for (const AttachmentRecord& record : tree.attachments) {
    for (const std::u16string& name : record.streams) owners.emplace(LowerAscii(name), &record);
  }
  std::map<const AttachmentRecord*, std::vector<std::unique_ptr<CBody>>> received;
  for (const Stream* stream : tree.partitions) {
    const AttachmentRecord* owner = Lookup(owners, LowerAscii(stream->Name()));
    if (!owner || !root_.HasKernel()) continue;
    const bool hasMeshes = Version() >= 13000 && HasMeshes(stream->Data());
    const std::optional<PsTag> part = ReceivePartition(root_, u"caBodyPartition", stream->Data(), hasMeshes);
    if (!part) result_ = READER_RES_READ_FAILED;
    for (const PsTag tag : part ? Kernel::PartBodies(*part) : Tags()) {
      auto& body = received[owner].emplace_back(std::make_unique<CBody>(root_.GetSession().lock, *this, tag));
      if (hasMeshes) body->type = BodyType::MeshSolid;
    }
  }
  for (auto& [record, bodies] : received) {
    for (const std::uint32_t place : record->placesInPartition) {
      if (place < bodies.size() && bodies[place])
        bodies_[record].push_back({.body = std::move(bodies[place])});
    }
  }
}

// In the order of the numbers that their names end with.
std::vector<ChangedBody> ChangedBodies::ReceiveStreams() {
  const std::u16string prefix = u"config-" + ToWide(configId_) + u"_cabody_";
  std::map<std::int32_t, const Stream*> numbered;
  for (const Stream* stream : root_.Streams().All(StreamKind::CaBody)) {
    const std::u16string name = LowerAscii(stream->Name());
    if (Contains(name, prefix)) numbered.emplace(ParseInt(name.substr(name.rfind(u'_') + 1)), stream);
  }
  std::vector<ChangedBody> all;
  for (const auto& [number, stream] : numbered) {
    ChangedBody& changed = all.emplace_back(stream);
    if (!root_.HasKernel()) continue;
    const std::optional<Tags> tags = ReceiveBodies(root_, u"ALFPS", stream->Data());
    if (!tags) result_ = READER_RES_READ_FAILED;
    if (tags && !tags->empty())
      changed.body = std::make_unique<CBody>(root_.GetSession().lock, *this, tags->front());
  }
  return all;
}

// Components that don't name their streams take them one after the other, as long as the atoms are right.
void ChangedBodies::LoadStreams(const AssemblyTree& tree) {
  std::vector<ChangedBody> all = ReceiveStreams();
  std::map<std::u16string, ChangedBody*> byName;
  for (ChangedBody& changed : all) byName.emplace(LowerAscii(changed.stream->Name()), &changed);
  auto next = all.begin();
  for (const AttachmentRecord& record : tree.attachments) {
    std::vector<ChangedBody>& taken = bodies_[&record];
    for (const std::u16string& name : record.streams) {
      if (auto found = byName.extract(LowerAscii(name))) taken.push_back(std::move(*found.mapped()));
    }
    for (auto id = record.atomIds.begin(); id != record.atomIds.end() && next != all.end(); ++id, ++next) {
      const bool isRight = !next->body || next->body->atomId == *id;
      if (!isRight && taken.empty()) break;
      if (isRight) taken.push_back(std::move(*next));
    }
  }
}

READER_RES ChangedBodies::ReadData(const ChangedBody& changed, Buffer& data) const {
  if (changed.stream) {
    data = TransmitFileData(root_, changed.stream->Data()).value_or(Buffer());
    return data.empty() ? READER_RES_FAILED : READER_RES_OK;
  }
  std::vector<Buffer> chunks;
  const READER_RES result = Kernel::TransmitBody(changed.body->Tag(), chunks);
  data = TransmitFileData(chunks);
  return result;
}

std::int32_t ChangedBodies::Version() const { return root_.Version(); }

const std::u16string& ChangedBodies::TemporaryFolder() const { return root_.GetSession().temporaryFolder; }

bool ChangedBodies::HasMade(const IdList& faceIds) const {
  const HeaderObject* feature =
      faceIds.size() > 2 ? root_.Get<CHeader>(configId_).Find(FeatureOf(faceIds)) : nullptr;
  return feature && feature->created == static_cast<std::uint32_t>(faceIds[2]);
}

IAppearance* ChangedBodies::AppearanceOfFeature(const IdList& faceIds) const {
  if (!HasMade(faceIds)) return nullptr;
  return root_.Get<Appearances>().Of(root_.Get<FeatureLooks>(configId_).Find(FeatureOf(faceIds)));
}

// Up to version 9000 the second of the numbers behind its ids tells such a face.
bool ChangedBodies::IsNew(CFace& face) const {
  return std::ranges::any_of(face.IdGroups(), [&](const IdList& ids) {
    const IdList* behind = HasMade(ids) ? face.SecondaryIds(FeatureOf(ids)) : nullptr;
    return behind && (Version() > 9000 || (behind->size() > 1 && (*behind)[1] == -1));
  });
}

std::vector<IFace*> ChangedBodies::NewFacesOf(CBody& body) const {
  std::vector<IFace*> faces;
  for (const auto& face : body.Faces().all) {
    if (IsNew(*face)) faces.push_back(face.get());
  }
  return faces;
}

std::vector<FaceAppearance> ChangedBodies::FaceAppearancesOf(CBody& body) {
  std::vector<FaceAppearance> all;
  for (const auto& face : body.Faces().all) {
    IAppearance* appearance = IsNew(*face) ? AppearanceOfFeature(face->Ids()) : nullptr;
    all.push_back({.own = appearance, .derived = appearance});
  }
  return all;
}
