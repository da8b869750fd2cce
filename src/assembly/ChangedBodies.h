#pragma once

#include "assembly/AssemblyTree.h"
#include "objects/topology/Body.h"

// What a feature of an assembly has made of the body of a component.
struct ChangedBody {
  std::optional<std::int32_t> AtomId() const { return body ? body->atomId : std::nullopt; }

  const Stream* stream = nullptr;  // null for one out of a partition
  std::unique_ptr<CBody> body{};   // null without a kernel, or where that refuses it
};

// The changed bodies of one configuration, out of the document into the host's kernel.
class ChangedBodies final : public BodyOwner {
 public:
  ChangedBodies(CSolidWorksDoc& root, std::int32_t configId, const AssemblyTree& tree);

  const std::vector<ChangedBody>& Of(const AttachmentRecord& record) const {
    return Lookup(bodies_, &record);
  }
  // -1018 where some of them cannot be read.
  READER_RES Result() const { return result_; }
  // As a transmit file. -1013 when that needs an entry which the kernel lacks.
  READER_RES ReadData(const ChangedBody& changed, Buffer& data) const;

  // Whether the assembly has the feature that these ids of a face name; and the look of that, if it has one.
  bool HasMade(const IdList& faceIds) const;
  IAppearance* AppearanceOfFeature(const IdList& faceIds) const;
  // The faces that its features have made.
  std::vector<IFace*> NewFacesOf(CBody& body) const;

  std::int32_t Version() const override;
  const std::u16string& TemporaryFolder() const override;
  bool HasFeatureOf(std::int32_t) const override { return false; }
  IdList AtomsOf(std::int32_t) override { return {}; }
  std::optional<std::int32_t> FirstAtomOf(std::int32_t) override { return {}; }
  std::vector<FaceAppearance> FaceAppearancesOf(CBody& body) override;

 private:
  void LoadPartitions(const AssemblyTree& tree);
  void LoadStreams(const AssemblyTree& tree);
  std::vector<ChangedBody> ReceiveStreams();
  bool IsNew(CFace& face) const;

  CSolidWorksDoc& root_;
  std::int32_t configId_;
  READER_RES result_;
  std::map<const AttachmentRecord*, std::vector<ChangedBody>> bodies_;
};
