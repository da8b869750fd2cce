#include "objects/mates/Mate.h"

#include <gtest/gtest.h>

#include <sstream>

#include "config/numbering/Numbering.h"
#include "kit/ask/Answer.h"
#include "kit/writers/features/MateWriter.h"

namespace {

// All that a mate says of its values.
std::string Values(IMate& mate) {
  std::ostringstream told;
  const auto tell = [&]<class... T>(const char* name, READER_RES (IMate::*operation)(T * ...)) {
    std::tuple<T...> values{};
    const READER_RES result = std::apply([&](T&... it) { return (mate.*operation)(&it...); }, values);
    if (result == READER_RES_NOT_AVAILABLE) return;
    told << ' ' << name;
    std::apply([&](T... it) { ((told << ' ' << +it), ...); }, values);
  };
  tell("type", &IMate::GetMateType);
  tell("aligned", &IMate::GetAlignment);
  tell("lock", &IMate::GetLockRotation);
  tell("distance", &IMate::GetDistance);
  tell("angle", &IMate::GetAngle);
  tell("flip", &IMate::GetFlipDimension);
  tell("reverse", &IMate::GetReverse);
  tell("pitch", &IMate::GetScrewPitch);
  tell("ratio", &IMate::GetGearRatio);
  tell("limits", &IMate::GetHingeLimits);
  tell("slot", &IMate::GetSlotConstraint);
  tell("percent", &IMate::GetSlotPercent);
  tell("along", &IMate::GetSlotDistance);
  tell("rack", &IMate::GetRackPinionKind);
  tell("of", &IMate::GetRackPinionValue);
  return told.str().substr(1);
}

}  // namespace

TEST(Mate, HasTheValuesOfItsType) {
  using Out = MateWriter&;
  const struct {
    int version;
    const char* className;
    void (*write)(Out);
    const char* values;
    int entities = 2;
  } cases[] = {
      {9000, "moMateCamTangent", [](Out) {}, "type 10 aligned 0"},
      {9000, "moMateUniversalJoint_c", [](Out out) { out.Zeros(10); }, "type 9"},
      {6000, "moMateConcentric", [](Out) {}, "type 2 aligned 0"},
      {7000, "moMateConcentric", [](Out out) { out.U32(1); }, "type 2 aligned 0 lock 1"},
      {10000, "moMateConcentric", [](Out out) { out.U32(0, 1); }, "type 2 aligned 0 lock 0"},
      {9000, "moMateDistanceDim_c", [](Out out) { out.Dimension(2).U16(0, 1); },
       "type 6 aligned 0 distance 2 flip 1"},
      {12000, "moMateDistanceDim_c", [](Out out) { out.Dimension(2).U16(1).Zeros(14); },
       "type 6 aligned 0 distance 2 flip 0"},
      {9000, "moMatePlanarAngleDim_c", [](Out out) { out.Dimension(3).U16(1).Zeros(32); },
       "type 7 aligned 0 angle 3 flip 0"},
      {9000, "moMateScrew_c", [](Out out) { out.Dimension(4).Zeros(6).U16(1, 0); },
       "type 8 aligned 0 reverse 0 pitch 1 4"},
      {9000, "moMateScrew_c", [](Out out) { out.Dimension(4, "moDisplayDim_c").Zeros(10); },
       "type 8 aligned 0 reverse 1 pitch 0 4"},
      {9000, "moMateGearDim_c", [](Out out) { out.Dimension(5).U16(1), out.Dimension(6).U32(0); },
       "type 11 reverse 1 ratio 6 5"},
      {9000, "moMateHinge", [](Out out) { out.Zeros(52); }, "type 12 aligned 0", 4},
      {9000, "moMateHinge",
       [](Out out) { out.Zeros(48), out.Dimension(10, "moDisplayAngularDim_c", 2, -3).Zeros(2); },
       "type 12 aligned 0 limits 10 7 12", 6},
      {13000, "moMateSlot", [](Out out) { out.U32(3).F64(40).U32(1).Null().U32(0).Null().Null(); },
       "type 13 aligned 0 flip 1 slot 3 percent 40 along 0"},
      {14000, "moMateSlot",
       [](Out out) { out.U32(2).F64(7).U32(0), out.Dimension(7).U32(1, 0), out.Face(8).Face(9); },
       "type 13 aligned 0 lock 1 flip 0 slot 2 percent 0 along 7"},
      {14000, "moMateSlot", [](Out out) { out.U32(1).F64(0).U32(1).Null().U32(0, 5).Null(), out.Face(8); },
       "type 13 aligned 0 lock 0 flip 1 slot 1 percent 0 along 0"},
      {14000, "moMateSlot", [](Out out) { out.U32(1).F64(0).U32(1).Null().U32(1, 5), out.Face(8).Null(); },
       "type 13 aligned 0 lock 1 flip 1 slot 1 percent 0 along 0"},
      {14000, "moMateSlot",
       [](Out out) { out.U32(3).F64(7).U32(0), out.Dimension(7).U32(0, 5).Null(), out.Face(8); },
       "type 13 aligned 0 lock 0 flip 0 slot 3 percent 7 along 0"},
      {14000, "moMateSlot",
       [](Out out) { out.U32(3).F64(7).U32(0), out.Dimension(7).U32(1, 0), out.Face(8).Null(); },
       "type 13 aligned 0 lock 1 flip 0 slot 3 percent 7 along 0"},
      {9000, "moMateRackPinionDim_c", [](Out out) { out.Dimension(8).U16(1), out.Dimension(9).U32(0, 1); },
       "type 14 reverse 1 rack 1 of 8"},
  };
  std::recursive_mutex lock;
  for (const auto& it : cases) {
    MateWriter out(it.version);
    it.write(out.List(2).Mate(it.className, u"it", it.entities));
    out.Mate("moMateParallel", u"next");
    const Mates mates = ReadMateList(NumberedStreams(out.Model(), {}, out.Mates()));
    ASSERT_FALSE(mates.items.empty()) << it.values;
    CMate mate(lock, mates.items.front(), it.version, {});
    EXPECT_EQ(Values(mate), it.values);
  }
}

TEST(Mate, SaysWhatCannotBeRead) {
  std::recursive_mutex lock;
  Mate block{.name = u"a", .type = MateType::Distance, .entities = {READER_RES_OK, {std::nullopt}}};
  CMate mate(lock, block, 9000, {});
  double value = 0;
  std::uint32_t kind = 0;
  ApiEntityReference entity{};
  EXPECT_EQ(Answer(&mate, &IMate::GetName), u"a");
  EXPECT_EQ(mate.GetDistance(&value), READER_RES_READ_FAILED);
  EXPECT_EQ(mate.GetAngle(&value), READER_RES_NOT_AVAILABLE);
  EXPECT_EQ(Answer(&mate, &IMate::GetEntityCount), 1u);
  EXPECT_EQ(mate.GetEntity(0, &kind, &entity), READER_RES_READ_FAILED);
  EXPECT_EQ(mate.GetEntity(1, &kind, &entity), READER_RES_BAD_INDEX);
  block.entities = {READER_RES_READ_FAILED};
  EXPECT_EQ(mate.GetEntityCount(&kind), READER_RES_READ_FAILED);
}
