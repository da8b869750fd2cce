#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "config/bodies/EmbeddedBodies.h"
#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/Packing.h"

// Some curves tell in neither way before their data that they are hidden: lists behind the data do.
TEST(EmbeddedBodies, MayTellBehindTheirDataThatTheyAreHidden) {
  for (const int version : {4100, 10000}) {
    for (const int hidden : {0, 1}) {
      ArchiveWriter out(version);
      const Buffer packed = PackInChunks(Buffer(9, 'x'));
      out.Zeros(30).U32(packed.size()).Append(packed).Fill("[>4100 skip2] skip16");
      out.U16(3).U32(7, 7, 7).U16(3).Zeros(50).U16(3).U32(1, 2, 3).Zeros(6).U16(hidden);
      const std::vector<EmbeddedBody> bodies = FindEmbeddedBodies(out.Parser());
      ASSERT_EQ(bodies.size(), 1u);
      EXPECT_EQ(IsCurveHidden(out.Parser(), bodies[0]), hidden) << version;
    }
  }
}
