#include "objects/display/Tessellation.h"

#include <gmock/gmock.h>

#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/display/DisplayWriter.h"

namespace {

struct Drawn {
  explicit Drawn(const std::vector<TestDisplayBody>& bodies) {
    CDataParser in = out.Bodies(bodies).Parser();
    ClassNames names;
    set = objects.emplace(*document, ListReader(in, names, ListReader::DisplayList).ReadBodyList());
  }

  TestDocument document{DocumentWriter(13000)};
  DisplayWriter out{13000};
  std::optional<TessellationSet> objects;
  FaceTable set;
};

}  // namespace

TEST(Tessellation, HasTheLookOfItsFaceOrElseOfItsBody) {
  const TestLook missing{.colour = 9, .isAvailable = false};
  Drawn drawn({{5,
                {{{{2, TestLook{1}}}},                                      // the only one
                 {{{1, TestLook{2}}, {1, TestLook{3}}, {2, TestLook{4}}}},  // the last of the display state
                 {{{1, missing}}},
                 {{{2, TestLook{4}}, {3, TestLook{4}}}}},
                {{1, TestLook{7}}}},
               {0},
               {6, {{}}},
               {8, {{}}, {{1, missing}}}});
  std::vector<int> reds;
  for (ITessellation* face : drawn.set.faces) {
    IAppearance* appearance = nullptr;
    const READER_RES result = face->GetAppearance(&appearance);
    EXPECT_EQ(result, appearance ? READER_RES_OK : READER_RES_FAILED);
    reds.push_back(RedOf(appearance));
  }
  EXPECT_THAT(reds, testing::ElementsAre(1, 3, 7, 7, -1, 9));
  EXPECT_THAT(drawn.set.bodyIds, testing::ElementsAre(5, 0, 6, 8));
  EXPECT_THAT(drawn.set.firstFaces, testing::ElementsAre(0, 4, 4, 5));
}

TEST(Tessellation, SharesTheAppearancesOfVerticesWithOneColour) {
  Drawn drawn({{5, {{.colours = {0xFF000011, 0x22, 0xFF000011}}, {}}}});
  IAppearance* of[3] = {};
  for (int i = 0; i < 3; ++i) EXPECT_EQ(drawn.set.faces[0]->GetVertexAppearance(i, &of[i]), READER_RES_OK);
  EXPECT_EQ(RedOf(of[0]), 0x11);
  EXPECT_EQ(RedOf(of[1]), 0x22);
  EXPECT_EQ(of[0], of[2]);
  for (const int i : {-1, 3}) EXPECT_EQ(drawn.set.faces[0]->GetVertexAppearance(i, of), READER_RES_BAD_INDEX);
  EXPECT_EQ(drawn.set.faces[1]->GetVertexAppearance(0, &of[1]), READER_RES_NOT_AVAILABLE);
  EXPECT_EQ(of[1], nullptr);
}

TEST(Tessellation, SplitsItsCodesByFacet) {
  // The word before those of a facet need not be 1, and the codes of the last one are cut off.
  Drawn drawn({{5,
                {{.strips = {3, 4, 3},
                  .vertices = 10,
                  .normals = 10,
                  .codes = {1, 4, 5, 6, 0, 7, 1, 1, 8, 9, 1, 4}}}}});
  const struct {
    int facet;
    READER_RES result;
    int count;
    std::vector<std::uint32_t> codes{};
  } cases[] = {{0, READER_RES_OK, 3, {4, 5, 6}},
               {1, READER_RES_OK, 5, {7, 1, 1, 8, 9}},
               {2, READER_RES_OK, -1},
               {3, READER_RES_BAD_INDEX, -1},
               {-1, READER_RES_BAD_INDEX, -1}};
  for (const auto& it : cases) {
    std::int32_t count = -1;
    std::uint32_t* codes = nullptr;
    EXPECT_EQ(drawn.set.faces[0]->GetFacetTriangles(it.facet, &count, &codes), it.result);
    EXPECT_EQ(count, it.count);
    EXPECT_EQ(Take(std::max(count, 0), codes), it.codes);
  }
}
