#include <gmock/gmock.h>

#include "kit/TestDrawing.h"

using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

const std::vector<TestItem> kOneLine = {{{1, 2}}};

TestDrawing ViewOf(const TestView& view, const TestNode& node,
                   const std::function<void(DisplayWriter&)>& model = {}) {
  return TestDrawing({.views{view}}, WriteVBLists({node}, model));
}

void OnePart(DisplayWriter& out) {
  out.Null().Count(1);
  out.BeginComponent(u"a-1@top").Object("uoTempPartTessData_c");
  out.Bodies({{7}}).EndComponent();
}

}  // namespace

TEST(Views, ShowTheLinesOfTheirModelOrItsTessellation) {
  const struct {
    std::uint32_t kind, modeA;
    bool hasLines;
    std::vector<std::uint32_t> types;
    bool isCropped;
  } cases[] = {
      {2, 0, true, {8, 8, 10, 11, 2, 0, 11, 11}, false},
      {2, 1, true, {8, 8, 10, 11, 2, 0, 11, 11}, false},
      {2, 1, false, {8, 7, 10, 11, 2, 0, 11, 11}, true},
      {3, 0, true, {7, 10, 11, 2, 0, 11, 11}, true},
  };
  const auto hatch = [](Entries& entries) { return entries.Mark(16).Line(0).Mark(17); };
  for (const auto& [kind, modeA, hasLines, types, isCropped] : cases) {
    const TestView view{.kind = kind,
                        .modeA = modeA,
                        .first = hatch(Entries().Arc(0)),
                        .second = hatch(Entries().Point(0)),
                        .crop{1}};
    TestNode node{.crossHatches = kOneLine, .hatchLoops = kOneLine, .parts{{kOneLine}, {kOneLine}}};
    if (hasLines) node.visible = kOneLine;
    TestDrawing drawing = ViewOf(view, node, OnePart);
    EXPECT_THAT(TypesOf(drawing.View()), ElementsAreArray(types));
    EXPECT_EQ(Answer(drawing.View(), &IDrwView::GetCropProfile) != nullptr, isCropped);
  }
}

TEST(Views, BeyondAMillionInstancesFailIfTheyShowThem) {
  TestDisplayList list{.views = std::vector(1002, TestView{.kind = 3})};
  list.views.back().kind = 2;
  const Buffer data = WriteVBLists(std::vector<TestNode>(1002, {kOneLine}), [](DisplayWriter& out) {
    out.Null().Count(1000);
    const std::uint32_t part = out.BeginComponent(u"a-1@top").Object("uoTempPartTessData_c").LastObject();
    out.Bodies({{7}}).EndComponent();
    for (int i = 1; i < 1000; ++i) {
      out.BeginComponent(u"a-2@top").Reference(part);
      out.EndComponent();
    }
  });
  TestDrawing drawing(list, data);
  std::uint32_t count = 0;
  IDrwEntity* entity = nullptr;
  EXPECT_EQ(Answer(drawing.View(999), &IDrwView::GetEntityCount), 1000);
  EXPECT_EQ(drawing.View(1000)->GetEntityCount(&count), READER_RES_READ_FAILED);
  EXPECT_EQ(drawing.View(1000)->GetEntity(0, &entity), READER_RES_READ_FAILED);
  EXPECT_EQ(Answer(drawing.View(1001), &IDrwView::GetEntityCount), 1);
}

TEST(Views, PutTheModelOnTheSheet) {
  const TestView view{
      .modeA = 2, .scale = 10, .shift = 100, .crop{3}, .breaks{{4}, {5}}, .breakDirections{6}};
  const TestNode node{.visible = {{{}}, {{1}}},
                      .uncropped = {{{7}}},
                      .shift = 0.5,
                      .parts{{.visible = kOneLine, .shift = 20}, {kOneLine}, {}}};
  TestDrawing drawing = ViewOf(view, node);
  std::vector<double> starts;
  for (IDrwEntity* line : EntitiesOf(drawing.View()))
    starts.push_back(Answer(line, &IDrwPolyLine::GetPoint, 0));
  EXPECT_THAT(starts, ElementsAre(121, 110, 101.5));

  const auto breakProfile = [&](int index) {
    return Answer(drawing.View(), &IDrwView::GetBreakProfile, index);
  };
  EXPECT_EQ(Answer(Answer(drawing.View(), &IDrwView::GetCropProfile), &IDrwCropProfile::GetPoint, 0), 130);
  EXPECT_EQ(Answer(breakProfile(1), &IDrwBreakProfile::GetPoint, 0), 150);
  EXPECT_EQ(Answer(breakProfile(0), &IDrwBreakProfile::GetDirection), 6);
  EXPECT_EQ(Answer(breakProfile(1), &IDrwBreakProfile::GetDirection), 0);
  EXPECT_EQ(
      Answer(Answer(drawing.View(), &IDrwView::GetUncroppedEntity, 0), &IDrwUncroppedEntity::GetPoint, 0),
      170);
}

TEST(Views, DrawLinesAsTheirComponentsSay) {
  constexpr int kPlain = 0, kUsual = 1, kChanged = 2, kBoth = 3;
  const struct {
    TestNode node;
    std::uint32_t modeB;
    std::u16string lineStyle;
    std::uint32_t weight, styleId, kind;
  } cases[] = {
      {{.visible{{{0}, kPlain}}}, 0, u"-", 0, kNoValue, 0},
      {{.visible{{{0}, kPlain, u"", -1}}}, 0, u"", 11, kNoValue, 0},
      {{.hidden{{{0}, kUsual}}}, 0, u"u1", 1, 5, 1},
      {{.tangent{{{0}, kUsual}}}, 0, u"u0", 0, 5, 2},
      {{.tangent{{{0}, kUsual}}}, 1, u"u8", 8, 5, 2},
      {{.hidden{{{0}, kUsual, u"", 3}}}, 0, u"u1", 3, 5, 1},
      {{.hidden{{{0}, kUsual, u"own", -1}}}, 0, u"own", 1, 5, 1},
      {{.visible{{{0}, kChanged, u"own"}}}, 0, u"c0", 0, 6, 6},
      {{.hidden{{{0}, kBoth}}}, 0, u"d1", 1, 7, 1},
  };
  for (const auto& [node, modeB, lineStyle, weight, styleId, kind] : cases) {
    TestDrawing drawing = ViewOf({.modeB = modeB,
                                  .usual{{kUsual, u"u", 5}, {kBoth, u"v", 7}},
                                  .changed{{kChanged, u"c", 6}, {kBoth, u"d", 8}}},
                                 node);
    IDrwEntity* line = EntitiesOf(drawing.View()).at(0);
    std::uint32_t weightKind = 0;
    double thickness = 0;
    if (IDrwStyle* style = Answer(line, &IDrwEntity::GetStyle)) style->GetLineWeight(&weightKind, &thickness);
    EXPECT_EQ(std::tuple(LineStyleOf(line), weightKind), std::tuple(lineStyle, weight));
    EXPECT_EQ(Answer(line, &IDrwEntity::GetStyleId), styleId);
    EXPECT_EQ(Answer(line, &IDrwPolyLine::GetPolyValue), kind);
  }
}

TEST(Views, GiveEachHatchItsOwnStyleId) {
  const TestNode node{
      .crossHatches{{{0}, 1}, {.points{0}, .styleId = 3}},
      .hatchLoops{{{0}}, {.points{0}, .styleId = 4}, {.points{0}, .component = 1, .beginsHatch = true}}};
  TestDrawing drawing = ViewOf({.usual{{1, u"u", 5}}}, node);
  const std::vector<IDrwEntity*> hatches = EntitiesOf(drawing.View());
  std::vector<std::uint32_t> ids;
  for (IDrwEntity* hatch : hatches) ids.push_back(Answer(hatch, &IDrwEntity::GetStyleId));
  ASSERT_THAT(ids, ElementsAre(5, kNoValue, 4, 5));
  EXPECT_EQ(Answer(Answer(hatches[0], &IDrwCrossHatch::GetSecondStyle), &IDrwStyle::GetLineStyleName), u"u7");
  EXPECT_EQ(Answer(hatches[1], &IDrwCrossHatch::GetSecondStyle), nullptr);
  EXPECT_EQ(Answer(hatches[2], &IDrwSolidHatch::GetLoopCount), 2);
}

TEST(Views, FlagStylesAndHaveAFontForAuxiliaryLines) {
  Entries entries;
  entries.Layer(0, {-1, -1, 15}, 0).Line(0).Arrow({}).Layer(0, {15, 15, 99}).Line(0).Point(0);
  TestDrawing drawing = ViewOf({.first = entries.Layer(0, {38, 38, 2}).Point(0)}, {});
  const std::vector<IDrwEntity*> all = EntitiesOf(drawing.View());
  ASSERT_EQ(all.size(), 5);
  EXPECT_EQ(LineStyleOf(all[0]), u"STITCH");
  EXPECT_EQ(LineStyleOf(all[4]), u"CONTINUOUS");
  EXPECT_FALSE(Answer(all[0], &IDrwLine::GetStyleFlag));
  EXPECT_TRUE(Answer(all[1], &IDrwLine::GetStyleFlag));
  EXPECT_FALSE(Answer(all[2], &IDrwPoint::GetStyleFlag));
  EXPECT_TRUE(Answer(all[3], &IDrwPoint::GetStyleFlag));
}

TEST(Views, OfAssembliesHaveTheInstancesOfEachPartTogether) {
  const std::pair<std::optional<TestLook>, int> cases[] = {
      {{}, -1},
      {TestLook{0xFFFFFF}, -1},  // what an assembly has that nobody has coloured
      {TestLook{.colour = 0xFF, .texture = u"oak.jpg"}, 255},
  };
  for (const auto& [overall, red] : cases) {
    TestDrawing drawing = ViewOf({.kind = 3}, {}, [&](DisplayWriter& out) {
      overall ? WriteLook(out.Object("moVisualProperties_c"), *overall) : void(out.Null());
      out.Count(3);
      out.BeginComponent(u"a-1@top").Object("uoTempPartTessData_c");
      const std::uint32_t first = out.LastObject();
      out.Bodies({{0}, {7}}).EndComponent();
      out.BeginComponent(u"b-1@top").Object("uoTempPartTessData_c");
      out.Bodies({{8}}).EndComponent();
      out.BeginComponent(u"a-2@top").Reference(first);
      out.EndComponent();
    });
    const std::vector<IDrwEntity*> all = EntitiesOf(drawing.View());
    ASSERT_EQ(all.size(), 3);
    EXPECT_EQ(Answer(all[0], &IDrwTessEntity::GetValueC), Answer(all[1], &IDrwTessEntity::GetValueC));
    EXPECT_LT(Answer(all[1], &IDrwTessEntity::GetValueC), Answer(all[2], &IDrwTessEntity::GetValueC));
    EXPECT_TRUE(Answer(all[0], &IDrwTessEntity::GetFlag));  // for the state 0
    EXPECT_EQ(RedOf(Answer(all[2], &IDrwTessEntity::GetPointerA)), red);

    std::int32_t count = 0;
    std::uint32_t *firstFaces = nullptr, *ids = nullptr;
    static_cast<IDrwTessEntity*>(all[1])->GetArrayPair(&count, &firstFaces, &ids);
    EXPECT_THAT(Take(count, ids), ElementsAre(0, 7));
    DeleteMemory(firstFaces);
  }
}
