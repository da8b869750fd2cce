#include "streams/Keywords.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::u16string> Names(Keywords::List records) {
  std::vector<std::u16string> names;
  for (const KeywordRecord* record : records) names.emplace_back(record->name());
  return names;
}

}  // namespace

TEST(Keywords, AreFoundByIdNameTypeAndValue) {
  const Keywords keywords(
      AsBytes("\x86"
              R"(<?xml version="1.0"?><Keywords id="7" Name="Part">
      <Configuration id="7" Name="Boss2" Type="Boss"/>
      <Sketch id="6" Name="Boss2"/>
      <Extrusion id="9" Name="Boss1" Type="Boss"><Dimension Name="D1">R1</Dimension></Extrusion>
      <Feature id="-1" Name="Master" Type="Boss"/>
      <Extrusion id="7" Name="Boss2" Description="Boss2" Type="Boss"/>
      <Feature id="8" Name="Odd" Type="-1"/></Keywords>)"));
  ASSERT_EQ(keywords.Records().size(), 6);
  EXPECT_EQ(keywords.Find(7), &keywords.Records()[4]);
  EXPECT_EQ(keywords.Find(u"Boss2"), &keywords.Records()[1]);
  EXPECT_EQ(keywords.Find(u"boss2"), nullptr);
  EXPECT_EQ(keywords.Find(9)->children.at(0).name(), u"D1");
  EXPECT_EQ(keywords.Find(9)->children.at(0).text, u"R1");
  EXPECT_THAT(Names(keywords.OfSameType(u"Boss2")), ElementsAre(u"Boss1", u"Boss2"));
  EXPECT_THAT(Names(keywords.OfSameType(u"Odd")), IsEmpty());
  EXPECT_THAT(Names(keywords.OfSameType(u"Boss")), IsEmpty());
  EXPECT_THAT(Names(keywords.WithValue(u"Boss")), ElementsAre(u"Boss1", u"Master", u"Boss2"));
  EXPECT_EQ(keywords.WithValue(u"Boss2").size(), 2);
  EXPECT_EQ(keywords.TypeOf(u"Boss2"), u"Boss");
  EXPECT_EQ(keywords.TypeOf(u"Part"), std::nullopt);
}

TEST(Keywords, AreNotThereWhenTheTextIsMissingOrMalformed) {
  for (const std::string_view text : {"", "\x86", "\x86<Keywords><Feature Name='a'/>"}) {
    const Keywords keywords(AsBytes(text));
    EXPECT_FALSE(keywords);
    EXPECT_THAT(keywords.Records(), IsEmpty());
  }
}
