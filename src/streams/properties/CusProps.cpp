#include "streams/properties/CusProps.h"

#include "Features/CustomProperties.h"
#include "document/SolidWorksDoc.h"

namespace {

constexpr std::int32_t kOtherKind = 4;

}  // namespace

CCusProps::CCusProps(const CSolidWorksDoc& root) {
  su_CArchive in(root.Streams().First(StreamKind::CusProps).Parser());
  const auto* manager = in.ReadObject<moCusPropMgr_c>();
  if (!manager) return;
  for (const auto& [configId, container] : manager->containers) {
    if (!container || !container->file) continue;
    for (const moAdvCusPropList_c* list : container->file->lists) {
      for (const moAdvCusProp_c* property : list->properties) {
        if (property->valueKind != kOtherKind) continue;
        others_.emplace(configId, property->name);
        others_.emplace(kAny, property->name);
      }
    }
  }
}
