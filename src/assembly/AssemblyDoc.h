#pragma once

#include "assembly/Component.h"
#include "objects/documents/ModelDoc.h"

class ChangedBodies;
class PartBodies;
struct AssemblyBodyList;

// The components that a path leads through. A step that none of a level answers to is passed over; the walk
// ends at a part, and at a document that does not open.
struct ComponentWalk {
  CComponent* Last() const { return components.empty() ? nullptr : components.back(); }

  std::vector<CComponent*> components;
  bool isAtEnd = false;  // the last step that it took led to a component
};

// Where a path leads whose components must all have their documents.
struct ResolvedPath {
  // Else those that are stored with the path.
  const std::vector<std::uint32_t>& IdsOr(const ComponentPath& stored) const {
    return result == READER_RES_OK ? nameIds : stored.ids;
  }

  READER_RES result = READER_RES_OK;  // or -1016
  bool lacksDocument = false;
  bool isAssembly = false;
  std::vector<std::uint32_t> nameIds;
};

struct ComponentAppearanceOverride {
  ComponentPath path;
  Look look{};
  bool isHidden = false;
};

// A sub-assembly, with the components inside it that the configuration places.
struct ComponentGroup {
  const ComponentRecord* record;
  std::vector<std::u16string> names{};
  std::vector<std::uint32_t> ids{};
  std::vector<Transform> transforms{};
};

class CAssemblyDoc final : public CModelDoc<IAssemblyDoc> {
 public:
  using CModelDoc::CModelDoc;

  using CModelDoc::ConfigId;
  using CModelDoc::OfConfig;

  const AssemblyTree& Tree();
  const Components& AllComponents();
  // The components of a sub-assembly are made anew wherever it stands.
  Components MakeComponents(CComponent* parent);
  const ReferencedModel& Open(const ComponentInstanceRecord& instance, const ComponentFile& file);

  ComponentWalk Walk(const std::vector<std::u16string_view>& names);  // whatever their case
  CComponent* ComponentAt(std::u16string_view path);  // where it leads, if it begins with one of these
  ResolvedPath ResolveComponentPath(std::u16string_view path);
  std::optional<std::u16string> BuildComponentPath(const IdList& nameIds) override;

  // Whether the configuration holds only a simplified model; its counts of components then come with -1017.
  bool IsReduced() const;
  READER_RES UnlessReduced(READER_RES result) const;

  READER_RES GetAppearance(IAppearance** appearance) override;
  READER_RES GetMissingDocumentList(std::int32_t* count, WideChar*** paths) override;
  READER_RES GetComponentCount(std::uint32_t* count) override;
  READER_RES GetComponent(std::int32_t index, IComponent** component) override;

  // AssemblyBodies.cpp
  ChangedBodies& Changes();
  // Whether its features have changed or removed bodies of that component. Where their list is damaged, any
  // component may have had some.
  bool MayHaveChanged(std::u16string_view componentPath);
  std::vector<CBody*> BodiesAt(const std::u16string& componentPath) override;
  std::vector<ChangedComponentBody> ChangedComponentBodies() override;
  READER_RES GetAssemblyBodyCount(std::uint32_t* count) override;
  READER_RES GetAssemblyBodyComponents(std::int32_t index, std::int32_t* count, std::uint32_t** ids,
                                       std::uint32_t* firstValue, std::uint32_t* secondValue,
                                       std::uint32_t* position, std::uint8_t resolveAtomId) override;
  READER_RES GetAssemblyBodyInfo(std::int32_t index, WideChar** name, std::uint32_t* firstValue,
                                 std::uint32_t* secondValue, std::uint32_t* position,
                                 std::uint8_t resolveAtomId) override;
  READER_RES GetAssemblyBodyTag(std::int32_t index, std::uint32_t* tag) override;
  READER_RES GetAssemblyBodyData(std::int32_t index, std::int32_t* size, std::uint8_t** bytes) override;
  READER_RES GetAssemblyBodyFaces(std::int32_t index, std::uint32_t* count, IFace*** faces) override;
  READER_RES GetAssemblyBody(std::int32_t index, IBody** body) override;
  READER_RES GetBodyCount(std::uint32_t* count) override;
  READER_RES GetBody(std::int32_t index, IBody** body) override;

  // Overrides.cpp
  READER_RES GetComponentAppearanceCount(std::uint32_t* count) override;
  READER_RES GetComponentAppearanceTarget(std::int32_t index, std::int32_t* count, std::uint32_t** ids,
                                          IAppearance** appearance, std::uint8_t* hidden) override;
  READER_RES GetComponentAppearance(std::int32_t index, WideChar** path, IAppearance** appearance,
                                    std::uint8_t* hidden) override;
  READER_RES GetComponentGroupCount(std::uint32_t* count) override;
  READER_RES GetComponentGroupTargets(std::int32_t index, std::int32_t* count, std::uint32_t** ids,
                                      std::uint8_t* flag, std::int32_t* memberCount, std::uint32_t** values,
                                      double*** transforms) override;
  READER_RES GetComponentGroup(std::int32_t index, WideChar** path, std::uint8_t* flag,
                               std::int32_t* memberCount, WideChar*** names, double*** transforms) override;

  // Mates.cpp
  READER_RES GetMateCount(std::uint32_t* count) override;
  READER_RES GetMate(std::int32_t index, IMate** mate) override;

 private:
  const std::vector<ComponentAppearanceOverride>& Overrides();
  const std::vector<ComponentGroup>& Groups();
  AssemblyBodyList& Entries();
  template <class Use>
  READER_RES WithEntry(std::int32_t index, Use use);
  PartBodies& OwnBodies();
  struct MateList;
  MateList& AllMates();

  std::unique_ptr<AssemblyTree> tree_;
  std::optional<Components> components_;
  // By model, id of the configuration, and whether the file is the one that the tree has found.
  std::map<std::tuple<std::int32_t, std::int32_t, bool>, ReferencedModel> models_;
  std::optional<std::vector<ComponentAppearanceOverride>> overrides_;
  std::optional<std::vector<ComponentGroup>> groups_;
  std::shared_ptr<ChangedBodies> changes_;
  std::shared_ptr<AssemblyBodyList> entries_;
  std::shared_ptr<PartBodies> ownBodies_;
  std::shared_ptr<MateList> mates_;
};
