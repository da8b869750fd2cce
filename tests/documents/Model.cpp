#include <gtest/gtest.h>

#include <algorithm>
#include <atomic>

#include "config/CMgrHdr.h"
#include "config/ModelStream.h"
#include "kit/RealDocuments.h"
#include "schema/FeatureIndex.h"

namespace {

bool Holds(const su_CArchive& records, std::string_view className) {
  return std::ranges::any_of(records.All<su_CObject>(), [&](auto* one) { return one->Is(className); });
}

}  // namespace

// One wrong width before the cabinet would end with "no annotations" as well, so this is what proves the
// layouts. A class is named once in a stream: to have read the cabinet is to have met its header.
TEST(RealModels, AreReadInStepThroughTheirCabinet) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type == DocumentType::Drawing || document.version > kNewestVersion) return;
    for (const Configuration& configuration : root.Get<CMgrHdr>().All()) {
      if (!root.Streams().OfConfig(StreamKind::Config, configuration.id)) continue;
      ModelStream stream(root, configuration.id);
      su_CArchive& records = stream.Records();
      CDataParser search(records.Data());
      EXPECT_EQ(records.OutOfStep(), "") << configuration.id;
      EXPECT_EQ(stream.Result(), READER_RES_OK);
      if (Holds(records, "moCosmeticThread_c")) continue;  // in a feature that an equation has drawn forward
      EXPECT_TRUE(Holds(records, "moDetailCabinet_c"));

      // The next feature begins behind it: tags, perhaps with the name of a class, then its own name.
      search.Seek(records.Position());
      EXPECT_TRUE(search.FindBytes(kTextMarker) && search.Position() - records.Position() < 64);
    }
  });
}

// An equation or an annotation draws a sketch in front of the cabinet, which the documents here show of later
// versions. In the old ones, the first sketch behind the cabinet stands in for those.
TEST(RealModels, OfOldVersionsHaveAFirstSketchThatEndsWhereTheNextFeatureBegins) {
  ForEachDocument([](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type != DocumentType::Part || document.version > 4700) return;
    for (const Configuration& configuration : root.Get<CMgrHdr>().All()) {
      const FeatureData& data = root.Get<FeatureData>(configuration.id);
      const auto sketches = data.OfClass("moProfileFeature_c");
      if (sketches.empty() || sketches[0]->holder) continue;
      const FeatureIndex& index = root.Get<FeatureIndex>(configuration.id);
      su_CArchive in(data.At(sketches[0]->begin), index.Objects());
      in.PassObject();
      EXPECT_EQ(in.Position(), index.EndOf(*sketches[0])) << in.OutOfStep();
    }
  });
}

// An equation draws a solid feature forward with its dimension. Behind the cabinet the numbers of classes are
// only likely, so not all can be read there; one wrong width would leave none.
TEST(RealModels, MostlyHaveAFirstExtrusionThatEndsWhereTheNextFeatureBegins) {
  std::atomic<int> all = 0, inStep = 0;
  ForEachDocument([&](const RealDocument& document, CSolidWorksDoc& root) {
    if (document.type != DocumentType::Part || document.version <= 3800 || document.version > kNewestVersion)
      return;
    for (const Configuration& configuration : root.Get<CMgrHdr>().All()) {
      const FeatureData& data = root.Get<FeatureData>(configuration.id);
      const auto extrusions = data.OfClass("moExtrusion_c");
      if (extrusions.empty()) continue;
      const FeatureIndex& index = root.Get<FeatureIndex>(configuration.id);
      su_CArchive in(data.At(extrusions[0]->begin), index.Objects());
      in.PassObject();
      ++all;
      inStep += in && in.Position() == index.EndOf(*extrusions[0]);
    }
  });
  EXPECT_GE(inStep, all * 2 / 3);
}
