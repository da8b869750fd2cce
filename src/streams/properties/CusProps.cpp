#include "streams/properties/CusProps.h"

#include "Features/CustomProperties.h"
#include "document/SolidWorksDoc.h"

namespace {

constexpr std::int32_t kOtherKind = 4;

}  // namespace

CCusProps::CCusProps(const CSolidWorksDoc& root) {
  const Stream& stream = root.Streams().First(StreamKind::CusProps);
  if (stream.Data().empty()) {
    result_ = READER_RES_FAILED;
    return;
  }
  su_CArchive in(stream.Parser());
  const auto* manager = in.ReadObject<moCusPropMgr_c>();
  result_ = in.Result();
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
