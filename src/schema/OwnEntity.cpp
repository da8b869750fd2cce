#include "schema/OwnEntity.h"

#include "archive/LayoutText.h"

std::optional<OwnEntity> FindOwnEntity(CDataParser& in) {
  constexpr std::uint8_t kOwnComponent[] = {2, 0};  // behind the tags of an entity and of its component
  while (in.FindBytes(kOwnComponent)) {
    CDataParser tag = in;
    in.Skip(sizeof kOwnComponent);
    const StoredTag component = ReadStoredTagBackward(tag);
    if (!component || !ReadStoredTagBackward(tag)) continue;
    in.Pass("?u8(u8)");
    return OwnEntity{tag, component};
  }
  return std::nullopt;
}
