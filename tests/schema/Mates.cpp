/*
 * Writes streams with MateWriter, has them numbered, reads the mates back and checks what came
 * through. Objects refer to earlier objects and classes by number, so mates depend on
 * NumberedStreams finding the right numbers in the bytes. The Mates tests look at names, values,
 * entities and the result of the reading; the Numbering tests look at the numbers found and at the
 * time and extent of the search. The writer counts along as it writes, so its LastObject is the
 * measure for the numbers that were worked out.
 */
#include "schema/Mates.h"

#include <gtest/gtest.h>

#include "archive/Coordinates.h"
#include "archive/LayoutText.h"
#include "config/numbering/Numbering.h"
#include "kit/Stopwatch.h"
#include "kit/writers/features/MateWriter.h"
#include "platform/Text.h"

namespace {

Mates MatesOf(const MateWriter& out) { return ReadMateList(NumberedStreams(out.Model(), {}, out.Mates())); }

using Texts = std::vector<std::u16string>;

Texts Names(const Mates& mates) {
  Texts names;
  for (const Mate& mate : mates.items) names.push_back(mate.name);
  return names;
}

// The names of mates that are all read.
Texts Names(const MateWriter& out) {
  const Mates mates = MatesOf(out);
  // Checked here so that a list that breaks off behind the expected names fails the test as well.
  EXPECT_EQ(mates.result, READER_RES_OK);
  return Names(mates);
}

// The number of the last object, as found by so many counts.
std::uint32_t LastNumber(const MateWriter& out, int counts = NumberedStreams::kQuick.counts) {
  const NumberedStreams streams(out.Model(), {}, out.Mates());
  // Takes the numbered objects from the start to the end of the streams and looks at the last.
  // back() relies on there being at least one.
  return streams.Number({counts, 0, true}).Between(0, streams.At().Size()).back().number;
}

}  // namespace

TEST(Mates, HaveTheirEntitiesWithoutTheStandIns) {
  for (const int version : {4700, 9000, 16000}) {
    MateWriter out(version);
    // The 3 and the 2 behind the second name are the count of entities and the alignment that are
    // checked below.
    out.List(2).Mate("moMateCoincident", u"a").Mate("moMateTangent", u"b", 3, 2);
    const Mates mates = MatesOf(out);
    ASSERT_EQ(mates.items.size(), 2u) << version;
    const Mate& mate = mates.items[1];
    EXPECT_EQ(mate.type, MateType::Tangent);
    EXPECT_EQ(mate.alignment, 2);
    ASSERT_EQ(mate.entities.items.size(), 3u);
    const WrappedEntity& last = mate.entities.items[2].value();
    EXPECT_EQ(last.reference.idLists, (std::vector<IdList>{{74, 3, 1000, 0, 5}}));
    EXPECT_EQ(last.reference.componentPath, u"wheel-1@nut-2");
    EXPECT_EQ(last.componentIds, (IdList{1, 2}));
  }
}

TEST(Mates, LeaveOutEntitiesThatAreNull) {
  MateWriter out(9000);
  // Three entities are counted, and the first and the last of them are null, so one is left.
  out.List(2).Mate("moMateParallel", u"none", 0).Head("moMateParallel", u"one").Null().U32(3).Null();
  out.Face(1).Null().Zeros(24);
  const Mates mates = MatesOf(out);
  ASSERT_EQ(mates.items.size(), 2u);
  EXPECT_EQ(mates.items[0].entities.items.size(), 0u);
  EXPECT_EQ(mates.items[1].entities.items.size(), 1u);
}

// A null entity is only found in step, behind them.
TEST(Mates, HaveStandInsThatAreCylinders) {
  MateWriter out(14000);
  out.List(1).Head("moMateConcentric", u"a").U32(1, 0);
  out.Object("moPlaneRef_w").Object("moCompRefCylinder_c").Fill("context u32*2 obj").Fill(out.kWrapperEnd);
  out.Null().U32(2).Null(), out.Face(1).Zeros(40);
  const Mates mates = MatesOf(out);
  ASSERT_EQ(mates.items.size(), 1u);
  EXPECT_EQ(mates.items[0].entities.items.size(), 1u);
}

TEST(Mates, AreNotMadeOfFoldersOtherClassesOrWhatAMateInPlaceHolds) {
  MateWriter out(9000);
  // The six that are counted are the folder, "in a layout", "new", "width", "in place" and "free".
  // x, y and z belong to the mate in place and are not counted, which leaves "free" as the one
  // name to be found.
  out.List(6).Object("moFtrFolder_c").Feature(u"folder");
  out.Object("moRelationMate_c").Feature(u"in a layout").Object("moNewKind_c").Feature(u"new");
  out.Mate("moMateWidth", u"width", 4).Object("moMateInPlace").Feature(u"in place");
  for (const char16_t* name : {u"x", u"y", u"z", u"free"}) out.Mate("moMateCoincident", name);
  EXPECT_EQ(Names(out), Texts{u"free"});
}

TEST(Mates, MayStandInTheModelWithOnlyTheirNumberInTheList) {
  MateWriter out(9000);
  // The first object of a class takes two numbers, one for the class and the next for itself,
  // hence the 2.
  const std::uint32_t early = out.LastObject() + 2;
  out.Mate("moMateConcentric", u"early").U32(1);
  out.List(2).Mate("moMateConcentric", u"late").U32(0).Reference(early);
  ASSERT_EQ(Names(out), (Texts{u"early", u"late"}));
  EXPECT_TRUE(MatesOf(out).items[0].values->locksRotation);
  EXPECT_FALSE(MatesOf(out).items[1].values->locksRotation);
}

TEST(Mates, EndBeforeTheNumberThatEndsTheirFolder) {
  MateWriter out(9000);
  out.List(4).Object("moFtrFolder_c").Feature(u"folder");
  const std::uint32_t end = out.Object("moFtrFolder_c").LastObject();
  out.Feature(u"folder___EndTag___");
  // The number of the object that ends the folder follows directly behind the zero of this mate.
  // It belongs to the list, so it must not be read as a part of the mate or change its values.
  out.Mate("moMateConcentric", u"inside").U32(0).Reference(end);
  out.Mate("moMateParallel", u"outside");
  ASSERT_EQ(Names(out), (Texts{u"inside", u"outside"}));
  EXPECT_FALSE(MatesOf(out).items[0].values->locksRotation);
}

TEST(Mates, ThatOnlyTheModelHasDoNotMakeUpForOneThatIsMissing) {
  MateWriter out(9000);
  out.Object("moMateReference_c").Feature(u"unlisted");
  // Two are announced and one is written. The unlisted one in the model must not pass for the
  // second, so the result is a failure, while the mate that was read is kept.
  out.List(2).Mate("moMateParallel", u"a");
  EXPECT_EQ(MatesOf(out).result, READER_RES_READ_FAILED);
  EXPECT_EQ(Names(MatesOf(out)), Texts{u"a"});
}

TEST(Mates, HaveTheValueOfADimensionThatAnEquationHasWrittenAndNoneOfOneThatIsNull) {
  for (const int version : {4700, 7000, 9000, 16000}) {
    MateWriter out(version);
    // The dimension and its 0.25 stand in the model, and the mate in the list has only the number
    // of it. The value is found only if that number is resolved across the streams.
    const std::uint32_t driven = out.Object("ParallelPlaneDistanceDim_c").LastObject();
    out.U32(0), out.Parameter(0.25);
    out.List(2).Mate("moMateDistanceDim_c", u"driven").Handle().Reference(driven).Zeros(60);
    out.Mate("moMatePlanarAngleDim_c", u"null").Null().U16(1).Zeros(32);
    const Mates mates = MatesOf(out);
    ASSERT_EQ(mates.items.size(), 2u) << version;
    EXPECT_EQ(mates.items[0].values.value().numbers[0], 0.25);
    EXPECT_EQ(mates.items[1].values.value().numbers[0], 0);
  }
}

TEST(Mates, MissOnlyWhatCannotBeRead) {
  // Makes one line of text of a mate, so that a mismatch shows at once what was read: two entities
  // and values give "a: entity entity", and a lost entity shows as "unread" in its place.
  const auto tell = [](const Mate& mate) {
    std::string told = WideToUtf8(mate.name) + ':';
    if (mate.entities.result != READER_RES_OK) told += " no list";
    for (const auto& entity : mate.entities.items) told += entity ? " entity" : " unread";
    return told + (mate.values ? "" : " no values");
  };
  const struct {
    std::function<void(MateWriter&)> write;
    const char* told;
  } cases[] = {
      {[](MateWriter& out) { out.Mate("moMateParallel", u"not counted", 0).Face(1); },
       "not counted: no list"},
      {[](MateWriter& out) {
         out.Mate("moMateDistanceDim_c", u"no dimension").Object("moNodeName_c").String(u"D1").Zeros(60);
       },
       "no dimension: entity entity no values"},
      {[](MateWriter& out) { out.Mate("moMateDistanceDim_c", u"no number").Handle().Reference(4).Zeros(60); },
       "no number: entity entity no values"},
      {[](MateWriter& out) {
         out.Mate("moMateDistanceDim_c", u"no chain", 0).U32(2).Object("moPlaneRef_w").Object("moCompFace_c");
         out.Object("moChainComponent_c").U16(2).Reference(4).Zeros(200);
         out.Face(1).Dimension(7).Zeros(60);
       },
       "no chain: unread entity"}};
  // Each damaged mate stands between two whole ones. The reading has to find its way to b behind
  // the damage, and the result stays READER_RES_OK, as the loss is told in the mate itself.
  for (const auto& it : cases) {
    MateWriter out(9000);
    it.write(out.List(3).Mate("moMateCoincident", u"a"));
    out.Mate("moMateCoincident", u"b");
    const Mates mates = MatesOf(out);
    EXPECT_EQ(mates.result, READER_RES_OK);
    ASSERT_EQ(mates.items.size(), 3u) << it.told;
    EXPECT_EQ(tell(mates.items[0]), "a: entity entity");
    EXPECT_EQ(tell(mates.items[1]), it.told);
    EXPECT_EQ(tell(mates.items[2]), "b: entity entity");
  }
}

// Their entities lie in a component whose path is long, and breaks off.
TEST(Mates, EndWhereTheyRepeatTooMuch) {
  constexpr std::uint32_t kCount = 100;
  MateWriter out(9000);
  const std::uint32_t chain = out.Object("moReferenceChain_c").LastObject();
  // Announces one more than the 1000 names that follow, so that the path breaks off at moBroken_c.
  // All 100 mates refer to this chain and would together read 100,000 names. The reading has to
  // give up on the way, with at least one mate and fewer than all.
  out.U16(1).Object("moExtFeatureList_c").U32(1001);
  for (int i = 0; i < 1000; ++i) out.PathName(i, u"wheel");
  out.Object("moBroken_c").Zeros(20);
  out.List(kCount);
  for (std::uint32_t i = 0; i < kCount; ++i) {
    out.Head("moMateLock_c", u"a").Null().U32(1).Object("moPlaneRef_w").Object("moCompFace_c");
    out.Object("moChainComponent_c").U16(2).Reference(chain).Zeros(60);
  }
  const Mates mates = MatesOf(out);
  EXPECT_EQ(mates.result, READER_RES_READ_FAILED);
  EXPECT_GT(mates.items.size(), 0u);
  EXPECT_LT(mates.items.size(), kCount);
}

// Only the tags of the class that is named behind them tell that these are none.
TEST(Numbering, GivesUpBytesThatLookLikeTagsForWhatFollows) {
  MateWriter out(7000);
  // The number of the class, which is one below that of its first object.
  const std::uint32_t decoy = out.Object("moDecoy_c").LastObject() - 1;
  // These two bytes are data but spell the tag of moDecoy_c. Taken for an object, they would put
  // the numbers behind them off by one.
  out.U32(7).Zeros(20).U16(0x8000 + decoy).U32(7).Zeros(20);
  out.List(3).Mate("moMateParallel", u"a").Mate("moMateParallel", u"b").Mate("moMateParallel", u"c");
  // A single count goes astray on the false tag; with the default number of counts the right one
  // is among them and is chosen.
  EXPECT_NE(LastNumber(out, 1), out.LastObject());
  EXPECT_EQ(LastNumber(out), out.LastObject());
}

TEST(Numbering, KnowsTheTagsOfPointsThatFollowEachOther) {
  MateWriter out(7000);
  int made = 0;
  // Goes through the multiples of 7 modulo 17, so the values from -8/310 to 8/310 come in mixed
  // order and repeat only after 17 calls. The first is (7 - 8) / 310, and the sixth is zero, since
  // 42 % 17 is 8.
  const auto coordinate = [&] { return (++made * 7 % 17 - 8) / 310.; };
  for (int i = 0; i < 4; ++i) {
    out.Object("moArcBackedUpData_c");
    for (int point = 0; point < 4; ++point) {
      // Braces are evaluated from left to right, so the three calls come in a fixed order.
      const Vector at{coordinate(), coordinate(), coordinate()};
      out.Object("moPointBackedUpData_c").F64(at[0], at[1], at[2]);
    }
    out.Zeros(18);
  }
  out.List(0);
  EXPECT_EQ(LastNumber(out), out.LastObject());
}

TEST(Numbering, KnowsTheTagsOfNewClassesAmongMates) {
  MateWriter out(9000);
  out.List(0);
  for (int i = 0; i < 4; ++i) out.Object("sgNewIdentity").U32(5, 40 + i, 7).Zeros(20);
  EXPECT_EQ(LastNumber(out), out.LastObject());
}

// The last byte of an array and the first of the next tag spell the tag of an id, which would reach over two
// empty arrays.
TEST(Numbering, KeepsTheCountThatCanGoOnAtOnce) {
  // The class of the arrays has the number 0x283, so its tag 0x8283 is stored as the bytes 83 82.
  // The array in front ends in 0x15E, stored as 5E 01. Across the border 01 83 reads as 0x8301,
  // the tag of class kIds, so changing either number takes the trap out of the test.
  constexpr std::uint32_t kArrays = 0x283, kIds = 0x301;
  MateWriter out(9000);
  // Brings the count to kArrays - 1, so that the class of the first array gets kArrays.
  out.LeaveOut(kArrays - 1 - out.LastObject());
  out.List(1).Object("suObArray").U16(0);
  while (out.LastObject() < kIds - 1) out.Object("suObArray").U16(1, 0x1E0);
  // The loop above has used up the numbers to kIds - 1, so this class gets kIds.
  out.Object("moFR_c").U16(0x90).U32(0x50, 0x1234);
  out.Object("suObArray").U16(2, 0x1E0, 0x15E).Object("suObArray").U16(0).Object("suObArray").U16(0);
  out.Object("moNodeName_c").String(u"x");
  EXPECT_EQ(LastNumber(out), out.LastObject());
}

TEST(Numbering, TakesTheNumberThatAStreamBeginsWithAndLongTags) {
  MateWriter out(9000);
  // Numbers from 0x7FFF on do not fit into a 16-bit tag, so what follows is written with long
  // tags, which have 32 bits behind a mark.
  out.LeaveOut(0x9000);
  out.List(2).Mate("moMateParallel", u"a").Mate("moMateParallel", u"b");
  EXPECT_EQ(Names(out), (Texts{u"a", u"b"}));
}

TEST(Numbering, TakesLinearTimeWhereEverythingMayBeATag) {
  for (const char* className : {"moDecoy_c", "moReferenceChain_c", "moMateParallel"}) {
    // Both times are of 16,000 tags: a thousand alone are done between two ticks of the clock of Windows.
    const auto time = [&](int tags) {
      MateWriter out(9000);
      out.List(1);
      // A new class comes with every 16th round, so that names of classes keep turning up among
      // the known tags.
      for (int i = 0; i < tags; ++i)
        out.Object(className).U16(i % 3).Object("moClass" + std::to_string(i / 16));
      const Stopwatch watch;
      // Reads a stream of 1000 tags 16 times and one of 16,000 once, so that both times are of the
      // same amount of work.
      for (int done = 0; done < 16000; done += tags) EXPECT_EQ(MatesOf(out).result, READER_RES_READ_FAILED);
      return watch.Seconds();
    };
    // Linear time gives about the same for both, quadratic time about 16 times as much for the
    // long stream. The factor 2.5 and the tenth of a second leave room for noise.
    EXPECT_LT(time(16000), 2.5 * time(1000) + 0.1) << className;
  }
}

TEST(Numbering, TakesNoLongerThanTheSizeOfTheFileMakesBelievable) {
  MateWriter out(9000);
  out.List(1);
  for (int i = 0; i < 900'000; ++i) out.Object("moDecoy_c").U16(i % 3);
  TestDocument document(out.AddTo(DocumentWriter(9000)));
  const NumberedStreams streams(*document, 0);
  // The index has to give up before the middle of the streams, so no object is known in the second
  // half.
  EXPECT_TRUE(streams.Index().Between(streams.At().Size() / 2, streams.At().Size()).empty());
}

TEST(Numbering, EndsWhereAStreamNamesClassesWithoutEnd) {
  MateWriter out(9000);
  out.List(1);
  for (int i = 0; i < 10'000; ++i) out.Object("moClass" + std::to_string(i)).Zeros(40);
  const NumberedStreams streams(out.Model(), {}, out.Mates());
  const std::int64_t size = streams.At().Size();
  // Together with the next line this bounds where the search ends: beyond the first tenth, so it
  // does not stop at once, and before the middle, so it does not follow new names to the end.
  EXPECT_FALSE(streams.Index().Between(size / 10, size).empty());
  EXPECT_TRUE(streams.Index().Between(size / 2, size).empty());
}
