#include "config/assembly/ComponentTree.h"

#include <gtest/gtest.h>

#include "config/assembly/ComponentLists.h"
#include "kit/writers/models/AssemblyWriter.h"
#include "streams/Header.h"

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

// Up to version 3100 the header tells how many there are.
TEST(ReferenceList, HasTheComponentsThatNameADocumentInAllVersions) {
  for (const int version : {1950, 2200, 2800, 3100, 3400, 4100, 16000}) {
    ArchiveWriter out(version);
    out.Object("moNodeName_c").String(u"").U16(version > 3100 ? 2 : 0);
    for (const auto& [name, document] :
         {std::pair(u"wheel-1", 4), {u"folder", 4}, {u"lost-1", 9}, {u"wheel-2", 4}, {u"beyond-1", 4}}) {
      out.Object("moReference_c").Feature(name, 7).Fill("featuretail").U8(1).U8(0).F64(2, 0, 0, 1);
      out.Fill("u8 [>2800 u8]").Reference(document).U16(0, 1).U32(100).String(u"Long").U32(3);
    }
    DocumentHeader header;
    header.references.push_back({.index = 4, .path = {}, .name = {}, .importedPath = {}, .componentUses = 2});
    const auto list = ReadReferenceList(CDataParser(out.Data(), version), header);
    ASSERT_EQ(list.size(), 2u) << version;
    const ComponentReference& it = list[1];
    EXPECT_EQ(std::tie(it.name, it.id, it.flag, it.transform[12], it.stamp, it.configurationName,
                       it.configurationId),
              std::tuple(u"wheel-2", 7, true, 2.0, 100u, u"Long", 3));
  }
}
