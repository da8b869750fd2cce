// The states in which a model is shown, its size and its mass.

#include "config/CMgr.h"
#include "config/ModelData.h"
#include "display/DisplayList.h"
#include "document/Kept.h"
#include "objects/display/DisplayStates.h"
#include "objects/documents/ModelDoc.h"
#include "objects/properties/MassProperty.h"

namespace {

constexpr Holds kMassProperty{READER_RES_NOT_AVAILABLE};
constexpr Holds kDisplayStates{READER_RES_NOT_IN_VERSION, {4400, 3100}, READER_RES_NOT_AVAILABLE};

struct Mass {
  Mass(CSolidWorksDoc& root, std::int32_t configId) {
    const ConfigurationRecord* record = root.Get<CMgr>().Find(configId);
    if (record && record->mass) property.emplace(root.GetSession().lock, *record->mass);
    whyNot = record ? READER_RES_DATA_UNAVAILABLE : READER_RES_FAILED;
  }

  std::optional<CMassProperty> property;
  READER_RES whyNot;
};

}  // namespace

template <class Interface>
READER_RES CModelDoc<Interface>::GetDisplayStateMgr(IDisplayStateMgr** manager) {
  HandOut(manager, nullptr);
  return Guarded(kDisplayStates, [&] { return HandOut(manager, &root_->Get<CDisplayStateMgr>()); });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetBoundingBox(double** box) {
  if (kType == DocumentType::Assembly) HandOut(box, nullptr);
  return Guarded(kGeometry, [&] {
    if (root_->Version() < 3400) {
      const std::optional<BoundingBox> drawn = ReadDrawnBox(*root_, ConfigId());
      return drawn ? HandOut(box, *drawn) : READER_RES_FAILED;
    }
    const std::optional<BoundingBox>& stored = OfConfig<Kept<ReadBoundingBox>>().value;
    return stored ? HandOut(box, *stored) : READER_RES_NOT_LOADED;
  });
}

template <class Interface>
READER_RES CModelDoc<Interface>::GetMassProperty(IMassProperty** property) {
  HandOut(property, nullptr);
  return Guarded(kMassProperty, [&] {
    Mass& mass = OfConfig<Mass>();
    return mass.property ? HandOut(property, &*mass.property) : mass.whyNot;
  });
}
