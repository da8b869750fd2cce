#include "schema/Mates.h"

#include <gtest/gtest.h>

#include "config/numbering/Numbering.h"
#include "kit/Stopwatch.h"
#include "kit/writers/features/MateWriter.h"

namespace {

Mates MatesOf(const MateWriter& out) { return ReadMateList(NumberedStreams(out.Model(), {}, out.Mates())); }

std::vector<std::u16string> Names(const MateWriter& out) {
  const Mates mates = MatesOf(out);
  if (!mates) return {u"(failed)"};
  std::vector<std::u16string> names;
  for (const Mate& mate : *mates) names.push_back(mate.name);
  return names;
}

using Texts = std::vector<std::u16string>;

}  // namespace

TEST(Mates, HaveTheirEntitiesWithoutTheStandIns) {
  for (const int version : {4700, 9000, 16000}) {
    MateWriter out(version);
    out.List(2).Mate("moMateCoincident", u"a").Mate("moMateTangent", u"b", 3, 2);
    const Mates mates = MatesOf(out);
    ASSERT_TRUE(mates) << version;
    const Mate& mate = mates->at(1);
    EXPECT_EQ(mate.type, MateType::Tangent);
    EXPECT_EQ(mate.alignment, 2);
    ASSERT_EQ(mate.entities.size(), 3u);
    EXPECT_EQ(mate.entities[2].reference.idLists, (std::vector<IdList>{{74, 3, 1000, 0, 5}}));
    EXPECT_EQ(mate.entities[2].reference.componentPath, u"wheel-1@nut-2");
    EXPECT_EQ(mate.entities[2].componentIds, (IdList{1, 2}));
  }
}

TEST(Mates, LeaveOutEntitiesThatAreNull) {
  MateWriter out(9000);
  out.List(2).Mate("moMateParallel", u"none", 0).Head("moMateParallel", u"one").Null().U32(3).Null();
  out.Face(1).Null().Zeros(24);
  const Mates mates = MatesOf(out);
  ASSERT_TRUE(mates);
  EXPECT_EQ(mates->at(0).entities.size(), 0u);
  EXPECT_EQ(mates->at(1).entities.size(), 1u);
}

TEST(Mates, AreNotMadeOfFoldersOtherClassesOrWhatAMateInPlaceHolds) {
  MateWriter out(9000);
  out.List(4).Object("moFtrFolder_c").Feature(u"folder");
  out.Mate("moMateWidth", u"width", 4).Object("moMateInPlace").Feature(u"in place");
  for (const char16_t* name : {u"x", u"y", u"z", u"free"}) out.Mate("moMateCoincident", name);
  EXPECT_EQ(Names(out), Texts{u"free"});
}

TEST(Mates, MayStandInTheModelWithOnlyTheirNumberInTheList) {
  MateWriter out(9000);
  const std::uint32_t early = out.LastObject() + 2;
  out.Mate("moMateConcentric", u"early").U32(1);
  out.List(2).Mate("moMateConcentric", u"late").U32(0).Reference(early);
  ASSERT_EQ(Names(out), (Texts{u"early", u"late"}));
  EXPECT_TRUE(MatesOf(out)->at(0).locksRotation);
  EXPECT_FALSE(MatesOf(out)->at(1).locksRotation);
}

TEST(Mates, EndBeforeTheNumberThatEndsTheirFolder) {
  MateWriter out(9000);
  out.List(4).Object("moFtrFolder_c").Feature(u"folder");
  const std::uint32_t end = out.Object("moFtrFolder_c").LastObject();
  out.Feature(u"folder___EndTag___");
  out.Mate("moMateConcentric", u"inside").U32(0).Reference(end);
  out.Mate("moMateParallel", u"outside");
  ASSERT_EQ(Names(out), (Texts{u"inside", u"outside"}));
  EXPECT_FALSE(MatesOf(out)->at(0).locksRotation);
}

TEST(Mates, ThatOnlyTheModelHasDoNotMakeUpForOneThatIsMissing) {
  MateWriter out(9000);
  out.Object("moMateReference_c").Feature(u"unlisted");
  out.List(2).Mate("moMateParallel", u"a");
  EXPECT_EQ(Names(out), Texts{u"(failed)"});
}

TEST(Mates, HaveTheValueOfADimensionThatAnEquationHasWrittenAndNoneOfOneThatIsNull) {
  for (const int version : {4700, 7000, 9000, 16000}) {
    MateWriter out(version);
    const std::uint32_t driven = out.Object("ParallelPlaneDistanceDim_c").LastObject();
    out.U32(0), out.Parameter(0.25);
    out.List(2).Mate("moMateDistanceDim_c", u"driven").Handle().Reference(driven).Zeros(60);
    out.Mate("moMatePlanarAngleDim_c", u"null").Null().U16(1).Zeros(32);
    const Mates mates = MatesOf(out);
    ASSERT_TRUE(mates) << version;
    EXPECT_EQ(mates->at(0).values[0], 0.25);
    EXPECT_EQ(mates->at(1).values[0], 0);
  }
}

TEST(Mates, AreAllReadOrNone) {
  const std::function<void(MateWriter&)> faults[] = {
      [](MateWriter&) {},  // one too few
      [](MateWriter& out) { out.Mate("moMateParallel", u"b").Mate("moMateParallel", u"c"); },
      [](MateWriter& out) { out.Mate("moMateParallel", u"entity that is not counted", 0).Face(1); },
      [](MateWriter& out) {
        out.Mate("moMateDistanceDim_c", u"lost dimension").Object("moNodeName_c").String(u"D1").Zeros(60);
      },
      [](MateWriter& out) { out.Mate("moMateDistanceDim_c", u"lost value").Handle().Reference(4).Zeros(60); },
      [](MateWriter& out) {
        out.Mate("moMateParallel", u"lost chain", 0).U32(1).Object("moPlaneRef_w").Object("moCompFace_c");
        out.Object("moChainComponent_c").U16(2).Reference(4).Zeros(200);
      }};
  for (const auto& fault : faults) {
    MateWriter out(9000);
    fault(out.List(2).Mate("moMateCoincident", u"a"));
    EXPECT_EQ(Names(out), Texts{u"(failed)"}) << &fault - faults;
  }
}

// Only the tags of the class that is named behind them tell that these are none.
TEST(Numbering, GivesUpBytesThatLookLikeTagsForWhatFollows) {
  MateWriter out(7000);
  const std::uint32_t decoy = out.Object("moDecoy_c").LastObject() - 1;
  out.U32(7).Zeros(20).U16(0x8000 + decoy).U32(7).Zeros(20);
  out.List(3).Mate("moMateParallel", u"a").Mate("moMateParallel", u"b").Mate("moMateParallel", u"c");
  const NumberedStreams streams(out.Model(), {}, out.Mates());
  const auto last = [&](int counts) {
    return streams.Number({counts, 0, true}).Between(0, streams.At().Size()).back().number;
  };
  EXPECT_NE(last(1), out.LastObject());
  EXPECT_EQ(last(NumberedStreams::kQuick.counts), out.LastObject());
}

TEST(Numbering, TakesTheNumberThatAStreamBeginsWithAndLongTags) {
  MateWriter out(9000);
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
      for (int i = 0; i < tags; ++i)
        out.Object(className).U16(i % 3).Object("moClass" + std::to_string(i / 16));
      const Stopwatch watch;
      for (int done = 0; done < 16000; done += tags) EXPECT_FALSE(MatesOf(out));
      return watch.Seconds();
    };
    EXPECT_LT(time(16000), 2.5 * time(1000) + 0.1) << className;
  }
}

TEST(Numbering, TakesNoLongerThanTheSizeOfTheFileMakesBelievable) {
  MateWriter out(9000);
  out.List(1);
  for (int i = 0; i < 900'000; ++i) out.Object("moDecoy_c").U16(i % 3);
  TestDocument document(out.AddTo(DocumentWriter(9000)));
  const NumberedStreams streams(*document, 0);
  EXPECT_TRUE(streams.Index().Between(streams.At().Size() / 2, streams.At().Size()).empty());
}

TEST(Numbering, EndsWhereAStreamNamesClassesWithoutEnd) {
  MateWriter out(9000);
  out.List(1);
  for (int i = 0; i < 10'000; ++i) out.Object("moClass" + std::to_string(i)).Zeros(40);
  const NumberedStreams streams(out.Model(), {}, out.Mates());
  const std::int64_t size = streams.At().Size();
  EXPECT_FALSE(streams.Index().Between(size / 10, size).empty());
  EXPECT_TRUE(streams.Index().Between(size / 2, size).empty());
}
