#include "config/scene/Views.h"

#include <gmock/gmock.h>

#include "archive/LayoutText.h"
#include "archive/ObjectIndex.h"
#include "config/scene/AnnotationViews.h"
#include "kit/writers/features/SceneWriter.h"

using testing::ElementsAre, testing::Field;

namespace {

auto Named(const char16_t* name) { return Field(&View::name, std::u16string(name)); }

}  // namespace

TEST(Views, AreReadBehindOneAnotherWhateverTheyCut) {
  const struct {
    int version;
    bool leavesOut;
  } cases[] = {{2800, false}, {3400, false},  {3800, false}, {4400, false},
               {9000, false}, {16000, false}, {16000, true}};
  for (const auto& [version, leavesOut] : cases) {
    SCOPED_TRACE(version + leavesOut);
    SceneWriter out(version);
    out.Count(4);
    out.View(u"two", 10, {7, 8}, leavesOut)
        .View(u"plain", 10)
        .View(u"one", 10, {9}, leavesOut)
        .View(u"last", 12);
    CDataParser in = out.Parser();
    const Listed<View> views = ReadSavedViews(in);
    EXPECT_EQ(views.result, READER_RES_OK);
    ASSERT_THAT(views.items, ElementsAre(Named(u"two"), Named(u"plain"), Named(u"one"), Named(u"last")));
    EXPECT_EQ(views.items[1].transform, (Transform{0, 1, 0, 0, -1, 0, 0, 0, 0, 0, 1, 0, 4, 5, 6, 2}));
    EXPECT_EQ(views.items[0].sectionCount, 2);
    const SectionPlane& second = views.items[0].sections[1];
    EXPECT_EQ(second.from.normal, (Vector{0, 1, 0}));
    EXPECT_EQ((Vector{second.distance, second.angleA, second.angleB}), (Vector{8, 0.5, 0.25}));
    EXPECT_TRUE(second.isFlipped);
    EXPECT_EQ(second.colour, (Vector{1, 0.2, 0}));
  }
}

TEST(Views, FailAtASectionWithoutItsPlane) {
  SceneWriter out(9000);
  out.Count(2);
  out.View(u"whole", 10).ViewStart(u"broken").U32(1).Object("a").Object("b").Zeros(500);
  CDataParser in = out.Parser();
  const Listed<View> views = ReadSavedViews(in);
  EXPECT_EQ(views.result, READER_RES_FAILED);
  EXPECT_THAT(views.items, ElementsAre(Named(u"whole")));
}

TEST(Views, OfOldDocumentsBeginWithTheSavedOnes) {
  for (const int version : {2800, 4400}) {
    SceneWriter out(version);
    out.Count(2);
    out.View(u"cut", 10, {1}).View(u"mine", 10).StandardViews();
    const std::vector<View> views = FindNamedViews(out.Parser(), {}).items;
    ASSERT_EQ(views.size(), 10);
    EXPECT_THAT(views[0], Named(u"mine"));
    for (std::uint32_t kind = 1; kind <= 9; ++kind) EXPECT_EQ(views[kind].kind, kind);
  }
}

TEST(AnnotationViews, AreReadOverThePlanesThatTheyHoldOnTo) {
  for (const int version : {3400, 3800, 4100, 4400}) {
    SceneWriter out(version);
    out.Count(2);
    for (const int index : {200, 201}) {
      out.Class("moAnnotationView_c").String(u"*Front").Zeros(86).U32(index, 0);
      out.Class("moPlaneRef_w")
          .Class("moCompRefPlane_c")
          .Fill("skip31 [>=3800 skip12] [>=4400 u32]")
          .Object("a");
      out.SelectedPlane({}, {0, 0, 1}).Fill("obj skip16 [>=4400 u32] skip24");
    }
    out.U32(0, 201, 1, 199);
    const std::vector<AnnotationView> views = FindAnnotationViews(out.Parser());
    ASSERT_EQ(views.size(), 3) << version;
    EXPECT_FALSE(views[0].isHidden);
    EXPECT_TRUE(views[1].isHidden);
    EXPECT_TRUE(views[2].isActive);
  }
}

TEST(AnnotationViews, AreMarkedBehindOneThatCannotBeRead) {
  ArchiveWriter out(12000);
  std::vector<IndexedObject> objects;
  const auto begin = [&](std::string_view name) {
    const auto tag = std::ssize(out.Data());
    out.Object(name);
    objects.push_back({out.LastObject(), name, tag, std::ssize(out.Data())});
  };
  const auto addView = [&](std::uint32_t index) {
    begin("moAnnotationView_c");
    out.String(u"*Front").Fill("placement skip53").U32(index).Fill("u32 skip8 obj skip18 obj u32 skip38");
  };
  out.Count(2);
  begin("moSectionAnnotationView_c");
  out.String(u"Cut").Fill("placement skip49").U32(1).Object("moStranger_c").Zeros(20);
  addView(200);
  out.U32(0, 200, 1, AnnotationView::kUnassigned);
  begin("moDetailCabinet_c");
  addView(201);  // of a model inside this one

  const std::vector<AnnotationView> views = FindAnnotationViews(out.Parser(), ObjectIndex(objects));
  ASSERT_EQ(views.size(), 2);
  EXPECT_TRUE(views[0].isActive);
  EXPECT_FALSE(views[1].isActive || views[1].isHidden);
}
