#include "config/features/ModelUse.h"

#include "archive/StoredTag.h"

ModelUse FindModelUse(CDataParser& in) {
  constexpr std::int64_t kBehindTag = 8;
  if (!in.FindBytes(kTextMarker)) in.Fail();
  in.Back(kLongTagSize + kBehindTag);
  ModelUse use;
  const bool isLong = in.Read<std::uint16_t>() == kLongTag;
  in.Read(&use.documentNumber);
  if (!isLong) use.documentNumber >>= 16;
  in.Skip(2);
  use.flag = in.Read<std::uint16_t>() == 1;
  in.Read(&use.stamp);
  use.configurationName = in.ReadCString();
  in.Read(&use.configurationId);
  return use;
}
