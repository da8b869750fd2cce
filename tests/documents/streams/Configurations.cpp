#include <gtest/gtest.h>

#include <algorithm>
#include <set>

#include "config/CMgr.h"
#include "config/Config.h"
#include "config/ConfigurationTree.h"
#include "kit/real/RealDocuments.h"
#include "platform/Text.h"

namespace {

// Texts and numbers that both streams hold, in an order of their own.
std::vector<std::string> Describe(const auto& configurations) {
  std::vector<std::string> lines;
  for (const Configuration& it : configurations) {
    lines.push_back(WideToUtf8(it.name + u'|' + it.comment.value_or(u"") + u'|' + it.description) + '|' +
                    std::to_string(it.id) + '|' + std::to_string(it.auxValue) + '|' +
                    std::to_string(it.type.value_or(0)) + '|' + std::to_string(it.flag));
  }
  std::sort(lines.begin(), lines.end());
  return lines;
}

}  // namespace

TEST(RealConfigurations, AreTheSameInBothStreams) {
  ForEachDocument(kRealModels, [](const RealDocument& document, CSolidWorksDoc& root) {
    if (IsFromConverter(root)) return;  // they lack one of them, or fill the two differently
    CDataParser in = root.Streams().First(StreamKind::CMgrHdr).Parser();
    ConfigurationList list;
    ASSERT_EQ(ReadConfigurations(in, list), READER_RES_OK);
    // A word or two follow the list; some versions leave a third one.
    const bool hasThird = document.version >= 11000 && document.version <= 14000 && in.Left() == 12;
    EXPECT_EQ(in.Left(), document.version <= 3400 ? 0 : document.version < 11000 ? 4 : hasThird ? 12 : 8);

    const CMgr& manager = root.Get<CMgr>();
    ASSERT_EQ(manager.Result(), READER_RES_OK);
    EXPECT_EQ(manager.Records().front().id, list.all[list.active].id);
    EXPECT_EQ(Describe(manager.Records()), Describe(root.Get<CMgrHdr>().All()));
  });
}

TEST(RealConfigurations, StandOnceInTheTreeAndTellWhichAtomWasWhich) {
  ForEachDocument(kRealParts.Since(4400), [](const RealDocument&, CSolidWorksDoc& root) {
    std::multiset<std::u16string> inTree, listed;
    CDataParser in = root.Streams().First(StreamKind::CMgr).Parser();
    bool hasFaceLooks = false;
    for (const auto& entry : ReadConfigurationTree(in)) {
      inTree.insert(entry.name);
      for (const FaceLook& face : entry.faceLooks) hasFaceLooks |= face.look && !face.ids.empty();
    }
    EXPECT_EQ(hasFaceLooks, in.FindClassHeader("moFaceColorConfig_c"));
    for (const Configuration& configuration : root.Get<CMgrHdr>().All()) listed.insert(configuration.name);
    EXPECT_EQ(inTree, listed);

    CConfig& config = root.Get<CConfig>(ActiveId(root));
    for (const auto& [feature, change] : config.AtomChanges()) {
      for (const Atom* atom : change.made) {
        const std::optional<std::int32_t> before = config.AtomBefore(atom->id);
        EXPECT_TRUE(!before || change.used.empty() ||
                    std::ranges::count(change.used, *before, &Atom::id) == 1)
            << atom->id;
      }
    }
  });
}
