#include "config/numbering/Numbering.h"

#include <gtest/gtest.h>

#include "config/features/FeatureHead.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"

namespace {

// Features are found without any number, so their tags tell whether the numbers of the classes are right.
bool KnowsAllFeatures(const NumberedStreams& streams, const ObjectIndex& index) {
  for (const FoundHead& head : FindHeads(streams.At())) {
    CDataParser in = streams.At(head.namePlace);
    if (head.end == 0 || !ReadStoredTagBackward(in)) continue;  // that of the name
    const StoredTag tag = ReadStoredTagBackward(in);
    if (tag && index.ClassOf(tag).empty()) return false;
  }
  return true;
}

}  // namespace

TEST(RealNumbering, KnowsTheClassesOfFeaturesAndMeetsTheNumberThatMatesBeginWith) {
  Tally known("models whose features all have a class", 0.99);
  ForEachDocument(kRealModels.Since(4700), [&](const RealDocument&, CSolidWorksDoc& root) {
    const NumberedStreams streams(root, ActiveId(root));
    const ObjectIndex& index = streams.Index();
    known.Count(KnowsAllFeatures(streams, index));
    CDataParser in = streams.Mates();
    if (root.Version() <= 7000 || !in) return;
    in.Back(4);
    const std::uint32_t last = index.Between(0, in.Position()).back().number;
    EXPECT_EQ(last + 1, in.Read<std::uint32_t>());
  });
}
