#include "archive/Archive.h"

#include <gtest/gtest.h>

#include <set>

#include "Features/Configurations.h"
#include "archive/LayoutText.h"
#include "config/CMgrHdr.h"
#include "kit/real/RealDocuments.h"
#include "kit/real/Tally.h"
#include "streams/looks/VisualState.h"

namespace {

// Reads every stream of that kind with a header's class in front, to its last byte.
template <class Read>
void ExpectInStep(StreamKind kind, Read read) {
  Tally streams("streams of that kind");
  ForEachDocument(kServedDocuments, [&](const RealDocument&, CSolidWorksDoc& root) {
    for (const Stream* stream : root.Streams().All(kind)) {
      streams.Count();
      su_CArchive in(stream->Parser());
      read(in);
      EXPECT_EQ(in.OutOfStep(), "");
    }
  });
}

}  // namespace

TEST(RealArchives, HoldCustomProperties) {
  ExpectInStep(StreamKind::CusProps, [](su_CArchive& in) { in.ReadObject("moCusPropMgr_c"); });
}

TEST(RealArchives, HoldHeaders) {
  const auto read = [](su_CArchive& in) { in.ReadObject("moHeader_c"); };
  ExpectInStep(StreamKind::Header, read);
  // The streams of deleted configurations may stay, in the version that they had.
  ForEachDocument(kRealModels.Above(10000), [&](const RealDocument&, CSolidWorksDoc& root) {
    for (const Configuration& configuration : root.Get<CMgrHdr>().All()) {
      const Stream& stream = root.Streams().OfConfig(StreamKind::ModelHeader, configuration.id);
      if (!stream) continue;
      su_CArchive in(stream.Parser());
      read(in);
      EXPECT_EQ(in.OutOfStep(), "") << configuration.id;
    }
  });
}

// Assemblies hold configurations of a class that is not read here.
TEST(RealArchives, HoldTheConfigurationsOfParts) {
  ForEachDocument(kRealParts.Above(4400), [](const RealDocument&, CSolidWorksDoc& root) {
    su_CArchive in(root.Streams().First(StreamKind::CMgr).Parser());
    EXPECT_TRUE(in.ReadObject("moConfigurationMgr_c"));
    in.Skip(in.Left());
    EXPECT_EQ(in.OutOfStep(), "");
  });
}

// How their configurations end is not known.
TEST(RealArchives, HoldTheManagerOfOldPartsUpToItsFirstConfiguration) {
  ForEachDocument(kRealParts.UpTo(4100), [](const RealDocument&, CSolidWorksDoc& root) {
    su_CArchive in(root.Streams().First(StreamKind::CMgr).Parser());
    in.ReadObject("moConfigurationMgr_c");
    const auto configurations = in.All<moPartConfiguration_c>();
    ASSERT_FALSE(configurations.empty());
    ASSERT_TRUE(configurations[0]->name);
    EXPECT_EQ(configurations[0]->name->text, root.Get<CMgrHdr>().Active().name);
  });
}

TEST(RealArchives, HoldToleranceSchemes) {
  ExpectInStep(StreamKind::Schema, [](su_CArchive& in) {
    in.Skip(4);
    in.ReadObject("moSwiftSchema_c");
    // What follows has a format of its own.
    EXPECT_EQ(in.Read<std::uint32_t>(), 9);
    in.Skip(in.Left());
  });
}

TEST(RealArchives, HoldDisplayStates) {
  ExpectInStep(StreamKind::VisualStates, [](su_CArchive& in) {
    const VisualStates states = ReadVisualStates(in);
    in.Pass("[>4100 {u32: str obj}]");
    std::set<std::uint32_t> ids;
    for (const auto& state : states.displayStates) EXPECT_TRUE(ids.insert(state.id).second);
    for (const auto& [configId, id] : states.links) EXPECT_TRUE(ids.contains(id)) << configId;
    for (const VisualStateGroup& group : states.groups) EXPECT_NE(group.kind, VisualStateGroup::Other);
  });
}
