#pragma once

#include <map>

#include "objects/topology/Body.h"

class CComponent;

// A body that an assembly has changed, as one component has it. It takes what the assembly does not know from
// the part's body that it was made of, if the part still has that.
class ComponentBody final : private BodyOwner {
 public:
  // `number` counts those of the component.
  ComponentBody(CComponent& component, CBody& changed, CBody* original, std::size_t number);

  CBody& Body() { return body_; }

 private:
  std::int32_t Version() const override { return source_.Version(); }
  const std::u16string& TemporaryFolder() const override { return source_.TemporaryFolder(); }
  bool HasFeatureOf(std::int32_t stamp) const override { return source_.HasFeatureOf(stamp); }
  IdList AtomsOf(std::int32_t atomId) override { return source_.AtomsOf(atomId); }
  std::optional<std::int32_t> FirstAtomOf(std::int32_t atomId) override {
    return source_.FirstAtomOf(atomId);
  }
  BodyAppearance AppearanceOf(CBody& body) override { return source_.AppearanceOf(body); }
  IMaterialProperty* MaterialOf(CBody& body) override { return source_.MaterialOf(body); }
  const std::u16string* NameOf(CFace& face) override;
  std::vector<FaceAppearance> FaceAppearancesOf(CBody& body) override;
  std::vector<ITessellation*> TessellationsOf(CBody& body) override;

  void NameFaces();

  CComponent& component_;
  CBody* original_;
  BodyOwner& source_;
  std::size_t number_;
  CBody body_;
  std::optional<std::vector<const std::u16string*>> faceNames_;
};
