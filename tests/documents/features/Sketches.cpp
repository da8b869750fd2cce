#include "schema/sketches/Sketches.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "document/Kept.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "platform/Text.h"
#include "schema/AbsorbedFeatures.h"
#include "streams/Keywords.h"

namespace {

void ForEachModelWithSketches(
    const std::function<void(CSolidWorksDoc&, std::int32_t, const Listed<Sketch>&)>& check) {
  ForEachActiveConfiguration(kRealModels.Since(4700), [&](CSolidWorksDoc& root, std::int32_t id) {
    check(root, id, root.Get<Kept<ReadSketches>>(id).value);
  });
}

bool IsIn(const std::vector<const FoundFeature*>& features, const FoundFeature* feature) {
  return std::ranges::count(features, feature) != 0;
}

// The sketches of explosions, belts, layouts and the template of flat patterns are; "Sketch1<4>" chooses
// contours of another.
bool IsKeptFromHosts(const FoundFeature& feature, const FoundFeatures& data) {
  constexpr std::string_view kHolders[] = {"moTemplateFlatPattern_c", "moAsmExploder_c", "moPrtExploder_c"},
                             kClasses[] = {"moExplodeLineProfileFeature_c", "moBeltProfileFeature_c",
                                           "moLayoutProfileFeature_c"};
  return feature.name.ends_with(u'>') ||
         std::ranges::any_of(kHolders, [&](auto name) { return IsIn(data.OfClass(name), feature.holder); }) ||
         std::ranges::any_of(kClasses, [&](auto name) { return IsIn(data.OfClass(name), &feature); });
}

}  // namespace

TEST(RealSketches, AreThoseOfTheKeyWords) {
  Tally ofFlatPatterns("sketches of flat patterns that have a body", 0.9);
  ForEachModelWithSketches([&](CSolidWorksDoc& root, std::int32_t id, const Listed<Sketch>& sketches) {
    EXPECT_EQ(sketches.result, READER_RES_OK);
    const FoundFeatures& data = root.Get<FoundFeatures>(id);
    const auto flatPatterns = data.OfClass("moFlatPattern_c", "moTemplateFlatPattern_c");
    for (const KeywordRecord& record : root.Get<Keywords>().Records()) {
      if (record.element != "Sketch") continue;
      const auto feature = std::ranges::find(data.All(), record.id(), &FoundFeature::id);
      ASSERT_NE(feature, data.All().end()) << WideToUtf8(record.name());
      const auto given = std::ranges::count_if(sketches.items, [&](const Sketch& it) {
        return it.feature->id == record.id() && it.feature->name == record.name();
      });
      if (IsIn(flatPatterns, feature->holder) && !ofFlatPatterns.Count(given != 0)) continue;
      EXPECT_EQ(given, !IsKeptFromHosts(*feature, data)) << WideToUtf8(record.name());
    }
  });
}

// The KeyWords show dimensions in the document's unit, rounded; a few of these radii are distances from an
// axis.
TEST(RealSketches, HaveTheRadiiThatTheKeyWordsShow) {
  Tally radii("radii that an arc has", 0.9);
  ForEachModelWithSketches([&](CSolidWorksDoc& root, std::int32_t, const Listed<Sketch>& sketches) {
    for (const Sketch& sketch : sketches.items) {
      const KeywordRecord* record = root.Get<Keywords>().Find(sketch.feature->id);
      if (!record || sketch.geometry->arcs.empty()) continue;
      for (const KeywordRecord& dimension : record->children) {
        if (!dimension.text.starts_with(u'R')) continue;
        std::string text = WideToUtf8(dimension.text.substr(1));
        std::ranges::replace(text, ',', '.');
        const double radius = std::atof(text.c_str());
        const auto hasIt = [&](const SketchCurve& arc) {
          const auto inUnit = [&](double metres) {
            return std::abs(Distance(arc.points[0], arc.points[2]) / metres - radius) <=
                   0.01 * radius + 0.005;
          };
          return std::ranges::any_of(std::array{0.001, 0.01, 0.0254, 1.0}, inUnit);
        };
        radii.Count(std::ranges::any_of(sketch.geometry->arcs, hasIt));
      }
    }
  });
}

// Small parts only: numbering takes its time.
TEST(RealSketches, AreAbsorbedByTheFeaturesThatTheKeyWordsMakeOfThem) {
  Tally children("sketches that are absorbed", 0.95);
  ForEachModelWithSketches([&](CSolidWorksDoc& root, std::int32_t id, const Listed<Sketch>& sketches) {
    if (root.Get<FoundFeatures>(id).At().Size() > 150'000) return;
    for (const Sketch& sketch : sketches.items) {
      const bool isAbsorbed =
          sketch.feature->holder || root.Get<AbsorbedFeatures>(id).IsAbsorbed(*sketch.feature);
      EXPECT_FALSE(isAbsorbed && sketch.feature->type.className == "moOriginProfileFeature_c");
      for (const KeywordRecord& record : root.Get<Keywords>().Records()) {
        if (record.Value("DissectableChildren") != ToWide(sketch.feature->id)) continue;
        children.Count(isAbsorbed);
      }
    }
  });
}
