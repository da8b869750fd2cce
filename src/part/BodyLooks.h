#pragma once

#include <map>

#include "Features/looks/StoredLooks.h"
#include "config/looks/ModelLooks.h"
#include "display/DisplayList.h"
#include "objects/appearance/Appearances.h"
#include "objects/appearance/Material.h"
#include "objects/topology/Body.h"
#include "streams/looks/VisualState.h"

// What a configuration of a part says of the looks of bodies and faces. A body is known by its atom and its
// faces, so it may also be one that an assembly has changed.
class BodyLooks {
 public:
  BodyLooks(CSolidWorksDoc& root, std::int32_t configId);

  BodyAppearance AppearanceOf(CBody& body);
  IMaterialProperty* MaterialOf(CBody& body);
  // These two have one for each face, or none at all.
  std::vector<FaceAppearance> FaceAppearancesOf(CBody& body);
  std::vector<ITessellation*> TessellationsOf(CBody& body);

 private:
  using Looks = std::vector<Look>;  // by the index of the face
  using Entries = std::vector<const DisplayEntry*>;

  Look FromDisplayState(CBody& body);
  Look FromModel(CBody& body);
  const DisplayBody* InDisplayList(CBody& body);
  Entries EntriesOf(CBody& body);
  Look FeatureLookOf(const IdList& ids);
  // What a face shows of the look that the display list or the model has for it.
  IAppearance* Drawn(CFace& face, const Look& look);
  IAppearance* Stored(CFace& face, const Look& look);
  Looks FacesFromModel(CBody& body);
  FaceAppearance Own(CFace& face, const DisplayEntry* entry);

  CSolidWorksDoc& root_;
  Appearances& appearances_;
  std::int32_t configId_;
  std::int32_t displayState_;
  bool isDisplayListCurrent_;
  const FeatureLooks& features_;
  // What the model and the display state say, without what does not count.
  std::vector<const FaceLook*> faces_;
  std::map<std::pair<std::int32_t, std::uint32_t>, Look> byIdentifier_;
  std::vector<BodyLook> bodies_;
  std::map<std::int32_t, Look> byAtom_;
  std::map<std::int32_t, std::pair<const VisualStateGroup*, Look>> byPastAtom_;
  // The host's objects.
  std::map<std::u16string_view, std::optional<CMaterialProperty>> materials_;
};
