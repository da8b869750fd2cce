#include "config/looks/OldLooks.h"

#include <gmock/gmock.h>

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

namespace {

constexpr std::int32_t kStamp = 1'000'000'000;

// Two looks, each with two lists of ids.
void AddList(ArchiveWriter& out, bool ofFaces, int atomId) {
  out.U32(2);
  for (const int colour : {1, 2}) {
    out.U32(0, colour, 0, 0).Fill("str*2 skip48 u32");
    out.Object("moCompFace_c").Object("moUnitComponent_c").Zeros(7).U32(atomId).Zeros(ofFaces ? 9 : 8);
    out.Object("moFaceRef_c").Zeros(20);
    out.Object("moEndFaceSurfIdRep_c").Null().Object("moFR_c").Reference(2).U32(16, kStamp, 0, colour);
    out.Object("moSimpleSurfIdRep_c").Null().Object("moFR_c").Reference(2).U32(17, kStamp, 0, 5).Zeros(30);
  }
}

}  // namespace

TEST(OldLooks, AreFoundBehindTheFeatures) {
  for (const int atomId : {101, 100}) {
    ArchiveWriter out(2200);
    AddList(out.Object("moTransRefPlaneData_c").Zeros(28), true, atomId);
    AddList(out.Object("uoPart_c").Zeros(10), false, atomId);
    const StoredLooks looks = FindOldLooks(out.Parser());
    ASSERT_EQ(looks.ofBodies.size(), 2u);
    EXPECT_EQ(looks.ofBodies[1].atomId, atomId);
    EXPECT_EQ(looks.ofBodies[1].idLists.size(), 2u);
    ASSERT_EQ(looks.ofFaces.size(), atomId == 100 ? 0u : 2u);
    if (looks.ofFaces.empty()) continue;
    EXPECT_EQ(looks.ofFaces[1].look->colour, 2u);
    EXPECT_THAT(looks.ofFaces[1].ids, testing::ElementsAre(kAnyKind, 16, kStamp, 0, 2));
  }
}

TEST(OldLooks, OfAFeatureStandBehindTheReferencesToWhatItHasAbsorbed) {
  for (const bool isReference : {true, false}) {
    ArchiveWriter out(2800);
    out.String(u"Boss").U32(0, 0, 20).Count(2).Reference(2);
    isReference ? out.Reference(4) : out.Object("moProfileFeature_c");
    out.Zeros(4).Object("moVisualProperties_c").U32(7).Zeros(200);
    const Look look = ReadOldFeatureLook(out.Parser());
    EXPECT_EQ(look && look->colour == 7, isReference);
  }
}
