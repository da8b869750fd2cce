#include "streams/FeatureBodies.h"

#include "archive/Inflate.h"

namespace {

constexpr std::uint8_t kOtherImplodedStart[] = {0x01, 0x06, 0xA8, 0xD8};

// The next packed body; its size stands before it.
Bytes ReadBody(CDataParser& in) {
  const bool isFound = in.Version() > 2800
                           ? in.FindBytes(kChunksMarker)
                           : in.FindBytes(kImplodedBodyStart) || in.FindBytes(kOtherImplodedStart);
  if (!isFound) in.Fail();
  in.Back(4);
  return in.ReadBytes(in.Read<std::uint32_t>());
}

}  // namespace

std::vector<FeatureBody> ReadFeatureBodies(CDataParser in) {
  const std::int32_t version = in.Version();
  std::vector<FeatureBody> bodies;
  for (auto left = in.Read<std::uint32_t>(); left > 0 && in.FindBytes(kTextMarker); --left) {
    FeatureBody body;
    body.name = in.ReadCString();
    std::uint32_t parts = 1;
    if (version > 12000) {
      in.Skip(4);
      in.Read(&parts);
      if (parts == 0) in.Fail();
    }
    body.isOneOfSeveral = parts > 1;
    in.Times(parts, [&] {
      body.isExcluded = version > 2800 && in.Read<std::uint16_t>() == 1;
      body.data = ReadBody(in);
      const bool hasCompanion = parts == 1 && in.Left() > 4 && !in.StartsWith(kTextMarker);
      if (hasCompanion && in.Peek<std::uint32_t>() <= in.Left() - 4) {
        body.companion = in.ReadBytes(in.Read<std::uint32_t>());
      }
      bodies.push_back(body);
    });
  }
  return in ? bodies : std::vector<FeatureBody>();
}
