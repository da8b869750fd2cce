#include "config/MassProperties.h"

#include "archive/LayoutText.h"

std::optional<MassProperties> ReadMassProperties(CDataParser& in) {
  in.Skip(4);  // 0 where the model has been changed since
  const auto values = in.Read<std::array<double, 12>>();
  const auto [x, y, z, volume, area, mass, xx, yy, zz, xy, xz, yz] = values;
  MassProperties read{{x, y, z}, volume, area, mass, {xx, xy, xz, xy, yy, yz, xz, yz, zz}};
  in.Pass("u32 [>5000 skip24]");
  if (in.Version() > 5000) {
    for (bool& flag : read.flags) flag = in.Read<std::uint32_t>() != 0;
  } else {
    read.flags.fill(in.Read<std::uint32_t>() != 0);
  }
  if (!in || values == std::array<double, 12>()) return {};
  return read;
}
