#include "api/Documents.h"

#include <gtest/gtest.h>

#include "api/Details.h"
#include "api/Material.h"
#include "kit/TestKernel.h"
#include "kit/TestModel.h"
#include "kit/ask/Answer.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"
#include "kit/writers/features/HoleWriter.h"
#include "kit/writers/models/PartWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"
#include "objects/Host.h"

namespace {

// The data of a body as a file holds them, told by their size: behind a text header.
constexpr std::uint32_t kFile = kTextHeaderSize + 5;

// What an operation hands out besides its result: sizes, counts and flags, in this order.
struct Handed {
  READER_RES result;
  std::uint32_t size = 0, companionSize = 0;
  std::uint8_t flag = 0;

  bool operator==(const Handed&) const = default;
};

std::ostream& operator<<(std::ostream& out, const Handed& handed) {
  return out << handed.result << ' ' << handed.size << ' ' << handed.companionSize << ' ' << int(handed.flag);
}

template <class Ask>
Handed Get(Ask ask) {
  Handed handed{};
  std::uint8_t* bytes = nullptr;
  std::uint8_t* companion = nullptr;
  handed.result = ask(handed, &bytes, &companion);
  FreeHostBlock(bytes);
  FreeHostBlock(companion);
  return handed;
}

}  // namespace

TEST(PartDoc, HandsOutBodyDataInTheFormOfItsVersion) {
  const TestKernel kernel;
  const Buffer body = PartitionStream();
  ArchiveWriter own(12000);
  own.U32(2).String(u"Imported1").U16(1).Zeros(8).Append(body);
  own.String(u"Imported2").U16(0).Zeros(8).Append(body).Append(body);

  const Handed none{READER_RES_NOT_AVAILABLE};
  const Handed outside{READER_RES_BAD_INDEX};
  const Handed two{READER_RES_OK, 2}, file{READER_RES_OK, kFile};
  const Handed flagged{READER_RES_OK, kFile, 0, 1}, both{READER_RES_OK, kFile, kFile};
  struct {
    int version;
    Handed partition, partitionAlone, ownCount, own, ownWithCompanion, outside, oldCount, old;
  } const cases[] = {
      {2200, none, none, none, none, none, none, {READER_RES_OK, 1}, file},
      {9000, file, file, two, flagged, both, outside, none, none},
      {12000, {READER_RES_OK, kFile, 5}, file, two, flagged, both, outside, none, none},
  };
  for (const auto& it : cases) {
    const TestPart part(
        DocumentWriter(it.version)
            .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(it.version, {{u"Default"}}).Data())
            .Add(u"Contents/Config-0", ConfigStream(it.version, {}))
            .Add(u"Contents/Config-0-Body", body)
            .Add(u"Contents/Config-0-Partition", PartitionStream(3))
            .Add(u"Config-0-FeatureBodies/LocalBodies", own.Data()));

    EXPECT_EQ(it.partition, Get([&](Handed& to, auto bytes, auto companion) {
                return part->GetPartitionData(&to.size, bytes, &to.companionSize, companion);
              }));
    EXPECT_EQ(it.partitionAlone, Get([&](Handed& to, auto bytes, auto) {
                return part->GetPartitionTransmitData(&to.size, bytes);
              }));
    EXPECT_EQ(it.ownCount, Get([&](Handed& to, auto, auto) { return part->GetBodyFileCount(&to.size); }));
    EXPECT_EQ(it.own, Get([&](Handed& to, auto bytes, auto) {
                return part->GetBodyFileDataEx(0, &to.size, bytes, &to.flag);
              }));
    EXPECT_EQ(it.ownWithCompanion, Get([&](Handed& to, auto bytes, auto companion) {
                return part->GetBodyFileCompanionData(1, &to.size, bytes, &to.companionSize, companion,
                                                      &to.flag);
              }));
    EXPECT_EQ(it.outside,
              Get([&](Handed& to, auto bytes, auto) { return part->GetBodyFileData(2, &to.size, bytes); }));
    EXPECT_EQ(it.oldCount,
              Get([&](Handed& to, auto, auto) { return part->GetLegacyBodyFileCount(&to.size); }));
    EXPECT_EQ(it.old, Get([&](Handed& to, auto bytes, auto) {
                return part->GetLegacyBodyFileData(0, &to.size, bytes);
              }));
  }
}

// Only the active one has data.
TEST(PartDoc, TellsNoSizeOfAnotherConfiguration) {
  HoleWriter out(9000);
  out.Object("moMaterial_c").Object("moDensityParameter_c").Null().Fill("parameterhead").Null().F64(7850);
  out.Object("moTransRefPlaneData_c").Zeros(24).U8(1).Zeros(80);
  out.WizardHole(10, {});
  const auto withTwo = [](std::int32_t version, DocumentWriter writer) {
    const auto header = WriteConfigurationHeader(version, {{u"Long", 1}, {u"Short", 0}});
    return TestPart(writer.Add(u"Contents/CMgrHdr2", header.Data()));
  };
  const TestPart part = withTwo(9000, out.WithKeywords(out.Data())),
                 old = withTwo(3100, DocumentWriter(3100).Add(u"Contents/DisplayLists", Buffer(200)));
  for (const bool isActive : {false, true}) {
    const auto model = [&](const TestPart& it) {
      IConfigMgr* manager = Answer(it.Get(), &IModelDoc::GetConfigMgr);
      return static_cast<IPartDoc*>(Answer(manager, &IConfigMgr::GetModelDocument, isActive));
    };
    const auto okIfActive = [&](READER_RES other) { return isActive ? READER_RES_OK : other; };
    for (const TestPart* it : {&part, &old})
      EXPECT_EQ(BlockOf(model(*it), 10, &IModelDoc::GetBoundingBox).empty(), !isActive);
    EXPECT_EQ(CodeOf(model(part), &IPartDoc::GetMaterial), okIfActive(READER_RES_FAILED));
    IModelDetails* details = Answer(model(part), &IModelDoc::GetModelDetails);
    EXPECT_EQ(CodeOf(details, &IModelDetails::GetHoleWizardCount), okIfActive(READER_RES_READ_FAILED));
  }
}

// A host may free what it finds there, so nothing of an earlier call may stay.
TEST(PartDoc, ClearsWhatItDoesNotFill) {
  const TestKernel kernel;
  for (const int version : {2200, 9000}) {
    const TestPart part(
        DocumentWriter(version)
            .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(version, {{u"Default"}}).Data())
            .Add(u"Contents/Config-0", ConfigStream(version, {}))
            .Add(u"Contents/Config-0-Partition", PartitionStream()));

    std::uint8_t earlier = 0, flag = 1;
    std::uint8_t *bytes = &earlier, *companion = &earlier;
    std::uint32_t size = 1, companionSize = 1;
    const bool isOld = version == 2200;
    EXPECT_EQ(part->GetBodyFileCompanionData(0, &size, &bytes, &companionSize, &companion, &flag),
              isOld ? READER_RES_NOT_AVAILABLE : READER_RES_BAD_INDEX);
    EXPECT_EQ(companion, nullptr);
    EXPECT_EQ(companionSize, 0u);
    EXPECT_EQ(bytes, isOld ? &earlier : nullptr);
    EXPECT_EQ(size, isOld);
    EXPECT_EQ(part->GetPartitionTransmitData(&size, nullptr),
              isOld ? READER_RES_NOT_AVAILABLE : READER_RES_FAILED);
  }
}

TEST(PartDoc, RefusesAPartitionThatInflatesTwiceToGigabytes) {
  const TestKernel kernel;
  const Buffer megabyte = PackInChunks(Buffer(1 << 20));
  const auto chunk =
      Bytes(megabyte).subspan(sizeof kChunksMarker, megabyte.size() - sizeof kChunksMarker - 8);
  ArchiveWriter partition(9000);
  partition.U32(0).Append(kChunksMarker);
  for (int i = 0; i < 3000; ++i) partition.Append(chunk);
  const TestPart part(DocumentWriter(9000)
                          .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(9000, {{u"Default"}}).Data())
                          .Add(u"Contents/Config-0-Partition", partition.U32(0, 0).Data()));

  EXPECT_EQ(Handed{READER_RES_DATA_UNAVAILABLE}, Get([&](Handed& to, auto bytes, auto) {
              return part->GetPartitionTransmitData(&to.size, bytes);
            }));
}
