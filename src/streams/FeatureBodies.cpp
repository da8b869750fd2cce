#include "streams/FeatureBodies.h"

#include <algorithm>

#include "archive/formats/Inflate.h"

namespace {

constexpr std::uint8_t kOtherImplodedStart[] = {0x01, 0x06, 0xA8, 0xD8};

// The next packed body; its size stands before it. Old bodies begin in the other way once there is no more
// of the first. Empty where the stream ends within it.
Bytes ReadBody(CDataParser& in, bool& isOther) {
  if (in.Version() > 2800) {
    if (!in.FindBytes(kChunksMarker)) in.Fail();
  } else {
    if (!isOther) isOther = !in.FindBytes(kImplodedBodyStart);
    if (isOther && !in.FindBytes(kOtherImplodedStart)) in.Fail();
  }
  in.Back(4);
  const std::int64_t size = in.Read<std::uint32_t>();
  const Bytes body = in.ReadBytes(std::min(size, in.Left()));
  return std::ssize(body) == size ? body : Bytes();
}

}  // namespace

std::vector<FeatureBody> ReadFeatureBodies(CDataParser in) {
  const std::int32_t version = in.Version();
  std::vector<FeatureBody> bodies;
  bool isOther = false;
  std::int64_t repeated = 0;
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
      body.data = ReadBody(in, isOther);
      const bool hasCompanion = parts == 1 && in.Left() > 4 && !in.StartsWith(kTextMarker);
      if (hasCompanion && in.Peek<std::uint32_t>() <= in.Left() - 4) {
        body.companion = in.ReadBytes(in.Read<std::uint32_t>());
      }
      repeated += std::ssize(body.name);
      if (repeated > in.Size()) in.Fail();  // small data must not grow large by its names
      if (!body.data.empty()) bodies.push_back(body);
    });
  }
  return in ? bodies : std::vector<FeatureBody>();
}
