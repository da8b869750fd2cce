#include "config/CMgrHdr.h"

#include <gtest/gtest.h>

#include "kit/ArchiveWriter.h"
#include "kit/DocumentWriter.h"

TEST(CMgrHdr, TellsTypesAndTheActiveConfiguration) {
  struct {
    std::u16string description;
    std::uint32_t options;
    std::uint32_t type;
    std::uint8_t flag;
  } const cases[] = {
      {u"", 0x00'20'00'20, 0, 0},
      {u"", 0x00'10'00'41, 1, 1},
      {u"", 0x00'00'00'40, 2, 0},
      {u"x", 0x00'00'00'41, 3, 0},
  };
  ArchiveWriter out(4400);
  out.Object("dmConfigMgrHeader_c").U16(std::size(cases));
  for (const auto& it : cases) {
    const bool isActive = it.type == 2;
    out.Object("dmConfigHeader_c").U32(isActive).String(u"A").U32(7, 8);
    out.String(u"").U32(-1, 0).String(u"").String(it.description).U32(it.options);
  }
  CDataParser in = out.Parser();
  ConfigurationList list;
  ASSERT_EQ(ReadConfigurations(in, list), READER_RES_OK);
  EXPECT_EQ(in.Left(), 0);
  EXPECT_EQ(list.active, 2u);
  for (std::size_t i = 0; i < std::size(cases); ++i) {
    EXPECT_EQ(list.all[i].type, cases[i].type) << i;
    EXPECT_EQ(list.all[i].flag, cases[i].flag) << i;
  }
}

// Of version 3800, whose header has no options.
TEST(CMgrHdr, TakesWhatTheHeaderLacksFromTheOtherStream) {
  ArchiveWriter manager(3800);
  const auto addNode = [&](std::uint32_t id, std::u16string_view comment) {
    manager.Zeros(8).U32(id).Zeros(49).String(comment).Zeros(38);
  };
  manager.Object("moConfigurationMgr_c").Null();
  addNode(0, u"");
  for (const std::uint32_t id : {3, 4}) {
    manager.Object("moPartConfiguration_c").Object("moNodeName_c").String(id == 3 ? u"Three" : u"Four");
    addNode(id, u"comment");
    manager.String(u"").U32(0, 0x40 * (id - 3)).String(u"").U32(0, 0);
    manager.Fill("skip30");  // references and views
  }
  ArchiveWriter header(3800);
  header.Object("dmConfigMgrHeader_c").U16(1);
  header.Object("dmConfigHeader_c").U32(1).String(u"Renamed").U32(4, 0).String(u"").U32(-1, 0);
  header.String(u"").String(u"");

  DocumentWriter writer(3800);
  writer.Add(u"Contents/CMgr", manager.Data());
  TestDocument withoutHeader(writer);
  const CMgrHdr& fromManager = withoutHeader->Get<CMgrHdr>();
  ASSERT_EQ(fromManager.Result(), READER_RES_OK);
  ASSERT_EQ(fromManager.All().size(), 2u);
  EXPECT_EQ(fromManager.All()[0].name, u"Three");
  EXPECT_EQ(fromManager.All()[1].id, 4u);
  EXPECT_EQ(fromManager.All()[1].comment, u"comment");

  writer.Add(u"Contents/CMgrHdr2", header.Data());
  TestDocument withHeader(writer);
  const CMgrHdr& fromHeader = withHeader->Get<CMgrHdr>();
  ASSERT_EQ(fromHeader.All().size(), 1u);
  EXPECT_EQ(fromHeader.All()[0].name, u"Renamed");
  EXPECT_EQ(fromHeader.All()[0].type, 2u);
}
