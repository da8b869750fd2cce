#pragma once

#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"

struct TestConfiguration {
  std::u16string name;
  std::uint32_t id = 0;
  std::u16string description = {};
  std::uint32_t options = 0;
  std::uint32_t stamp = 0;
  std::int32_t parentId = -1;
};

// The header stream of a part or an assembly. The last configuration is the active one.
inline ArchiveWriter WriteConfigurationHeader(std::int32_t version,
                                              const std::vector<TestConfiguration>& all) {
  ArchiveWriter out(version);
  out.Object("dmConfigMgrHeader_c").U16(all.size());
  for (const TestConfiguration& it : all) {
    out.Object("dmConfigHeader_c").U32(&it == &all.back()).String(it.name).U32(it.id, it.stamp);
    if (version > 1950) out.String(u"").U32(it.parentId, 0);
    if (version > 2500) out.String(u"").String(it.description);
    if (version > 3800) out.U32(it.options);
    out.Fill("[>11000 u32] [>12000 u32*2]");
  }
  return out;
}

inline void WriteConfigurationNode(ArchiveWriter& out, std::uint32_t id) {
  out.Zeros(8).U32(id).Fill("[>5000 u32] [>9000 str]").Null().U16(0).Null();
  out.Fill("u32 [>2500 [<3800 skip6]] [>3100 u32] skip35 [>1950 str skip14] [>2200 u32*2] [>2500 skip8]");
  out.Fill("[>3100 u32*2] [>3800 u32*2] [>4400 skip10] [>9000 u32] [>10000 u32]");
}

// The configuration manager's own stream, in which the active configuration comes first.
inline ArchiveWriter WriteConfigurationManager(std::int32_t version,
                                               const std::vector<TestConfiguration>& all) {
  ArchiveWriter out(version);
  out.Object("moConfigurationMgr_c").Null();
  WriteConfigurationNode(out, 0);
  for (const TestConfiguration& it : all) {
    out.Object("moPartConfiguration_c").Object("moNodeName_c").String(it.name);
    WriteConfigurationNode(out, it.id);
    out.String(u"").U32(0, it.options).String(it.description).U32(0, 0);
    out.Zeros(30);  // references and views
  }
  return out;
}
