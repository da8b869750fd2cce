#include "config/features/MacroFeature.h"

#include <gmock/gmock.h>

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

TEST(MacroFeature, TellsTheNamesOfWhatItHolds) {
  for (const int version : {5000, 6000, 10000}) {
    ArchiveWriter out(version);
    out.Object("moAttribute_c").Feature(u"earlier");
    out.Object("moMacroFeature_c")
        .Object("moNodeName_c")
        .String(u"Mesh1")
        .Fill("skip12 nodeend u32 obj")
        .Count(2);
    for (const auto name : {u"left", u"right", u"later"}) out.Object("moAttribute_c").Feature(name);
    EXPECT_THAT(ReadMacroFeature(out.Parser(), u"Mesh1"), testing::ElementsAre(u"left", u"right"));
    EXPECT_THAT(ReadMacroFeature(out.Parser(), u"Mesh2"), testing::IsEmpty());
  }
}
