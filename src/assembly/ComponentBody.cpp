#include "assembly/ComponentBody.h"

#include <algorithm>

#include "assembly/AssemblyDoc.h"
#include "assembly/ChangedBodies.h"
#include "display/DisplayList.h"
#include "objects/display/Tessellation.h"

namespace {

// What a face of a changed body goes by.
struct FaceIdValues {
  const IdList* ids;
  std::optional<bool> isMarkedNew;  // by the numbers behind them, where there are any
  bool isChosen = false;            // among several: those that it had in the part
};

FaceIdValues GetFaceIdValues(CFace& face) {
  FaceIdValues values{&face.Ids(), {}};
  const auto markOf = [&](const IdList& ids) {
    const IdList* behind = ids.size() > 1 ? face.SecondaryIds(FeatureOf(ids)) : nullptr;
    return behind && behind->size() > 1 ? std::optional((*behind)[1]) : std::nullopt;
  };
  if (face.IdGroups().size() < 2) {
    if (const auto mark = markOf(face.Ids())) values.isMarkedNew = *mark == -1;
    return values;
  }
  for (const IdList& ids : face.IdGroups()) {
    if (markOf(ids) == 0) values = {&ids, {}, true};
  }
  return values;
}

}  // namespace

ComponentBody::ComponentBody(CComponent& component, CBody& changed, CBody* original, std::size_t number)
    : component_(component),
      original_(original),
      source_(original ? original->Owner() : changed.Owner()),
      number_(number),
      body_(component.Document().Root().GetSession().lock, *this, changed.Tag()) {
  body_.type = changed.type;
  if (!original) return;
  body_.isFeatureBody = original->isFeatureBody;
  body_.isHidden = original->isHidden;
  body_.name = original->name;
  body_.hasName = original->hasName;
}

// A face has the name of the one with the same neighbours, or else of the one with the same first id.
void ComponentBody::NameFaces() {
  std::map<std::vector<IdList>, const std::u16string*> byAdjacency;
  std::map<IdList, const std::u16string*> byId;
  for (const auto& face : original_->Faces().all) {
    const std::u16string* name = source_.NameOf(*face);
    if (name && !face->Adjacency().empty()) byAdjacency[Copy(face->Adjacency())] = name;
    if (name && !face->IdGroups().empty()) byId.emplace(face->IdGroups().front(), name);
  }
  faceNames_.emplace();
  for (const auto& face : body_.Faces().all) {
    const std::u16string* name = byAdjacency.empty() ? nullptr : Lookup(byAdjacency, Copy(face->Adjacency()));
    faceNames_->push_back(name || face->IdGroups().empty() ? name : Lookup(byId, face->IdGroups().front()));
  }
}

const std::u16string* ComponentBody::NameOf(CFace& face) {
  if (!original_) return nullptr;
  if (!faceNames_) NameFaces();
  return (*faceNames_)[face.Index()];
}

// What was a face of the part looks as it did. A new one looks as the feature that has made it: it is the own
// look of the innermost assembly that has one, and shows that of the outermost.
std::vector<FaceAppearance> ComponentBody::FaceAppearancesOf(CBody& body) {
  const std::int32_t version = component_.Document().Root().Version();
  const bool inherits = original_ && version > 4100;
  std::map<IdList, FaceAppearance> before;
  for (std::size_t i = 0; inherits && i < original_->Faces().all.size(); ++i) {
    CFace& face = *original_->Faces().all[i];
    if (!face.Ids().empty()) before.emplace(face.Ids(), original_->AppearanceOf(face));
  }
  std::vector<FaceAppearance> all;
  for (const auto& face : body.Faces().all) {
    const FaceIdValues values = GetFaceIdValues(*face);
    const bool isMarked = version <= 9000 && values.isMarkedNew.value_or(false);
    FaceAppearance& it = all.emplace_back(isMarked ? FaceAppearance() : Lookup(before, *values.ids));
    for (CComponent* level = &component_; level; level = level->Parent()) {
      IAppearance* ofFeature = level->Document().Changes().AppearanceOfFeature(face->Ids());
      if (ofFeature && inherits && !values.isChosen && !it.own) it.own = ofFeature;
      if (ofFeature) it.derived = ofFeature;
    }
  }
  return all;
}

// Only the outermost assembly has drawn it. Several may have one atom.
std::vector<ITessellation*> ComponentBody::TessellationsOf(CBody& body) {
  CAssemblyDoc& outermost = component_.Outermost();
  const BodyList* list =
      outermost.Root().Get<CDisplayList>().Component(outermost.ConfigId(), component_.Path());
  if (!list || !body.atomId) return {};
  const auto fits = [&](const DisplayBody& drawn) {
    return drawn.id == static_cast<std::uint32_t>(*body.atomId) &&
           drawn.faces.size() == body.Faces().all.size();
  };
  const bool isInOrder = number_ < list->bodies.size() && fits(list->bodies[number_]);
  const auto drawn = isInOrder ? list->bodies.begin() + number_ : std::ranges::find_if(list->bodies, fits);
  if (drawn == list->bodies.end()) return {};
  return outermost.Root().Get<TessellationSets>().FacesOf(*list, *drawn);
}
