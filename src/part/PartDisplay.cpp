// What a part looks like and what it is made of.

#include "config/CMgr.h"
#include "config/ModelData.h"
#include "config/looks/ModelLooks.h"
#include "display/DisplayList.h"
#include "document/Kept.h"
#include "objects/appearance/Appearances.h"
#include "objects/appearance/Material.h"
#include "objects/display/Tessellation.h"
#include "part/PartBodies.h"
#include "part/PartDoc.h"

namespace {

constexpr Holds kPartMaterial{.since = {2201}};

// The material of one configuration, looked up when the object is built. No look or an empty path
// leaves the result OK and the property empty, which is how "no material" differs from a tree that
// could not be read.
struct PartMaterial {
  PartMaterial(CSolidWorksDoc& root, std::int32_t configId) {
    const ConfigurationRecord* record = root.Get<CMgr>().Find(configId);
    // The look of the configuration's own record goes before the one read for the part.
    const Look& look = record && record->look ? record->look : root.Get<Kept<ReadPartLook>>(configId).value;
    if (!look || look->path.empty()) return;
    const MaterialTree& tree = root.Get<MaterialTree>();
    // Taken before the lookup, so that trouble with the tree is reported even when a material is
    // found.
    result = tree.Result();
    if (auto material = tree.OfPart(look->path))
      property.emplace(root.GetSession().lock, std::move(*material));
  }

  READER_RES result = READER_RES_OK;
  std::optional<CMaterialProperty> property;
};

// -1 when a face has no tessellation.
READER_RES FillFromBodies(FaceTable& table, const std::vector<CBody*>& bodies) {
  for (CBody* body : bodies) {
    // Bodies without an atom id are entered as 0, which keeps this list in step with firstFaces.
    table.bodyIds.push_back(body->atomId.value_or(0));
    // The number of faces so far is where this body begins. Bodies with 6 and 4 faces give the
    // offsets 0 and 6, and the second one owns entries 6 to 9. A body without faces has the same
    // offset as the next.
    table.firstFaces.push_back(static_cast<std::uint32_t>(table.faces.size()));
    for (const auto& face : body->Faces().all) {
      // The table stays half filled here; the code returned keeps WithFaces from using it.
      if (!table.faces.emplace_back(body->TessellationOf(*face))) return READER_RES_FAILED;
    }
  }
  return READER_RES_OK;
}

}  // namespace

READER_RES CPartDoc::GetAppearance(IAppearance** appearance) {
  return Guarded([&] {
    const Look& look = OfConfig<Kept<ReadPartLook>>().value;
    return look ? HandOut(appearance, root_->Get<Appearances>().Of(look)) : READER_RES_FAILED;
  });
}

READER_RES CPartDoc::GetMaterialProperty(IMaterialProperty** material) {
  return Guarded(kPartMaterial, [&] {
    auto& [result, property] = OfConfig<PartMaterial>();
    // Where no material was found, a null property is handed out; a failed lookup gives its own
    // code instead.
    return result == READER_RES_OK ? HandOut(material, property ? &*property : nullptr) : result;
  });
}

READER_RES CPartDoc::GetMaterial(MaterialInfo* material) {
  // Written first, so the caller has a density of -1 whenever none can be read.
  HandOut(material, MaterialInfo{-1});
  return Guarded([&] {
    const std::optional<double> density = ReadDensity(Config().OwnData(StreamKind::Config));
    return density ? HandOut(material, MaterialInfo{*density}) : READER_RES_FAILED;
  });
}

const FaceTable& CPartDoc::Faces() {
  return faces_.Get([&](FaceTable& table) {
    // The display list shows the bodies that those of relocated documents have replaced.
    if (HasNewSources()) return FillFromBodies(table, Bodies().All());
    // Otherwise the faces come from the display list, and no body has to go to the kernel for
    // them.
    const CDisplayList& list = root_->Get<CDisplayList>();
    table = root_->Get<TessellationSets>().Of(list.Part(ConfigId()));
    return list.Result();
  });
}

// Gives the code of `use`, or why there is no table.
template <class Use>
READER_RES CPartDoc::WithFaces(Use use) {
  return Guarded([&] {
    // Faces has to be called before the result is looked at, because it is what fills faces_.
    const FaceTable& table = Faces();
    return faces_.Result() == READER_RES_OK ? use(table) : faces_.Result();
  });
}

// Keeps an earlier error. Otherwise it tells whether the display list has this configuration and
// is current. The callers have handed out their values by then, so they come along even when the
// code says that they are stale.
READER_RES CPartDoc::UnlessStale(READER_RES result) const {
  if (result != READER_RES_OK) return result;
  const CDisplayList& list = root_->Get<CDisplayList>();
  const bool isOfAnother = list.IsRead() && !list.Part(ConfigId());
  return !isOfAnother && IsDisplayListCurrent(*root_, ConfigId()) ? READER_RES_OK
                                                                  : READER_RES_DATA_UNAVAILABLE;
}

READER_RES CPartDoc::GetFaceCount(std::uint32_t* count) {
  return WithFaces([&](const FaceTable& table) { return UnlessStale(HandOut(count, table.faces.size())); });
}

READER_RES CPartDoc::GetFaceBodyOffsets(std::int32_t* count, std::uint32_t** offsets) {
  // Cleared before anything can fail, so the caller never finds old values next to an error.
  HandOut(count, 0);
  HandOut(offsets, nullptr);
  return WithFaces(
      [&](const FaceTable& table) { return UnlessStale(HandOut(count, offsets, table.firstFaces)); });
}

READER_RES CPartDoc::GetFaceBodyTable(std::int32_t* count, std::uint32_t** offsets, std::uint32_t** atomIds) {
  HandOut(count, 0);
  HandOut(offsets, nullptr);
  // Ends the call before a table is built if the ids could not be handed out anyway.
  if (HandOut(atomIds, nullptr) != READER_RES_OK) return READER_RES_FAILED;
  return WithFaces([&](const FaceTable& table) {
    // Entry n of the offsets and entry n of the ids belong to the same body, so both lists have to
    // come from one table.
    const READER_RES result = HandOut(count, offsets, table.firstFaces);
    return UnlessStale(result == READER_RES_OK ? HandOut(atomIds, table.bodyIds) : result);
  });
}

// The index runs through the faces of all bodies. Staleness is not checked here, so a tessellation
// can be had even where the count came with an error.
READER_RES CPartDoc::GetFaceTessellation(std::int32_t index, ITessellation** tessellation) {
  return WithFaces([&](const FaceTable& table) {
    HandOut(tessellation, nullptr);
    return Item(table.faces, index, tessellation);
  });
}
