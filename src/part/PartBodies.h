#pragma once

#include <set>
#include <unordered_set>

#include "part/BodyHistory.h"
#include "part/FaceNames.h"
#include "part/ReferencedBodies.h"

// The bodies of one configuration of a part, out of the document into the host's kernel.
class PartBodies final : public BodyOwner {
 public:
  PartBodies(CSolidWorksDoc& root, std::int32_t configId);

  // Bodies of relocated documents take the place of those that the part was saved with.
  void Load(const std::vector<RelocatedReference>& relocated);
  // An assembly has only those that its features hold: curves.
  void LoadOfAssembly();

  const std::vector<CBody*>& All() const { return all_; }
  // In the order of the feature tree, if it knows them all.
  const std::vector<CBody*>& InTreeOrder();
  // Why these are not all bodies of the configuration; 0 when they are.
  READER_RES State() const;

  std::int32_t Version() const override { return root_.Version(); }
  const std::u16string& TemporaryFolder() const override { return root_.GetSession().temporaryFolder; }
  bool HasFeatureOf(std::int32_t stamp) const override;
  IdList AtomsOf(std::int32_t atomId) override;
  std::optional<std::int32_t> FirstAtomOf(std::int32_t atomId) override;
  const std::u16string* NameOf(CFace& face) override;
  BodyAppearance AppearanceOf(CBody& body) override;
  IMaterialProperty* MaterialOf(CBody& body) override;
  std::vector<FaceAppearance> FaceAppearancesOf(CBody& body) override;
  std::vector<ITessellation*> TessellationsOf(CBody& body) override;
  // The atoms that took part in making that one.
  IdList SourcesOf(std::int32_t atomId);

 private:
  void LoadPartition();
  void LoadBodyStreams();
  void LoadEmbeddedBodies();
  void LoadFeatureBodies();

  bool IsOfPart() const;
  std::u16string FileName() const;  // of what is written for the kernel
  // These give one packed body to the kernel.
  std::unique_ptr<CBody> Receive(Bytes packed);
  std::unique_ptr<CBody> ReceiveWithCompanion(const FeatureBody& stored);
  std::unique_ptr<CBody> Make(PsTag tag);
  // Sets what the document says of the body; false for a sheet that nothing identifies.
  bool Describe(CBody& body);
  void Add(std::unique_ptr<CBody> body);
  void AddCurve(std::unique_ptr<CBody> body, bool isHidden);

  bool Has(std::optional<std::int32_t> atomId) const;
  bool IsCurrent(std::optional<std::int32_t> atomId);
  // What the faces of the bodies so far are called, but for those of feature bodies.
  struct KnownFaces {
    std::size_t bodies = 0;
    std::set<std::int32_t> features;
    std::set<IdList> reversedIds;
  };
  const KnownFaces& Known();
  bool HasFacesOf(CBody& body);
  bool HasFaceLaterThan(std::uint32_t feature) const;
  bool IsMissingFromDisplay(const CBody& body) const;
  bool IsSuppressed(std::int32_t feature);
  bool TakeOver(const std::u16string& name);
  bool HasDamagedStream() const;

  CSolidWorksDoc& root_;
  std::int32_t configId_;
  const CHeader& header_;
  CConfig& config_;
  BodyHistory history_;

  std::vector<std::unique_ptr<CBody>> own_;
  std::unordered_set<std::int32_t> ownAtoms_;
  std::vector<CBody*> all_;
  KnownFaces known_;
  std::optional<std::vector<CBody*>> inTreeOrder_;
  std::map<std::u16string, std::vector<CBody*>> referenced_;
  std::optional<FaceNames> faceNames_;
  std::map<std::int32_t, bool> isSuppressed_;  // by feature
  std::int64_t searchedInHeads_ = 0;
  std::int32_t lastNumber_ = 0;  // of bodies that have no id
  bool isMissing_ = false;
  bool isIncomplete_ = false;
  bool needsPartitionCalls_ = false;
};
