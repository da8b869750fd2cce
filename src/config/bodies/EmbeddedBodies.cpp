#include "config/bodies/EmbeddedBodies.h"

#include <algorithm>

#include "archive/LayoutText.h"
#include "archive/formats/Inflate.h"

namespace {

// How far the state lies before the data.
std::int64_t StateDistance(std::int32_t version) {
  if (version <= 1950) return 13;
  if (version <= 3100) return 14;
  if (version <= 5000) return 18;
  return version <= 12000 ? 20 : 24;
}

}  // namespace

std::vector<EmbeddedBody> FindEmbeddedBodies(CDataParser in) {
  const Bytes marker = in.Version() > 2800 ? Bytes(kChunksMarker) : Bytes(kImplodedBodyStart);
  std::vector<EmbeddedBody> bodies;
  while (in.FindBytes(marker)) {
    EmbeddedBody body;
    body.position = in.Position();
    CDataParser before = in;
    before.Back(StateDistance(in.Version()));
    before.Read(&body.state);
    before = in;
    before.Back(18);
    const bool isHidden = before.Read<std::uint16_t>() != 0;
    const bool isGroup = before.Read<std::uint32_t>() == 3;
    const auto count = before.Read<std::int16_t>();
    if (in.Version() > 11000 && isGroup && count > 1) {
      body.groupCount = count;
      body.isGroupHidden = isHidden;
    }
    before.Seek(in.Position() - 4);
    const auto size = before.Read<std::uint32_t>();
    if (before && size >= marker.size() && size <= in.Left()) {
      body.data = in.ReadBytes(size);
      bodies.push_back(body);
    } else {
      in.Skip(marker.size());
    }
  }
  return bodies;
}

std::optional<bool> IsCurveHidden(CDataParser in, const EmbeddedBody& curve) {
  std::uint32_t state = curve.state;
  if (state != 4 && state != 5) {
    // Lists of one length follow the data. One counts from 1; the state is found 6 bytes behind it.
    in.Seek(curve.position + std::ssize(curve.data));
    in.Pass("[>4100 skip2] skip16");
    const auto count = in.Read<std::int16_t>();
    in.Skip(4 * std::int64_t{count});
    if (count > 0 && in.Read<std::int16_t>() == count) {
      std::vector<std::int16_t> numbers{count};
      for (int i = 1; i <= count; ++i) numbers.insert(numbers.end(), {static_cast<std::int16_t>(i), 0});
      const Bytes pattern = AsBytes<std::int16_t>(numbers);
      if (in.FindBytes(pattern)) {
        in.Skip(std::ssize(pattern) + 6);
        const auto hidden = in.Read<std::uint16_t>();
        if (in && hidden <= 1) state = hidden;
      }
    }
  }
  if (state == 3 || state > 5) return {};
  return state == 1 || state == 2 || state == 5;
}

bool IsSheetHidden(CDataParser in, const EmbeddedBody& sheet) {
  in.Seek(sheet.position + std::ssize(sheet.data));
  in.Pass("[<=1950 {u16: u16}] [>1950 skip2]");
  return in.Read<std::uint32_t>() == 1;
}
