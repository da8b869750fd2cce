#pragma once

#include <map>
#include <vector>

#include "Features/looks/VisualProperties.h"
#include "Features/references/EntityReference.h"

constexpr std::int32_t kFirstAtom = 101;  // the lowest id

// The look that a model has given to a face.
struct FaceLook {
  Look look;
  std::int32_t atomId = 0;  // that its body was then
  IdList ids{};
  // Above version 4100, where the model knows: the atom that its body is now, and the kernel's identifier.
  std::optional<std::pair<std::int32_t, std::uint32_t>> inKernel{};
};

struct BodyLook {
  Look look;
  std::int32_t atomId = 0;
  std::vector<IdList> idLists{};  // of some of its faces
};

struct StoredLooks {
  std::vector<std::pair<std::int32_t, Look>> ofFeatures{};  // by their ids
  std::vector<FaceLook> ofFaces{};
  std::vector<BodyLook> ofBodies{};
};

// From behind its tag; null when the data end in it.
Look ReadLook(CDataParser& in);

// The lists of a model's main stream.
std::vector<FaceLook> ReadFaceLooks(su_CArchive& in);
std::vector<BodyLook> ReadBodyLooks(su_CArchive& in);

// The look of a face in a configuration that is not the active one.
class moFaceColorConfig_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  FaceLook face;
};

// The looks of a configuration's bodies, as far as they name their materials.
struct BodyMaterials {
  // "library|name|number"; empty without one.
  std::u16string_view Find(std::int32_t atomId,
                           const std::map<std::int32_t, std::int32_t>& atomsBefore) const;

  std::map<std::int32_t, Look> byAtom;          // that the body was then
  std::map<std::uint32_t, Look> byNumber;       // the same, by their last words
  std::map<std::int32_t, std::uint32_t> links;  // from the atoms of today to these numbers
};
BodyMaterials ReadBodyMaterials(su_CArchive& in);
// The next such list, where no archive comes by; an empty one without any.
BodyMaterials FindBodyMaterials(CDataParser in);
