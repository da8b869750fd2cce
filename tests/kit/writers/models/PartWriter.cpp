#include "kit/writers/models/PartWriter.h"

#include "archive/LayoutText.h"
#include "kit/writers/Packing.h"
#include "kit/writers/streams/HeaderWriter.h"
#include "platform/Text.h"

Bytes BodyData() {
  static constexpr std::uint8_t kData[] = {'P', 'S', 1, 2, 3};
  return kData;
}

Buffer PartitionStream(int blocks) {
  const Buffer packed = PackInChunks(BodyData());
  ArchiveWriter out;
  while (blocks-- > 0) out.U32(packed.size()).Append(packed);
  return out.Data();
}

Buffer ConfigStream(int version, const std::vector<TestAtom>& atoms) {
  HeaderWriter out(version);
  out.Object("suObList").Count(9);
  for (int id = 1; id <= 9; ++id) out.Named(id, u'F' + ToWide(id), {{0, id}});
  out.U32(atoms.size());
  for (const auto& [id, isPast, feature] : atoms) {
    out.Object("moAtom_c").Null().Fill("skip16 [>9000 str] skip8 [>5000 skip4]");
    out.U32(id, isPast, feature, feature).Zeros(20).U32(0).Zeros(12);
  }
  return out.Data();
}

Buffer FeatureStream(int version, const std::vector<TestEmbedded>& bodies) {
  ArchiveWriter out(version);
  const Buffer packed = PackInChunks(BodyData());
  for (const auto& [state, groupCount] : bodies) {
    const bool isGroup = groupCount != 0;
    out.Zeros(8).U32(state).Zeros(2).U16(isGroup).U32(isGroup ? 3 : 0).U16(groupCount);
    out.Fill("skip2 [>12000 skip4]").U32(packed.size()).Append(packed).Zeros(40);
  }
  return out.Data();
}
