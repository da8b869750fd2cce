#include "config/bodies/BaseBodies.h"

#include <gmock/gmock.h>

#include "config/Header.h"
#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/models/PartWriter.h"

TEST(BaseBodies, AreExcludedWhereTheirAtomIsPast) {
  TestDocument document(DocumentWriter(9000).Add(u"Contents/Config-0", ConfigStream(9000, {})));
  const auto excluded = [&](std::string_view className) {
    ArchiveWriter out(2800);
    out.Object("moNodeName_c").String(u"F4").U32(1, 4, 4).Object(className);
    // The header knows the ids of F1 to F9, another one stands behind its name.
    out.String(u"F1").U32(7, 1, 1).String(u"F2").U32(0, 2, 2).String(u"F3");
    out.String(u"Other").Zeros(8).U32(77, 0, 77, 77);
    std::vector<FeatureBody> bodies;
    for (const auto* name : {u"F1`2", u"F2", u"F3", u"F4", u"Other"}) bodies.emplace_back().name = name;
    ReadBaseBodies(out.Parser(), document->Get<CHeader>(0), bodies);
    std::u16string names;
    for (const FeatureBody& body : bodies) names += body.isExcluded ? body.name + u' ' : u"";
    return names;
  };
  EXPECT_EQ(excluded("moBaseBody_c"), u"F1`2 F3 ");
  EXPECT_EQ(excluded("moRefSurface_c"), u"F1`2 F3 ");
  EXPECT_EQ(excluded("moExtrusion_c"), u"");
}
