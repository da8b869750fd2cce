#include <gtest/gtest.h>

#include <cmath>

#include "archive/ClassNames.h"
#include "config/CMgrHdr.h"
#include "config/Config.h"
#include "config/FeatureHead.h"
#include "kit/RealDocuments.h"
#include "platform/Text.h"

// Behind the heads of the three first planes, a few fields further on, the planes have axes of length 1.
TEST(RealFeatures, BeginWithAHeadOfTheRightLength) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type != DocumentType::Part || root.Version() < 4400) return;
    const Configuration& configuration = root.Get<CMgrHdr>().All()[root.Get<CMgrHdr>().ActiveIndex()];
    CConfig& config = root.Get<CConfig>(configuration.id);
    CDataParser in = config.Data(StreamKind::ResolvedFeatures);
    if (!in.FindClassHeader("moRefPlane_c")) return;
    // They have the ids 2 to 4, or 1 to 3 in parts that were made from an old template.
    std::vector<std::int64_t> places;
    for (const auto& [id, place] : config.FeaturePlaces()) {
      if (place >= in.Position()) places.push_back(place);
    }
    std::ranges::sort(places);
    ASSERT_GE(places.size(), 3);
    for (int i = 0; i < 3; ++i) {
      in.Seek(places[i]);
      const FeatureHead plane = ReadFeatureHead(in);
      in.Pass("skip66 [>9000 u32] u32 skip34 [>6000 u32] skip48 [>5000 u16] [>12000 u32]");
      ASSERT_TRUE(ClassNames::InMidStream().Read(in)) << WideToUtf8(plane.name);
      in.Skip(48);
      if (in.Read<std::uint8_t>() == 0) continue;
      const auto x = in.Read<double>(), y = in.Read<double>(), z = in.Read<double>();
      EXPECT_NEAR(std::hypot(x, y, z), 1, 1e-9) << WideToUtf8(plane.name);
    }
  });
}
