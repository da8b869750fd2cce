#include "schema/OwnEntity.h"

#include "schema/Signatures.h"

std::optional<OwnEntity> FindOwnEntity(CDataParser& in) {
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
