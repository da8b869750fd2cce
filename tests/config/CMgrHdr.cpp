#include "config/CMgrHdr.h"

#include <gtest/gtest.h>

#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/ConfigurationWriter.h"

TEST(CMgrHdr, TellsTypesFromOptions) {
  struct {
    std::u16string description;
    std::uint32_t options;
    std::uint32_t type;
    std::uint8_t flag;
  } const cases[] = {
      {u"", 0x0020'0020, 0, 0},
      {u"", 0x0010'0041, 1, 1},
      {u"", 0x0000'0040, 2, 0},
      {u"x", 0x0000'0041, 3, 0},
  };
  for (const auto& [description, options, type, flag] : cases) {
    ConfigurationList list;
    const ArchiveWriter header = WriteConfigurationHeader(4400, {{u"A", 7, description, options}});
    CDataParser in = header.Parser();
    ASSERT_EQ(ReadConfigurations(in, list), READER_RES_OK);
    EXPECT_EQ(list.all.at(0).type, type) << options;
    EXPECT_EQ(list.all.at(0).flag, flag) << options;
  }
}

// Up to version 3800 the header has no options.
TEST(CMgrHdr, TakesWhatTheHeaderLacksFromTheOtherStream) {
  DocumentWriter writer(3800);
  writer.Add(u"Contents/CMgr",
             WriteConfigurationManager(3800, {{u"Three", 3}, {u"Four", 4, u"", 0x40}}).Data());
  TestDocument withoutHeader(writer);
  const CMgrHdr& fromManager = withoutHeader->Get<CMgrHdr>();
  ASSERT_EQ(fromManager.Result(), READER_RES_OK);
  ASSERT_EQ(fromManager.All().size(), 2u);
  EXPECT_EQ(fromManager.ActiveIndex(), 0u);
  EXPECT_EQ(fromManager.All()[0].name, u"Three");
  EXPECT_EQ(fromManager.All()[1].id, 4u);
  EXPECT_EQ(fromManager.All()[1].alternateName, std::nullopt);

  writer.Add(u"Contents/CMgrHdr2",
             WriteConfigurationHeader(3800, {{u"A", 3, u"described"}, {u"B", 4}, {u"C", 5}}).Data());
  TestDocument withHeader(writer);
  const CMgrHdr& fromHeader = withHeader->Get<CMgrHdr>();
  ASSERT_EQ(fromHeader.All().size(), 3u);
  EXPECT_EQ(fromHeader.ActiveIndex(), 2u);
  EXPECT_EQ(fromHeader.All()[0].type, 3u);
  EXPECT_EQ(fromHeader.All()[1].name, u"B");
  EXPECT_EQ(fromHeader.All()[1].type, 2u);
  EXPECT_EQ(fromHeader.All()[2].type, 0u);  // the other stream does not know it
}

TEST(CMgrHdr, TellsNoTypeFromADescriptionThatOnlyTheOtherStreamHas) {
  const std::vector<TestConfiguration> described{{u"A", 3, u"described", 0x01}};
  for (const auto& [version, type] : {std::pair(2500, 1u), {2800, 3u}}) {
    DocumentWriter writer(version);
    writer.Add(u"Contents/CMgr", WriteConfigurationManager(version, described).Data());
    EXPECT_EQ(TestDocument(writer)->Get<CMgrHdr>().All().at(0).type, 3u) << version;
    writer.Add(u"Contents/CMgrHdr2", WriteConfigurationHeader(version, described).Data());
    EXPECT_EQ(TestDocument(writer)->Get<CMgrHdr>().All().at(0).type, type) << version;
  }
}
