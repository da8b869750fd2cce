/*
 * Checks the readers of curve patterns, advanced holes and display dimensions on records that the
 * kit's writers make in memory. Where a test wants a list of features, the bytes go into a
 * TestDocument and the reader finds the records in it by itself. Where it wants to know how far
 * one object reaches, an su_CArchive reads the bytes directly, and what follows the object or the
 * position after it gives the answer. Damaged and oversized records stand beside sound ones, to
 * fix what a reader still returns when it cannot read on.
 */
#include <gmock/gmock.h>

#include "Features/dimensions/DisplayDimensions.h"
#include "featuredetail/AdvancedHoles.h"
#include "featuredetail/CurvePatterns.h"
#include "kit/writers/features/DetailWriter.h"
#include "schema/OwnEntity.h"

using testing::ElementsAre;
using testing::FieldsAre;

TEST(CurvePatterns, AreReadWithOneDirectionOrTwo) {
  for (const int version : {5000, 10000}) {
    FeatureWriter out = PatternWriter(version);
    // The last argument differs between the two versions, but the values expected below do not.
    WriteCurvePattern(out, 20, {7, 0, 8, 0.25}, 40, version > 5000 ? 9 : 0);
    WriteCurvePattern(out, 20, {3, 0.5}, 50);
    // Fifty zeros after the head make no pattern, so the result is a failure, yet the two patterns
    // written before must still be returned.
    out.Head("moCurvePattern_c", u"Damaged", 22).Zeros(50);
    TestDocument document(out.Document());
    const Listed<CurvePattern> patterns = ReadCurvePatterns(*document, 0);
    EXPECT_EQ(patterns.result, READER_RES_READ_FAILED);
    ASSERT_EQ(patterns.items.size(), 2u) << version;

    const CurvePattern& both = patterns.items[0];
    // Gives 0 for a direction without a curve. If a curve is announced but was not read, value()
    // throws, so that loss cannot pass for a missing curve.
    const auto values = [](const CurvePattern::Direction& it) {
      return std::tuple(it.count, it.spacing, it.hasCurve ? it.curve.value().entityId : 0);
    };
    EXPECT_THAT(values(both.directions[0]), FieldsAre(7, 0, 40));
    EXPECT_THAT(values(both.directions[1]), FieldsAre(8, 0.25, 41));
    EXPECT_THAT(both.leftOut.value(), ElementsAre(ElementsAre(3, 4), ElementsAre(0, 0)));
    EXPECT_THAT(std::tie(both.isOfBodies, both.flagC, both.flagD, both.flagE, both.codeA, both.codeB),
                FieldsAre(false, 1, 0, 1, 1, 0));
    EXPECT_THAT(values(patterns.items[1].directions[0]), FieldsAre(3, 0.5, 50));
    EXPECT_THAT(values(patterns.items[1].directions[1]), FieldsAre(0, 0, 0));
  }
}

TEST(CurvePatterns, LoseOnlyTheCurveWhoseClassHasNoNumber) {
  FeatureWriter out = PatternWriter(9000);
  WriteCurvePattern(out, 20, {7, 0.5, 8, 0.25}, 40);
  Buffer data = out.Data();
  CDataParser second(data);
  second.FindClassHeader("moCompProfile_c");
  second.FindBytes(kSelectionMarker);
  FindOwnEntity(second).value();
  data[second.Position() - 6] = 0x90;  // the upper half of its entity's tag
  TestDocument document(DocumentWriter(9000).Add(u"Contents/Config-0", data));
  const CurvePattern pattern = ReadCurvePatterns(*document, 0).items.at(0);
  EXPECT_TRUE(pattern.directions[0].curve);
  // hasCurve stays true beside an empty curve, which tells a curve that could not be identified
  // from a direction that has none.
  EXPECT_THAT(pattern.directions[1], FieldsAre(8, 0.25, true, testing::Eq(std::nullopt)));
  EXPECT_EQ(pattern.codeA, 1);
}

TEST(AdvancedHoles, TakePositionsAndSizesFromTheirSketches) {
  FeatureWriter out(13000);
  WriteAdvancedHole(out, 20);
  TestDocument document(out.Document());
  const Listed<AdvancedHole> holes = ReadAdvancedHoles(*document, 0);
  EXPECT_EQ(holes.result, READER_RES_OK);
  ASSERT_EQ(holes.items.size(), 1u);
  const AdvancedHole& hole = holes.items[0];
  EXPECT_THAT(hole.positions, ElementsAre(Vector{0, -1, -5}, Vector{1, 0, -5}));

  // The elements are indexed up to 3 below, so a shorter list has to end the test here. The nested
  // element is in a list of its own and does not count among the four.
  ASSERT_EQ(hole.elements.size(), 4u);
  const auto common = [](const HoleElement& it) {
    return std::tuple(it.type, it.textB.value(), it.valueA, it.valueB, it.valueC, it.valueF, it.isFarSide);
  };
  using enum HoleElement::Type;
  EXPECT_THAT(common(hole.elements[0]), FieldsAre(Countersink, u"first", 10, 20, -1, -1, false));
  EXPECT_THAT(common(hole.elements[1]),
              FieldsAre(StraightThreaded, u"second", 0.5, 20, 30, 0.25, std::nullopt));
  EXPECT_THAT(common(hole.elements[2]), FieldsAre(Straight, u"third", 10, 20, 30, -1, std::nullopt));
  EXPECT_THAT(common(hole.nestedElements.at(0)), FieldsAre(Counterbore, u"nested", 10, 20, -1, -1, true));
  // The 30 that the straight elements give as valueC is valueD here, where valueC is -1.
  EXPECT_EQ(hole.elements[0].valueD, 30);
  const HoleElement& tapered = hole.elements[3];
  EXPECT_THAT(std::tie(tapered.isFarSide, tapered.valueE, tapered.codeC, tapered.codeE, tapered.valueG),
              FieldsAre(true, 20, 5, 1, 0.75));
  EXPECT_THAT(std::tie(hole.elements[1].codeD, hole.elements[1].codeF, hole.elements[1].valueG),
              FieldsAre(4, 2, 0.125));
  EXPECT_THAT(std::tie(hole.elements[2].codeI, hole.elements[2].codeJ, hole.elements[2].textD),
              FieldsAre(3, 14, u"g6"));
}

// A pattern of two bodies in four instances lists them between its lists of features and its dimensions.
TEST(CurvePatterns, PassOverTheCopiesOfBodies) {
  ArchiveWriter out(9000);
  // Four instances make three copies of each body, so the two arrays hold 1, 2, 3 and 4, 5, 6.
  out.Object("moPart_c").Object("moMatrixIndexHelper_c").U16(2);
  out.Object("suUIntArray").U32(3, 0, 1, 2, 3).Object("suUIntArray").U32(3, 0, 4, 5, 6);
  out.U16(2).Null().Null().U32(7).Object("moNodeName_c").String(u"next");
  su_CArchive in(out.Parser());
  in.Names().Read(in);
  // This has to stop exactly before moNodeName_c: a byte too few or too many, and the next object
  // would not be read with its text.
  in.PassObject();
  EXPECT_EQ(in.ReadObject<moNodeName_c>()->text, u"next");
}

// A thread that is cut has such a dimension.
TEST(DisplayDimensions, OfANumberHaveNothingOfTheirOwn) {
  const auto sizeOf = [](std::string_view className) {
    ArchiveWriter out(12000);
    out.Object("moPart_c").Object(className);
    // Taken before the zeros are added, so it marks where the object's own data begins, and the
    // position after reading less this mark is the size of that data.
    const std::int64_t data = std::ssize(out.Data());
    su_CArchive in(out.Zeros(5000).Parser());
    in.Names().Read(in);
    return in.ReadObject<DisplayDim_c>() ? in.Position() - data : -1;
  };
  // Without this, two classes that both fail to read would give -1 twice and pass as equal.
  EXPECT_GT(sizeOf("moDisplayDim_c"), 0);
  EXPECT_EQ(sizeOf("moDisplayScalarDim_c"), sizeOf("moDisplayDim_c"));
}

// The text of each hole's element reaches over the later holes to the same end, and each would keep a copy.
TEST(AdvancedHoles, DoNotAllKeepTheSameMegabytes) {
  // Two mebibytes. If 256 elements each kept a text of nearly that size, they would take about
  // half a gibibyte.
  constexpr std::size_t kEnd = 2 << 20;
  FeatureWriter out(13000);
  for (int i = 0; i < 256; ++i) {
    out.Head("moAdvHoleWzd_c", u"Advanced", 20).Zeros(40);
    out.U32(1).Object("moAdvHoleWzdNearSideCBoreElmt_c").String({}).String({});
    out.Append(kTextMarker).U8(0xFF).U16(0xFFFF);
    // The count is in characters of two bytes, and 4 is the size of the count itself. If 1000
    // bytes are written so far, it is (2097152 - 1000 - 4) / 2 = 1048074, and the text ends at
    // kEnd.
    out.U32((kEnd - out.Data().size() - 4) / 2);
  }
  TestDocument document(DocumentWriter(13000).Add(u"Contents/Config-0", out.Zeros(kEnd).Data()));
  EXPECT_THROW(ReadAdvancedHoles(*document, 0), std::bad_alloc);
}
