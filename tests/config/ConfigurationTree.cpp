#include "config/ConfigurationTree.h"

#include <gtest/gtest.h>

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

TEST(ConfigurationTree, ListsEachOnceWhateverItIsDerivedFrom) {
  ArchiveWriter out(9000);
  const auto begin = [&](std::u16string_view name, int derived) {
    const std::uint32_t number = out.Object("moPartConfiguration_c").LastObject();
    out.Object("moNodeName_c").String(name);
    out.Fill("configuration skip8 obj skip28 str skip8 str skip152 str*2 skip112").U16(derived);
    return number;
  };
  out.Object("moConfigurationMgr_c").Fill("obj configuration skip42").U16(1);
  const std::uint32_t first = begin(u"A", 2);
  out.Reference(first);
  const std::uint32_t second = begin(u"B", 4);
  out.Null().Reference(first).Reference(second);
  begin(u"C", 0);
  std::u16string names;
  for (const ConfigurationTreeEntry& entry : ReadConfigurationTree(out.Parser())) names += entry.name;
  EXPECT_EQ(names, u"ABC");
}
