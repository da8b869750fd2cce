#include <gtest/gtest.h>

#include <cmath>

#include "archive/ClassNames.h"
#include "archive/LayoutText.h"
#include "config/Config.h"
#include "config/features/FeatureHead.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "platform/Text.h"

// Behind the heads of the three first planes, a few fields further on, the planes have axes of length 1.
TEST(RealFeatures, BeginWithAHeadOfTheRightLength) {
  Tally planes("planes with axes");
  ForEachDocument(kRealParts.Since(4400), [&](const RealDocument&, CSolidWorksDoc& root) {
    CConfig& config = root.Get<CConfig>(ActiveId(root));
    CDataParser in = config.Data(StreamKind::ResolvedFeatures);
    // Their ids come before that of the origin, which is 5, or 4 in parts from an old template.
    ASSERT_TRUE(in.FindClassHeader("moOriginProfileFeature_c") && in.FindBytes(kTextMarker));
    const std::int32_t origin = ReadFeatureHead(in).id;
    for (const int id : {origin - 3, origin - 2, origin - 1}) {
      const auto place = config.FeaturePlaces().find(id);
      if (place == config.FeaturePlaces().end()) continue;
      in.Seek(place->second);
      const FeatureHead plane = ReadFeatureHead(in);
      EXPECT_EQ(plane.id, id);
      in.Pass("featuretail skip58 u32 skip34 [>6000 u32] skip48 [>5000 u16] [>12000 u32]");
      ASSERT_TRUE(ClassNames::InMidStream().Read(in)) << WideToUtf8(plane.name);
      in.Skip(48);
      if (in.Read<std::uint8_t>() == 0) continue;
      planes.Count();
      const auto x = in.Read<double>(), y = in.Read<double>(), z = in.Read<double>();
      EXPECT_NEAR(std::hypot(x, y, z), 1, 1e-9) << WideToUtf8(plane.name);
    }
  });
}
