#include "api/Documents.h"

#include <gtest/gtest.h>

#include "kit/TestKernel.h"
#include "kit/writers/ConfigurationWriter.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"
#include "kit/writers/PartWriter.h"
#include "library/DocSession.h"
#include "objects/Host.h"

namespace {

// The data of a body as a file holds them, told by their size: behind a text header.
constexpr std::uint32_t kFile = 492 + 5;

// What an operation hands out besides its result: sizes, counts and flags, in this order.
struct Answer {
  READER_RES result;
  std::uint32_t size = 0, companionSize = 0;
  std::uint8_t flag = 0;

  bool operator==(const Answer&) const = default;
};

std::ostream& operator<<(std::ostream& out, const Answer& answer) {
  return out << answer.result << ' ' << answer.size << ' ' << answer.companionSize << ' ' << int(answer.flag);
}

template <class Ask>
Answer Get(Ask ask) {
  Answer answer{};
  std::uint8_t* bytes = nullptr;
  std::uint8_t* companion = nullptr;
  answer.result = ask(answer, &bytes, &companion);
  FreeHostBlock(bytes);
  FreeHostBlock(companion);
  return answer;
}

}  // namespace

TEST(PartDoc, HandsOutBodyDataInTheFormOfItsVersion) {
  const TestKernel kernel;
  const Buffer body = PartitionStream();
  ArchiveWriter own(12000);
  own.U32(2).String(u"Imported1").U16(1).Zeros(8).Append(body);
  own.String(u"Imported2").U16(0).Zeros(8).Append(body).Append(body);

  const Answer none{READER_RES_NOT_AVAILABLE};
  const Answer outside{READER_RES_BAD_INDEX};
  struct {
    int version;
    Answer partition, partitionAlone, ownCount, own, ownWithCompanion, outside, oldCount, old;
  } const cases[] = {
      {2200, none, none, none, none, none, none, {READER_RES_OK, 1}, {READER_RES_OK, kFile}},
      {9000,
       {READER_RES_OK, kFile},
       {READER_RES_OK, kFile},
       {READER_RES_OK, 2},
       {READER_RES_OK, kFile, 0, 1},
       {READER_RES_OK, kFile, kFile},
       outside,
       none,
       none},
      {12000,
       {READER_RES_OK, kFile, 5},
       {READER_RES_OK, kFile},
       {READER_RES_OK, 2},
       {READER_RES_OK, kFile, 0, 1},
       {READER_RES_OK, kFile, kFile},
       outside,
       none,
       none},
  };
  for (const auto& it : cases) {
    TestDocument document(
        DocumentWriter(it.version)
            .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(it.version, {{u"Default"}}).Data())
            .Add(u"Contents/Config-0", ConfigStream(it.version, {}))
            .Add(u"Contents/Config-0-Body", body)
            .Add(u"Contents/Config-0-Partition", PartitionStream(3))
            .Add(u"Config-0-FeatureBodies/LocalBodies", own.Data()));
    CDocSession session;
    IModelDoc* model = nullptr;
    ASSERT_EQ(session.OpenDocument2(document.Path(), &model), READER_RES_OK) << it.version;
    auto& part = static_cast<IPartDoc&>(*model);
    EXPECT_EQ(it.partition, Get([&](Answer& to, auto bytes, auto companion) {
                return part.GetPartitionData(&to.size, bytes, &to.companionSize, companion);
              }));
    EXPECT_EQ(it.partitionAlone, Get([&](Answer& to, auto bytes, auto) {
                return part.GetPartitionTransmitData(&to.size, bytes);
              }));
    EXPECT_EQ(it.ownCount, Get([&](Answer& to, auto, auto) { return part.GetBodyFileCount(&to.size); }));
    EXPECT_EQ(it.own, Get([&](Answer& to, auto bytes, auto) {
                return part.GetBodyFileDataEx(0, &to.size, bytes, &to.flag);
              }));
    EXPECT_EQ(it.ownWithCompanion, Get([&](Answer& to, auto bytes, auto companion) {
                return part.GetBodyFileCompanionData(1, &to.size, bytes, &to.companionSize, companion,
                                                     &to.flag);
              }));
    EXPECT_EQ(it.outside,
              Get([&](Answer& to, auto bytes, auto) { return part.GetBodyFileData(2, &to.size, bytes); }));
    EXPECT_EQ(it.oldCount,
              Get([&](Answer& to, auto, auto) { return part.GetLegacyBodyFileCount(&to.size); }));
    EXPECT_EQ(it.old, Get([&](Answer& to, auto bytes, auto) {
                return part.GetLegacyBodyFileData(0, &to.size, bytes);
              }));
  }
}

// A host may free what it finds there, so nothing of an earlier call may stay.
TEST(PartDoc, ClearsWhatItDoesNotFill) {
  const TestKernel kernel;
  for (const int version : {2200, 9000}) {
    TestDocument document(
        DocumentWriter(version)
            .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(version, {{u"Default"}}).Data())
            .Add(u"Contents/Config-0", ConfigStream(version, {}))
            .Add(u"Contents/Config-0-Partition", PartitionStream()));
    CDocSession session;
    IModelDoc* model = nullptr;
    ASSERT_EQ(session.OpenDocument2(document.Path(), &model), READER_RES_OK);
    auto& part = static_cast<IPartDoc&>(*model);
    std::uint8_t earlier = 0, flag = 1;
    std::uint8_t *bytes = &earlier, *companion = &earlier;
    std::uint32_t size = 1, companionSize = 1;
    const bool isOld = version == 2200;
    EXPECT_EQ(part.GetBodyFileCompanionData(0, &size, &bytes, &companionSize, &companion, &flag),
              isOld ? READER_RES_NOT_AVAILABLE : READER_RES_BAD_INDEX);
    EXPECT_EQ(companion, nullptr);
    EXPECT_EQ(companionSize, 0u);
    EXPECT_EQ(bytes, isOld ? &earlier : nullptr);
    EXPECT_EQ(size, isOld);
    EXPECT_EQ(part.GetPartitionTransmitData(&size, nullptr),
              isOld ? READER_RES_NOT_AVAILABLE : READER_RES_FAILED);
  }
}

TEST(PartDoc, RefusesAPartitionThatInflatesTwiceToGigabytes) {
  const Buffer megabyte = PackInChunks(Buffer(1 << 20));
  const auto chunk =
      Bytes(megabyte).subspan(sizeof kChunksMarker, megabyte.size() - sizeof kChunksMarker - 8);
  ArchiveWriter partition(9000);
  partition.U32(0).Append(kChunksMarker);
  for (int i = 0; i < 3000; ++i) partition.Append(chunk);
  TestDocument document(DocumentWriter(9000)
                            .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(9000, {{u"Default"}}).Data())
                            .Add(u"Contents/Config-0-Partition", partition.U32(0, 0).Data()));
  const TestKernel kernel;
  CDocSession session;
  IModelDoc* model = nullptr;
  ASSERT_EQ(session.OpenDocument2(document.Path(), &model), READER_RES_OK);
  auto& part = static_cast<IPartDoc&>(*model);
  EXPECT_EQ(Answer{READER_RES_DATA_UNAVAILABLE}, Get([&](Answer& to, auto bytes, auto) {
              return part.GetPartitionTransmitData(&to.size, bytes);
            }));
}
