#pragma once

#include <memory>

#include "api/Components.h"
#include "assembly/AssemblyTree.h"
#include "objects/Host.h"

class CAssemblyDoc;
class CBody;
class CComponent;
class ComponentBodies;
class CPartDoc;
struct ComponentBodyData;
struct MeshEntities;
class TessellationSet;

using Components = std::vector<std::unique_ptr<CComponent>>;

// A document in the configuration that a component shows. All instances of a model share it.
struct ReferencedModel {
  READER_RES result = READER_RES_FILE_NOT_FOUND;
  CPartDoc* part = nullptr;  // one of these two, when it could be opened
  CAssemblyDoc* assembly = nullptr;
  CSolidWorksDoc* root = nullptr;
  const Configuration* configuration = nullptr;
  bool isSubstitute = false;  // the document has that configuration no more, and this is its active one
};

// An instance of a tree, at the end of one way through the assemblies: each of these may say how it looks and
// where it lies, and the outermost one decides.
class CComponent final : public IPartComponent, private HostObject {
 public:
  CComponent(CAssemblyDoc& document, const ComponentInstanceRecord& instance, CComponent* parent);

  CAssemblyDoc& Document() const { return document_; }  // that it stands in
  CAssemblyDoc& Outermost() const { return parent_ ? parent_->Outermost() : document_; }
  CComponent* Parent() const { return parent_; }
  const std::u16string& Name() const { return tree_.NameOf(instance_); }
  std::uint32_t NameId() const { return static_cast<std::uint32_t>(instance_.componentId); }
  // From the outermost assembly on.
  std::u16string Path() const { return parent_ ? JoinPath(parent_->Path(), Name()) : Name(); }
  std::vector<std::uint32_t> IdPath() const;
  bool IsAssembly() const { return File().isAssembly; }
  bool IsSuppressed() const { return state_.isSuppressed; }
  const Transform& World() const { return world_; }

  // Calls visit(level, path) for itself and each sub-assembly around it. The path leads here from the
  // document that the level stands in.
  template <class Visit>
  void ForEachLevel(std::u16string path, Visit visit) {
    for (CComponent* level = this; level; level = level->parent_) {
      if (level != this) path = JoinPath(level->Name(), path);
      visit(*level, path);
    }
  }

  const ReferencedModel& Model();
  // The stamp of its model when the assembly last saw it; and whether the model has another one now.
  std::optional<std::uint32_t> ModelStamp() const;
  bool IsOutdated();
  const Components& Children();  // none where its document does not open

  READER_RES GetLoadedDocumentNumber(std::uint32_t* number) override;
  READER_RES GetComponentId(std::uint32_t* id) override { return Give(id, number_); }
  READER_RES GetInstanceNumber(std::uint32_t* number) override;
  READER_RES GetNameId(std::uint32_t* id) override { return Give(id, NameId()); }
  READER_RES GetSecondaryName(WideChar** name) override { return Give(name, instance_.name); }
  READER_RES GetName(WideChar** name, std::uint8_t withPath, std::uint8_t withSuffix) override;
  READER_RES GetIdArray(std::int32_t* count, std::uint32_t** nameIds) override;
  READER_RES GetPathName(WideChar** path) override { return Give(path, File().path); }
  READER_RES GetComponentKind(std::uint32_t* kind) override { return Give(kind, IsAssembly()); }
  READER_RES HasAssemblyBodies(std::uint8_t* has) override;
  READER_RES GetTertiaryName(WideChar** name) override;
  READER_RES GetTransform(double** transform, std::uint8_t which) override;
  READER_RES GetChildCountCompat(std::uint32_t* count) override { return GetChildCount(count); }
  READER_RES GetChildCompat(std::int32_t index, IComponent** child) override {
    return GetChild(index, child);
  }
  READER_RES GetChildCount(std::uint32_t* count) override;
  READER_RES GetChild(std::int32_t index, IComponent** child) override;
  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES GetStateFlag1(std::uint8_t* hidden) override { return Give(hidden, state_.isHidden); }
  READER_RES GetStateFlag2(std::uint8_t* suppressed) override {
    return Give(suppressed, state_.isSuppressed);
  }
  READER_RES GetReferenceFlag(std::uint8_t* flag) override { return Give(flag, instance_.referenceFlag); }
  READER_RES GetStateFlag3(std::uint8_t* isVirtual) override { return Give(isVirtual, instance_.isVirtual); }
  READER_RES GetStateFlag4(std::uint8_t* excludedFromBom) override;
  READER_RES GetStateFlag5(std::uint8_t* isZone) override;
  READER_RES GetStateFlag6(std::uint8_t* flexible) override;
  READER_RES HasOptionalName(std::uint8_t* has) override;
  READER_RES GetOptionalName(WideChar** path) override;
  READER_RES GetReferencedDocument(IModelDoc** document) override;
  READER_RES GetStateFlag7(std::uint8_t* flag) override { return Give(flag, instance_.isListedAsSuppressed); }

  // PartComponent.cpp
  ComponentBodies* Bodies();  // null without a part
  // What IBody::GetAtomId says of the part's solid with that attribute; 0 without one.
  std::int32_t ResolveAtom(std::int32_t atomId);
  READER_RES GetPartLoadFlag(std::uint8_t* isChanged) override;
  READER_RES GetBodyDataCount(std::uint32_t* count) override;
  READER_RES GetBodyData(std::int32_t index, std::int32_t* size, std::uint8_t** bytes, std::int32_t* count,
                         std::uint32_t** ids) override;
  READER_RES GetBodyDataWithName(std::int32_t index, std::int32_t* size, std::uint8_t** bytes,
                                 WideChar** name) override;
  READER_RES GetBodyDataCountAll(std::uint32_t* count) override;
  READER_RES GetBodyDataEx(std::int32_t index, std::int32_t* size, std::uint8_t** bytes, std::uint32_t* count,
                           std::uint32_t** ids, std::uint8_t resolve) override;
  READER_RES GetBodyDataNamed(std::int32_t index, std::int32_t* size, std::uint8_t** bytes, WideChar** name,
                              std::uint8_t resolve) override;
  READER_RES GetBodyCount(std::uint32_t* count) override;
  READER_RES GetBody(std::int32_t index, IBody** body) override;
  READER_RES GetBodyOfReferencedDocument(std::int32_t index, IBody** body) override;
  READER_RES GetBodyIdentifier(std::uint32_t atomId, std::int32_t* count, std::uint32_t** ids) override;
  READER_RES GetBodyAtomId(std::uint32_t atomId, std::uint32_t* id) override;
  READER_RES GetBodyIdPath(std::int32_t index, std::int32_t* count, std::uint32_t** ids,
                           std::uint8_t resolve) override;
  READER_RES GetBodyName(std::int32_t index, WideChar** name, std::uint8_t resolve) override;

  // ComponentDisplay.cpp
  TessellationSet& Tessellations();
  MeshEntities& BodyEntities();
  READER_RES GetDisplayItemCount(std::uint32_t* count) override;
  READER_RES GetDisplayIds(std::int32_t* bodyCount, std::uint32_t** firstItems) override;
  READER_RES GetDisplayIdsAndItems(std::int32_t* bodyCount, std::uint32_t** firstItems,
                                   std::uint32_t** atomIds) override;
  READER_RES GetDisplayItem(std::int32_t index, ITessellation** tessellation) override;
  READER_RES GetMeshEntityCount(std::uint32_t* count) override;
  READER_RES GetMeshEntity(std::int32_t index, IMeshEntity** entity) override;

 private:
  const ComponentFile& File() const { return otherFile_ ? *otherFile_ : tree_.FileOf(instance_); }
  std::int32_t Version() const;
  bool IsInside(std::u16string_view path) const;
  void TakeState(CAssemblyDoc& document, std::u16string_view path);
  void Place();
  READER_RES Load();
  CBody* FindPartBody(std::int32_t atomId);
  READER_RES DisplayResult();
  bool IsDrawnByPart();
  template <class Use>
  READER_RES WithBodies(Use use);
  template <class Use>
  READER_RES WithBodyData(Use use);

  CAssemblyDoc& document_;
  const AssemblyTree& tree_;
  const ComponentInstanceRecord& instance_;
  CComponent* parent_;
  int depth_;
  std::uint32_t number_;
  std::unique_ptr<ComponentFile> otherFile_;  // where the search has found an assembly that it lies in
  ComponentState state_;
  CSolidWorksDoc* lookSource_ = nullptr;
  Transform local_;
  Transform world_;

  const ReferencedModel* model_ = nullptr;
  std::optional<Components> children_;
  std::shared_ptr<ComponentBodies> bodies_;
  std::shared_ptr<ComponentBodyData> bodyData_;
  TessellationSet* tessellations_ = nullptr;
  std::shared_ptr<MeshEntities> drawnBodies_;
};
