#include "config/assembly/Attachments.h"

#include <gtest/gtest.h>
#include "kit/writers/models/AssemblyWriter.h"

TEST(Attachments, InTheUnusedStateCountOnlyBeforeOneThatIsUsed) {
  TestAssembly assembly;
  for (std::int32_t atom = 1; const auto& [path, state] :
                              {std::pair(u"a-1", -1), {u"a-1", 2}, {u"b-1", 2}, {u"b-1", -1}, {u"c-1", 2}})
    assembly.changes.push_back({path, u"", {-1, -1, atom++}, 0, state});
  assembly.hasPartitions = true;
  const Buffer data = assembly.Attachments();
  const auto records = ReadAttachments(CDataParser(data, kAssemblyVersion), true).value();
  ASSERT_EQ(records.size(), 2u);
  EXPECT_EQ(records[0].removed.size(), 1u);
  EXPECT_FALSE(records[0].isExcluded);
  EXPECT_EQ(records[1].removed.size(), 2u);
}
