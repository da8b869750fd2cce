#include "streams/FeatureBodies.h"

#include <gtest/gtest.h>

#include "config/Config.h"
#include "kit/Stopwatch.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/Packing.h"
#include "kit/writers/streams/ConfigurationWriter.h"

namespace {

void AddBody(ArchiveWriter& out, bool isExcluded, const Buffer& data) {
  out.U16(isExcluded).Zeros(8).U32(data.size()).Append(data);
}

}  // namespace

TEST(FeatureBodies, AreFoundByTheirMarkerInEveryVersion) {
  const Buffer packed = PackInChunks(Buffer(9, 'x'));
  struct {
    int version;
    Buffer data;
  } const cases[] = {
      {2800, {1, 6, 0x48, 0x6C, 9}}, {2800, {1, 6, 0xA8, 0xD8, 9}}, {3100, packed}, {12000, packed}};
  for (const auto& [version, data] : cases) {
    ArchiveWriter out(version);
    out.U32(2).String(u"Imported1");
    AddBody(out, true, data);
    out.String(u"Surface_0");
    AddBody(out, false, data);
    out.U32(3).Append(Buffer{0xFF, 0xFE, 0xFF});  // a companion, which looks like a text
    const std::vector<FeatureBody> bodies = ReadFeatureBodies(out.Parser());
    ASSERT_EQ(bodies.size(), 2u) << version;
    EXPECT_EQ(bodies[0].name, u"Imported1");
    EXPECT_EQ(bodies[0].isExcluded, version > 2800);
    EXPECT_EQ(Buffer(bodies[0].data.begin(), bodies[0].data.end()), data);
    EXPECT_TRUE(bodies[0].companion.empty());
    EXPECT_FALSE(bodies[1].isExcluded);
    EXPECT_EQ(bodies[1].companion.size(), 3u);
  }
}

TEST(FeatureBodies, LieInAFolderWithTheIdOfTheirConfiguration) {
  const auto named = [](std::u16string_view name) {
    ArchiveWriter out(9000);
    AddBody(out.U32(1).String(name), false, PackInChunks(Buffer(9, 'x')));
    return out.Data();
  };
  TestDocument document(
      DocumentWriter(9000)
          .Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(9000, {{u"A", 1}, {u"B", 0}}).Data())
          .Add(u"Config-0-FeatureBodies/LocalBodies", named(u"Zero"))
          .Add(u"Config-1-FeatureBodies/LocalBodies", named(u"One")));
  EXPECT_EQ(document->Get<CConfig>(0).FeatureBodies().at(0).name, u"Zero");
  EXPECT_EQ(document->Get<CConfig>(1).FeatureBodies().at(0).name, u"One");
}

TEST(FeatureBodies, MayConsistOfSeveralPartsSinceVersion12001) {
  const Buffer packed = PackInChunks(Buffer(9, 'x'));
  ArchiveWriter out(13000);
  out.U32(1).String(u"Imported1").U16(0, 0).U32(3);
  for (const bool isExcluded : {false, true, false}) AddBody(out, isExcluded, packed);
  const std::vector<FeatureBody> bodies = ReadFeatureBodies(out.Parser());
  ASSERT_EQ(bodies.size(), 3u);
  EXPECT_TRUE(bodies[2].isOneOfSeveral && !bodies[2].isExcluded && bodies[1].isExcluded);

  ArchiveWriter none(13000);
  none.U32(1).String(u"Imported1").U16(0, 0).U32(0);
  EXPECT_TRUE(ReadFeatureBodies(none.Parser()).empty());
}

TEST(FeatureBodies, StayWhenALaterOneIsCutShort) {
  ArchiveWriter out(9000);
  AddBody(out.U32(2).String(u"Imported1"), false, PackInChunks(Buffer(9, 'x')));
  AddBody(out.String(u"Imported2"), false, PackInChunks(Buffer(9, 'x')));
  Buffer data = out.Data();
  data.pop_back();
  const std::vector<FeatureBody> bodies = ReadFeatureBodies(CDataParser(data, 9000));
  ASSERT_EQ(bodies.size(), 1u);
  EXPECT_EQ(bodies[0].name, u"Imported1");
}

TEST(FeatureBodies, DoNotRepeatALongNameWithoutEnd) {
  ArchiveWriter out(13000);
  out.U32(1).String(std::u16string(50000, u'x')).U16(0, 0).U32(1000);
  for (int i = 0; i < 1000; ++i) AddBody(out, false, PackInChunks({}));
  EXPECT_TRUE(ReadFeatureBodies(out.Parser()).empty());
}

TEST(FeatureBodies, AreFoundInTimeWhereverTheyBegin) {
  constexpr std::size_t kMany = 500000;  // took minutes when each looked for the first beginning again
  ArchiveWriter out(2800);
  out.U32(kMany);
  for (std::size_t i = 0; i < kMany; ++i) out.String(u"").U32(4).Append(Buffer{1, 6, 0xA8, 0xD8});
  const Stopwatch watch;
  EXPECT_EQ(ReadFeatureBodies(out.Parser()).size(), kMany);
  EXPECT_LT(watch.Seconds(), 10);
}
