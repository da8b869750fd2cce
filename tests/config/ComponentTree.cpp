#include "config/assembly/ComponentTree.h"

#include <gtest/gtest.h>

#include "config/assembly/ComponentLists.h"
#include "kit/writers/AssemblyWriter.h"

namespace {

std::optional<ComponentInstanceTree> Read(std::string more, std::int32_t configId = 0) {
  return ReadComponentXml(AsBytes(TestAssembly{.components = {}, .more = std::move(more)}.Xml()), configId);
}

}  // namespace

TEST(ComponentXml, TakesOnlyExactFlagsAndAsManyNumbersAsThereAre) {
  const auto tree =
      Read(R"(<swReference swHidden="no" swZone="yes" swExcludeFromBOM="YES" swTransform="1  2"/>
      <swPropertyList>
        <swProperty swReference="a@b-1@car/nut-2" swColor="65280 0 0 1 2 3 4 5 6 7"/>
      </swPropertyList>)");
  ASSERT_TRUE(tree);
  const ComponentInstanceRecord& it = tree->instances.at(0);
  EXPECT_TRUE(it.hidden && it.suppressed && it.excludeFromBOM && !it.zone);
  EXPECT_EQ(it.transform, (Transform{1, 0, 2}));
  EXPECT_EQ(tree->properties.at(0).componentPath, u"a@b-1@nut-2");
  EXPECT_EQ(tree->properties[0].appearance->colour, 0xFF00u);
  EXPECT_EQ(tree->properties[0].appearance->lighting, (std::array<double, 6>{1, 2, 3, 4, 5, 6}));
}

TEST(ComponentXml, IsOfNoUseWithABadValueOrWithoutTheConfiguration) {
  const auto withValue = [](const std::string& value) {
    return Read("<swUserComponentList><swUserComponent swValue=\"" + value + "\"/></swUserComponentList>");
  };
  EXPECT_FALSE(withValue(""));
  EXPECT_FALSE(withValue("[1][][]"));
  EXPECT_FALSE(Read("", 2));
  EXPECT_TRUE(withValue("[][][][]").value().attachments.empty());
  const AttachmentRecord record = withValue("[1,2][][(1,2,3)(4)][(7,8,9,10)]").value().attachments.at(0);
  EXPECT_EQ(record.atomIds, (std::vector{1, 2}));
  EXPECT_EQ(record.replaced.at(1).level, 4);
  EXPECT_EQ(record.replaced[1].atomId, -1);
  EXPECT_EQ(record.removed.at(0).atomId, 9);
}

TEST(ComponentLists, AreFoundBehindBytesThatNobodyKnows) {
  for (const int unknown : {0, 3, 40}) {
    const Buffer stream = TestAssembly{.components = {},
                                       .records = {{u"a-1"}},
                                       .recordsOfParent = {{u"b-1@c-2"}},
                                       .unknownBytes = unknown}
                              .Configurations();
    const ComponentLists lists = ReadComponentLists(CDataParser(stream, kAssemblyVersion));
    EXPECT_EQ(lists.isInStep, unknown == 0);
    ASSERT_EQ(lists.ofConfiguration.size(), 2u) << unknown;
    EXPECT_EQ(lists.ofConfiguration.at(1).back().path.names, u"b-1@c-2");
  }
}
