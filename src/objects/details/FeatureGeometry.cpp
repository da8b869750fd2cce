#include "objects/details/FeatureGeometry.h"

#include <algorithm>

#include "config/Config.h"
#include "config/ModelData.h"
#include "document/Kept.h"
#include "objects/Lists.h"
#include "objects/topology/Body.h"

namespace {

using Ids = std::vector<std::uint32_t>;

// Where the ids of a face name the feature that has made it.
constexpr std::size_t kFeature = 1, kStamp = 2;

bool IsOf(const IdList& ids, std::int32_t feature) {
  return ids.size() > kFeature && ids[kFeature] == feature;
}

std::uint32_t IdOf(const CBody& body) { return body.atomId.value_or(0); }

template <class Some>
READER_RES HandOutSome(std::uint32_t* count, std::uint32_t** ids, const Some& some) {
  return some.empty() ? READER_RES_FAILED : HandOut(count, ids, Ids(some.begin(), some.end()));
}

// The first of the features that a face of the body names.
std::optional<std::int32_t> FirstOn(CBody& body, const std::set<std::int32_t>& features) {
  for (const auto& face : body.Faces().all) {
    for (const IdList& ids : face->IdGroups()) {
      if (ids.size() > kFeature && features.contains(ids[kFeature])) return ids[kFeature];
    }
  }
  return std::nullopt;
}

}  // namespace

std::recursive_mutex& FeatureGeometry::Lock() const { return root_.GetSession().lock; }

std::vector<CBody*> FeatureGeometry::PartBodies() const {
  return model_.IsAssembly() ? std::vector<CBody*>() : model_.BodiesAt({});
}

// Whether a feature of this document was made at that time.
bool FeatureGeometry::IsStamp(std::int32_t id) {
  return root_.Get<Kept<ReadFeatureStamps>>(configId_).value.contains(id);
}

READER_RES FeatureGeometry::GetFeatureBodyIds(std::int32_t feature, std::uint32_t* count,
                                              std::uint32_t** ids) {
  std::set<std::uint32_t> bodies;
  for (CBody* body : PartBodies()) {
    if (FirstOn(*body, {feature})) bodies.insert(IdOf(*body));
  }
  return HandOutSome(count, ids, bodies);
}

READER_RES FeatureGeometry::GetFeatureFaceIds(std::int32_t feature, std::uint32_t bodyId,
                                              std::uint32_t* count, std::uint32_t** ids) {
  Ids faces;
  for (CBody* body : PartBodies()) {
    if (IdOf(*body) != bodyId) continue;
    for (const auto& face : body->Faces().all) {
      for (const IdList& group : face->IdGroups()) {
        if (IsOf(group, feature)) faces.push_back(Kernel::Identifier(face->Tag()));
      }
    }
  }
  return HandOutSome(count, ids, faces);
}

// The ids of a copy go on with those of its original, in which the id of a feature stands before its stamp.
READER_RES FeatureGeometry::GetFeatureInstanceIds(std::int32_t feature, std::uint32_t* count,
                                                  std::uint32_t** ids) {
  std::vector<CBody*> bodies = PartBodies();
  for (const ChangedComponentBody& changed : model_.ChangedComponentBodies()) bodies.push_back(changed.body);
  std::set<std::uint32_t> originals;
  for (CBody* body : bodies) {
    for (const auto& face : body->Faces().all) {
      bool isFound = false;
      for (const IdList& group : face->IdGroups()) {
        if (group.size() <= kStamp + 1 || !IsOf(group, feature)) continue;
        const auto first = group.begin() + kStamp + 1, last = isFound ? first + 1 : group.end();
        const auto stamp = std::find_if(first, last, [&](std::int32_t id) { return IsStamp(id); });
        if (stamp == last) continue;
        originals.insert(stamp[-1]);
        isFound = true;
      }
    }
  }
  return HandOutSome(count, ids, originals);
}

// The stamp tells the assembly's feature from one of the part that has the same id.
const std::vector<FeatureGeometry::ChangedFaces>& FeatureGeometry::ChangedBy(std::int32_t feature) {
  if (const auto known = changed_.find(feature); known != changed_.end()) return known->second;
  const auto isMade = [&](const IdList& ids) {
    return ids.size() > kStamp && IsOf(ids, feature) && IsStamp(ids[kStamp]);
  };
  std::vector<ChangedFaces> all;
  for (const ChangedComponentBody& changed : model_.ChangedComponentBodies()) {
    Ids faces;
    for (const auto& face : changed.body->Faces().all) {
      if (std::ranges::any_of(face->IdGroups(), isMade)) faces.push_back(Kernel::Identifier(face->Tag()));
    }
    if (!faces.empty()) all.push_back({changed, std::move(faces)});
  }
  return changed_[feature] = std::move(all);
}

READER_RES FeatureGeometry::GetFeatureComponentBodyCount(std::int32_t feature, std::uint32_t* count) {
  const std::size_t size = ChangedBy(feature).size();
  return size == 0 ? READER_RES_FAILED : HandOut(count, size);
}

READER_RES FeatureGeometry::GetFeatureComponentBody(std::int32_t feature, std::uint32_t index, IBody** body,
                                                    std::uint32_t* faceCount, std::uint32_t** faceIds,
                                                    std::uint32_t* componentCount,
                                                    std::uint32_t** componentIds) {
  if (!model_.IsAssembly()) return READER_RES_FAILED;
  return At(ChangedBy(feature), index, [&](const ChangedFaces& it) {
    return HandOutEach(body, it.body, faceCount, it.faces.size(), faceIds, it.faces, componentCount,
                       it.components.size(), componentIds, it.components);
  });
}

std::map<std::int32_t, std::int32_t> FeatureGeometry::FeatureOfEachCopy(
    const std::set<std::int32_t>& features) const {
  std::map<std::int32_t, std::int32_t> byBody;
  if (features.empty()) return byBody;
  for (CBody* body : PartBodies()) {
    if (body->type != BodyType::Solid) continue;
    if (const auto feature = FirstOn(*body, features)) byBody.emplace(IdOf(*body), *feature);
  }
  return byBody;
}

Ids FeatureGeometry::CopiedBodies(const std::set<std::int32_t>& features) {
  Ids bodies;
  for (const auto& [body, feature] : FeatureOfEachCopy(features)) bodies.push_back(body);
  return bodies;
}

std::optional<Ids> FeatureGeometry::MovedBodies(std::set<std::int32_t> features) {
  for (const auto& [body, feature] : FeatureOfEachCopy(features)) features.erase(feature);
  std::set<std::int32_t> atoms;
  for (const Atom& atom : root_.Get<CConfig>(configId_).Atoms()) {
    if (features.contains(atom.feature)) atoms.insert(atom.id);
  }
  Ids bodies;
  if (atoms.empty()) return bodies;
  for (CBody* body : PartBodies()) {
    const auto wasMoved = [&](std::int32_t atom) { return atoms.contains(atom); };
    if (body->type == BodyType::Solid && std::ranges::any_of(body->AtomIds(), wasMoved))
      bodies.push_back(IdOf(*body));
  }
  return bodies.empty() ? std::nullopt : std::optional(bodies);
}
