#include "document/kernel/Kernel.h"

#include <gtest/gtest.h>

#include "kit/TestKernel.h"
#include "platform/Process.h"
#include "platform/Text.h"

namespace {

PsFunctionTable TableWithout(std::initializer_list<int> slots) {
  PsFunctionTable table = TestKernel::Table();
  for (const int slot : slots) reinterpret_cast<void**>(&table)[slot] = nullptr;
  return table;
}

TEST(Kernel, RefusesATableWithoutARequiredEntry) {
  const std::initializer_list<int> missing[] = {{0},  {2},  {4},  {10}, {11}, {12}, {13}, {15},     {18},
                                                {19}, {21}, {23}, {36}, {38}, {47}, {53}, {41, 42}, {48, 49}};
  for (const auto& slots : missing) {
    ASSERT_EQ(Kernel::Register(TestKernel::Table()), READER_RES_OK);
    EXPECT_EQ(Kernel::Register(TableWithout(slots)), READER_RES_PARASOLID_NOT_REGISTERED) << *slots.begin();
    EXPECT_FALSE(Kernel::IsRegistered()) << *slots.begin();
  }
}

// In a process of its own, since a group that was missing once stays off.
TEST(KernelDeathTest, GroupStaysOffOnceItsEntriesWereMissing) {
  struct {
    int slot;
    bool loops, uses, partitions;
  } const cases[] = {{16, true, false, true}, {20, false, true, false}, {24, false, false, true},
                     {25, true, true, false}, {32, false, true, true},  {54, true, false, true},
                     {66, true, true, false}, {35, true, true, true}};
  for (const auto& it : cases) {
    const auto run = [&] {
      const bool accepted = Kernel::Register(TableWithout({it.slot})) == READER_RES_OK;
      Kernel::Register(TestKernel::Table());
      const bool right = Kernel::HasLoopCalls() == it.loops && Kernel::HasUseCalls() == it.uses &&
                         Kernel::HasPartitionCalls() == it.partitions;
      std::_Exit(accepted && right ? 0 : 1);
    };
    EXPECT_EXIT(run(), testing::ExitedWithCode(0), "") << it.slot;
  }
}

TEST(Kernel, AnswersFromTheHostsEntitiesAndGivesEveryArrayBack) {
  TestKernel host;
  const PsTag body = host.Add(Cube(7));
  EXPECT_EQ(Kernel::BodyType(body), 5601);
  EXPECT_EQ(Kernel::BodyFaces(body).size(), 6u);
  EXPECT_EQ(Kernel::BodyVertices(body).size(), 8u);
  const Tags edges = Kernel::BodyEdges(body);
  ASSERT_EQ(edges.size(), 12u);

  const auto [start, end] = Kernel::EdgeVertices(edges[0]);
  EXPECT_EQ(Kernel::VertexEdges(start), Tags({edges[0], edges[3], edges[8]}));
  EXPECT_EQ(Kernel::VertexFaces(end).size(), 3u);
  const PsTag use = Kernel::FirstUse(edges[0]);
  EXPECT_TRUE(Kernel::IsForward(use));
  EXPECT_EQ(Kernel::UseEdge(Kernel::PreviousUse(use)), edges[8]);
  const Tags faces = Kernel::EdgeFaces(edges[0]);
  ASSERT_EQ(faces.size(), 2u);
  EXPECT_EQ(Kernel::Class(faces[0]), 5004u);
  EXPECT_NE(Kernel::FaceSurface(faces[0]), Kernel::FaceSurface(faces[1]));
  const Tags loops = Kernel::FaceLoops(faces[0]);
  ASSERT_EQ(loops.size(), 1u);
  EXPECT_EQ(Kernel::LoopEdges(loops[0]), Tags({edges[0], edges[9], edges[4], edges[8]}));

  const std::vector<Kernel::IntegerFields> ids = {{{1, 7, 5, 0}, {}, {}}};
  EXPECT_EQ(Kernel::IntegerAttributes(edges[4], "EDGE_PERM_ID_2001"), ids);
  EXPECT_TRUE(Kernel::IntegerAttributes(body, "UNHEARD_OF").empty());
  EXPECT_EQ(host.Outstanding(), 0u);
}

// Whichever of its two entries the host has.
TEST(Kernel, ReceivesPartsFromFilesAndFromMemory) {
  const std::u16string path = TempFolder() + u"\\" + NextTempName() + u".xmt_bin";
  const Buffer data = {'P', 'S', 0};
  ASSERT_TRUE(WriteWholeFile(path, data));
  for (const auto missing : {std::initializer_list<int>{41, 43, 48, 50}, {42, 44, 49, 51}}) {
    TestKernel host;
    ASSERT_EQ(Kernel::Register(TableWithout(missing)), READER_RES_OK);
    host.coming = {{Cube(1), Cube(2)}, {Cube(3)}, {Cube(4)}, {Cube(5), Cube(6)}};
    EXPECT_EQ(Kernel::ReceiveParts(path).value_or(Tags()).size(), 2u);
    EXPECT_EQ(Kernel::ReceiveParts(Bytes(data)).value_or(Tags()).size(), 1u);
    EXPECT_EQ(Kernel::PartBodies(Kernel::ReceivePart(path).value_or(0)).size(), 1u);
    EXPECT_EQ(Kernel::PartBodies(Kernel::ReceivePart(Bytes(data)).value_or(0)).size(), 2u);
    ASSERT_EQ(host.received.size(), 4u);
    for (const auto& received : host.received) EXPECT_EQ(received.data, data);

    // Refused, it is tried without the extension.
    EXPECT_EQ(Kernel::ReceiveParts(path), std::nullopt);
    ASSERT_EQ(host.received.size(), 6u);
    EXPECT_EQ(host.received[5].path + ".xmt_bin", host.received[4].path);
    EXPECT_EQ(host.Outstanding(), 0u);
  }
  RemoveFile(path);
}

TEST(Kernel, TransmitsBodies) {
  TestKernel host;
  KernelBody cube = Cube(1);
  const PsTag silent = host.Add(cube);
  cube.transmitData = {{1, 2, 3}, {4}, {5, 6}};
  const PsTag body = host.Add(cube);
  std::vector<Buffer> chunks;
  EXPECT_EQ(Kernel::TransmitBody(body, chunks), READER_RES_OK);
  EXPECT_EQ(chunks, cube.transmitData);
  EXPECT_EQ(host.Outstanding(), 0u);
  EXPECT_EQ(Kernel::TransmitBody(silent, chunks), READER_RES_FAILED);
  Kernel::Register(TableWithout({46}));
  EXPECT_EQ(Kernel::TransmitBody(body, chunks), READER_RES_PARASOLID_FAILED);
}

}  // namespace
