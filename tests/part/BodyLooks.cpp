#include "part/BodyLooks.h"

#include <gmock/gmock.h>

#include "kit/TestKernel.h"
#include "kit/ask/Answer.h"
#include "kit/writers/display/DisplayWriter.h"
#include "kit/writers/streams/StatesWriter.h"
#include "objects/display/DisplayStates.h"
#include "part/PartBodies.h"

using testing::ElementsAre;

namespace {

struct Part {
  Part(const std::vector<TestDisplayBody>& drawn, std::uint8_t stamp = 0, const Buffer& states = States(),
       const Buffer& model = {})
      : document(WithList(DisplayWriter(13000).Begin().Bodies(drawn).End(), DocumentType::Part, stamp)
                     .Add(u"Contents/VisualStates", states)
                     .Add(u"Contents/Config-0", model)) {}
  CBody Make(const KernelBody& body) { return CBody(document->GetSession().lock, owner, kernel.Add(body)); }

  TestKernel kernel;
  TestDocument document;
  PartBodies owner{*document, 0};
};

// The red of each face; 100 more where it is its feature's own, 200 more where it is its own.
std::vector<int> RedsOf(CBody& body) {
  std::vector<int> reds;
  for (const auto& face : body.Faces().all) {
    IAppearance *shown = nullptr, *own = nullptr;
    std::uint8_t kind = 0;
    face->GetAppearance(&shown);
    face->GetOwnAppearance(&own, &kind);
    reds.push_back(RedOf(shown) + (own ? 100 + 100 * kind : 0));
  }
  return reds;
}

}  // namespace

TEST(BodyLooks, AreThoseOfThePartUnlessTheDisplayStateHasOthers) {
  Part part({});
  for (const int atomId : {7, 8}) {
    CBody body = part.Make(BodyOfFaces(atomId, {1}));
    IAppearance *shown = nullptr, *own = nullptr;
    EXPECT_EQ(body.GetAppearance(&shown), READER_RES_OK);
    EXPECT_EQ(body.GetOwnAppearance(&own), READER_RES_OK);
    EXPECT_EQ(RedOf(shown), atomId == 7 ? kBody : kPart);
    EXPECT_EQ(own, atomId == 7 ? shown : nullptr);
    EXPECT_EQ(RedOf(part.document->Get<BodyLooks>(2).AppearanceOf(body).appearance), kOtherState);
  }
}

TEST(BodyLooks, OfFacesComeFromTheDisplayListWhileItFits) {
  const std::vector<TestDisplayBody> drawn = {
      {7,
       {{{{5, TestLook{kOtherState}}, {1, TestLook{1}, DisplayEntry::Face}}},
        {{{1, TestLook{2}, DisplayEntry::Feature}}},
        {{{1, TestLook{3}}}},
        {{{5, TestLook{kOtherState}}}},
        {{{1, TestLook{.colour = 4, .texture = u""}}}},
        {{{1, TestLook{5}, DisplayEntry::Face}}}}}};
  {
    Part part(drawn);
    CBody body = part.Make(BodyOfFaces(7, {1, 1, 1, 1, 3, 3}));
    EXPECT_THAT(RedsOf(body), ElementsAre(201, 102, 3, -1, 100 + kFeature, 205));
    CBody other = part.Make(BodyOfFaces(7, {1, 3}));
    EXPECT_THAT(RedsOf(other), ElementsAre(-1, 100 + kFeature));

    ITessellation* tessellation = nullptr;
    EXPECT_EQ(other.Faces().all[0]->GetTessellation(&tessellation), READER_RES_FAILED);
    EXPECT_EQ(body.Faces().all[4]->GetTessellation(&tessellation), READER_RES_OK);
    // A texture without an image is shown in the colours of the feature.
    const auto* textured = static_cast<CAppearance*>(body.AppearanceOf(*body.Faces().all[4]).derived);
    EXPECT_TRUE(textured->Value().texture && textured->Value().colour[0] == kFeature);
  }
  Part stale(drawn, 1);
  CBody body = stale.Make(BodyOfFaces(7, {1, 1, 1, 1, 1, 3}));
  EXPECT_THAT(RedsOf(body), ElementsAre(1, 2, 3, -1, 4, 100 + kFeature));
}

TEST(BodyLooks, OfFacesAreShownUnlessDisplayStatesLeaveOutAllFaces) {
  constexpr int kIdentifier = 14;  // that the kernel gives to the only face
  ArchiveWriter model(13000);
  model.Object("moUnitComponent_c").Fill("u16 u8").U32(1, 0);
  WriteLook(model, {kFace});
  model.Object("moCompFace_c").Fill("obj u32*2 contextend u8 obj u16").U32(1, 7, kIdentifier);
  const std::pair<Buffer, int> cases[] = {{States(true), 200 + kFace}, {States(), -1}, {{}, 200 + kFace}};
  for (const auto& [states, red] : cases) {
    Part part({}, 0, states, model.Data());
    CBody body = part.Make(BodyOfFaces(7, {1}));
    EXPECT_THAT(RedsOf(body), ElementsAre(red));
  }
}

TEST(DisplayStates, ListWhatTheySayByIds) {
  Part part({});
  IDisplayStateMgr& manager = part.document->Get<CDisplayStateMgr>();
  std::uint32_t first = 0, second = 0;
  EXPECT_EQ(manager.GetLink(1, &first, &second), READER_RES_OK);
  EXPECT_EQ(std::pair(first, second), std::pair(2u, 5u));
  EXPECT_EQ(manager.GetDisplayStateNumber(1, &first), READER_RES_OK);
  EXPECT_EQ(first, 2u);
  EXPECT_EQ(manager.GetDisplayStateNumber(2, &first), READER_RES_BAD_INDEX);
  EXPECT_EQ(first, 0xFFFFFFFF);

  IDisplayState* state = nullptr;
  ASSERT_EQ(manager.GetDisplayState(0, &state), READER_RES_OK);
  std::vector<std::array<int, 3>> items;
  DisplayOverride item{};
  while (state->GetItem(items.size(), &first, &second, &item) == READER_RES_OK) {
    items.push_back({static_cast<int>(first), static_cast<int>(second), RedOf(item.appearance)});
  }
  EXPECT_THAT(items, ElementsAre(ElementsAre(15, -1, kPart), ElementsAre(9, 7, kBody)));

  TestDocument without{DocumentWriter(13000)};
  EXPECT_EQ(without->Get<CDisplayStateMgr>().GetDisplayStateCount(&first), READER_RES_FAILED);
  EXPECT_EQ(without->Get<CDisplayStateMgr>().GetDisplayStateNumber(0, &first), READER_RES_NOT_AVAILABLE);
}
