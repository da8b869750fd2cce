#include "config/bodies/SourceStamps.h"

#include <algorithm>

#include "archive/Archive.h"
#include "archive/LayoutText.h"

namespace {

// How far the feature's id lies before its data: in version 15000, which was never seen so, either of two.
std::int64_t IdDistance(CDataParser data, std::int32_t feature) {
  const std::int32_t version = data.Version();
  if (version <= 8000) return version > 3400 ? 34 : 30;
  if (version <= 12000) return version > 11000 ? 46 : 42;
  data.Back(54);
  return version > 15000 || (version > 14000 && data.Peek<std::int32_t>() == feature) ? 54 : 50;
}

}  // namespace

std::optional<SourceStamp> ReadSourceStamp(CDataParser in, std::int32_t feature,
                                           std::span<const EmbeddedBody> bodies) {
  constexpr std::int64_t kStampToId = 50, kCountToData = 14;
  const auto first = std::ranges::lower_bound(bodies, in.Position(), {}, &EmbeddedBody::position);
  if (first == bodies.end()) return {};
  in.Seek(first->position);
  in.Back(IdDistance(in, feature) + kStampToId);
  if (!in || in.Peek<std::int32_t>(kStampToId) != feature) return {};
  SourceStamp stamp{in.Peek<std::uint32_t>(), {}};
  in.Seek(first->position - kCountToData);
  const auto count = in.Read<std::uint32_t>();
  if (count == 0 || count > bodies.end() - first) return stamp;

  // Behind the bodies: the documents that they came through, the configuration's name and id.
  const EmbeddedBody& last = first[count - 1];
  su_CArchive behind(in.At(last.position + std::ssize(last.data)));
  behind.Names() = ClassNames::InMidStream();
  behind.Times(behind.Read<std::int16_t>() + 1, [&] { behind.PassObject("moExtObject_c"); });
  behind.Pass("u32 str");
  if (std::uint32_t id = 0; behind.Read(&id)) stamp.configurationId = id;
  return stamp;
}
