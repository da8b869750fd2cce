#include "streams/properties/Information.h"

#include <gtest/gtest.h>

#include "archive/Archive.h"
#include "archive/LayoutText.h"
#include "kit/writers/ArchiveWriter.h"
#include "kit/writers/DocumentWriter.h"
#include "kit/writers/streams/PropertySetWriter.h"
#include "platform/Clock.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

constexpr ClassId kSummary{0xE0, 0x85, 0x9F, 0xF2};
constexpr ClassId kUserDefined{0x05, 0xD5, 0xCD, 0xD5, 0x9C, 0x2E, 0x1B, 0x10,
                               0x93, 0x97, 0x08, 0x00, 0x2B, 0x2C, 0xF9, 0xAE};
constexpr std::int64_t kNoon = 133237872000000000;  // 2023-03-20T12:00:00Z

Buffer Xml(std::string_view properties) {
  std::string text = R"(<?xml version="1.0" encoding="UTF-8"?><Properties>
    <propertySection name="Other"><property name="No" pid="2"><vt:i4>9</vt:i4></property></propertySection>
    <propertySection fmtid="{D5CDD505-2E9C-101B-9397-08002B2CF9AE}">)";
  text += properties;
  text += "</propertySection></Properties>";
  return {text.begin(), text.end()};
}

// The same properties as both forms of documents hold them, for the document and for configuration 3.
struct BothForms {
  BothForms(const PropertySet& set, std::string_view xml)
      : compound(DocumentWriter(7000, DocumentType::Part, DocumentForm::Compound)
                     .Add(u"\5DocumentSummaryInformation", WritePropertySets({{}, set}))
                     .Add(u"Config-3-Properties", WritePropertySets({{}, set}))),
        newer(DocumentWriter(9000)
                  .Add(u"docProps/custom.xml", Xml(xml))
                  .Add(u"docProps/Config-3-Properties.xml", Xml(xml))) {}

  TestDocument compound;
  TestDocument newer;
};

}  // namespace

TEST(Information, HasOneFormWhereverPropertiesComeFrom) {
  const CalendarTime date = LocalTime(kNoon);
  char today[20];
  std::snprintf(today, sizeof today, "%02d/%02d/%d", date.month, date.day, date.year);
  const struct {
    Property stored;
    const char* xml;
    std::u16string text;
    DocumentProperty::Type type;
  } cases[] = {
      {{2, PropertyType::String, u"R\u00E4der"},
       "<vt:lpstr>R\u00E4der</vt:lpstr>",
       u"R\u00E4der",
       DocumentProperty::Text},
      {{2, PropertyType::String, u""}, "<vt:lpstr/>", u"", DocumentProperty::Text},
      {{2, PropertyType::Int32, -7}, "<vt:i4>-7</vt:i4>", u"-7", DocumentProperty::Number},
      {{2, PropertyType::Double, 2.5}, "<vt:r8>2.500000</vt:r8>", u"2.500000", DocumentProperty::Number},
      {{2, PropertyType::FileTime, kNoon},
       "<vt:filetime>2023-03-20T12:00:00Z</vt:filetime>",
       Utf8ToWide(today),
       DocumentProperty::Date},
  };
  for (const auto& [stored, xml, text, type] : cases) {
    BothForms documents({kUserDefined, {{1, PropertyType::Int16, -535}, stored}, {{2, u"it"}}},
                        "<property name=\"it\" pid=\"2\">" + std::string(xml) + "</property>");
    for (TestDocument* document : {&documents.compound, &documents.newer}) {
      PropertyList ofDocument, ofConfiguration;
      EXPECT_EQ(ReadCustomProperties(**document, ofDocument), READER_RES_OK);
      EXPECT_EQ(ReadConfigProperties(**document, 3, ofConfiguration), READER_RES_OK);
      for (const PropertyList& list : {ofDocument, ofConfiguration}) {
        ASSERT_EQ(list.size(), 1) << xml;
        EXPECT_EQ(list[0].name, u"it");
        EXPECT_EQ(list[0].value, text) << xml;
        EXPECT_EQ(list[0].evaluated, text) << xml;
        EXPECT_EQ(list[0].type, type) << xml;
        EXPECT_EQ(list[0].time, type == DocumentProperty::Date ? kNoon : 0) << xml;
      }
      EXPECT_EQ(ReadConfigProperties(**document, 4, ofConfiguration), READER_RES_FAILED);
    }
  }
}

TEST(Information, SpellsOtherValuesByTheirPlace) {
  const struct {
    Property stored;
    std::optional<std::u16string> ofDocument, ofConfiguration;
  } cases[] = {
      {{2, PropertyType::Boolean, -1}, u"YES", u"Yes"},
      {{2, PropertyType::Boolean, 0}, u"NO", u"No"},
      {{2, PropertyType::Boolean, 1}, u"YES", u"No Value"},
      {{2, PropertyType(71), {}}, u"Clipboard format", {}},
      {{2, PropertyType(19), {}}, u"(Unhandled type: 0x00000013)", {}},
      {{2, PropertyType(65), {}}, {}, {}},
  };
  for (const auto& [stored, ofDocument, ofConfiguration] : cases) {
    BothForms documents({kUserDefined, {stored}, {{2, u"it"}}}, "");
    PropertyList list;
    ReadCustomProperties(*documents.compound, list);
    EXPECT_EQ(list.at(0).value, ofDocument);
    ReadConfigProperties(*documents.compound, 3, list);
    EXPECT_EQ(list.at(0).value, ofConfiguration);
  }
}

TEST(Information, InformsUnderEveryName) {
  const PropertySet set{
      kUserDefined,
      {{2, PropertyType::String, u"x"}, {3, PropertyType::Int32, 7}, {4, PropertyType::Int32, 8}},
      {{0, u""}, {3, u"a"}, {2, u"b"}, {3, u"c"}, {5, u"d"}}};
  TestDocument compound(DocumentWriter(7000).Add(u"ISolidWorksInformation", WritePropertySets({set})));
  TestDocument newer(DocumentWriter(9000).Add(u"docProps/ISolidWorksInformation.xml", Xml(R"(
      <property name="b" pid="2"><vt:lpstr>x</vt:lpstr></property>
      <property name="a" pid="3"><vt:i4>7</vt:i4></property>
      <property name="e" pid="4"><vt:i4>8</vt:i4></property>
      <propertyNameDictionaryElement name="a" pid="3"/><propertyNameDictionaryElement name="b" pid="2"/>
      <propertyNameDictionaryElement name="c" pid="3"/><propertyNameDictionaryElement name="d" pid="5"/>)")));
  for (const auto& [document, expected] : {std::pair(&compound, u"a7bxc7"), {&newer, u"bxa7c7"}}) {
    PropertyList list;
    EXPECT_EQ(ReadInformation(**document, list), READER_RES_OK);
    std::u16string all;
    for (const DocumentProperty& property : list) all += property.name + property.value.value();
    EXPECT_EQ(all, expected);
  }
}

TEST(Information, DoesNotGrowLargeByManyNames) {
  const PropertySet set{
      kUserDefined, {{2, PropertyType::String, std::u16string(100'000, u'x')}}, {1000, {2, u"a"}}};
  TestDocument document(DocumentWriter(7000).Add(u"ISolidWorksInformation", WritePropertySets({set})));
  PropertyList list;
  ReadInformation(*document, list);
  EXPECT_LT(list.size(), 20);
}

TEST(Information, ListsPropertiesInTheOrderOfTheirForm) {
  BothForms documents({kUserDefined,
                       {{3, PropertyType::String, u"x"}, {2, PropertyType::String, u"x"}},
                       {{2, u"a"}, {3, u"b"}}},
                      R"(<property name="b" pid="3"><vt:lpstr>x</vt:lpstr></property>
         <property name="a" pid="2"><vt:lpstr>x</vt:lpstr></property>)");
  for (const auto& [document, first] : {std::pair(&documents.compound, u"b"), {&documents.newer, u"a"}}) {
    PropertyList ofDocument, ofConfiguration;
    ReadCustomProperties(**document, ofDocument);
    ReadConfigProperties(**document, 3, ofConfiguration);
    EXPECT_EQ(ofDocument.at(0).name, first);
    EXPECT_EQ(ofConfiguration.at(0).name, first);
  }
}

TEST(Information, KeepsLinksWithWhatTheyStandFor) {
  BothForms documents({kUserDefined,
                       {{0x1000003, PropertyType::String, u"\"SW-Mass@Old.SLDPRT\" kg"},
                        {2, PropertyType::String, u"\"SW-Density@Old.SLDPRT\""},
                        {3, PropertyType::String, u"0.5 kg"}},
                       {{2, u"density"}, {3, u"mass"}}},
                      R"(<property name="mass" pid="3"><vt:lpstr>0.5 kg</vt:lpstr>
                           <FPVals><vt:lpstr>0.512</vt:lpstr></FPVals></property>
                         <property name="" pid="16777219"><vt:lpstr>"SW-Mass@Old.SLDPRT" kg</vt:lpstr></property>
                         <property name="density" pid="2"><vt:lpstr>"SW-Density@Old.SLDPRT"</vt:lpstr></property>)");
  for (TestDocument* document : {&documents.compound, &documents.newer}) {
    // Only in compound files, links get the document's present name.
    const std::u16string_view file = FileNameOf(document->Path());
    const std::u16string name(document == &documents.newer ? u"Old" : file.substr(0, file.rfind(u'.')));
    PropertyList list;
    ReadCustomProperties(**document, list);
    ASSERT_EQ(list.size(), 2);
    EXPECT_EQ(list[0].value, u"\"SW-Density@" + name + u".SLDPRT\"");
    EXPECT_EQ(list[0].evaluated, std::nullopt);
    EXPECT_EQ(list[1].value, u"\"SW-Mass@" + name + u".SLDPRT\" kg");
    EXPECT_EQ(list[1].evaluated, u"0.5 kg");
  }
}

TEST(Information, DoesNotTakeAQuestionToTheModelForItsAnswer) {
  const struct {
    const char16_t* value;
    bool isOwnAnswer;
  } cases[] = {{u"\"SW-Mass\"", false}, {u"SW-100, \"SW-Mass@a\"", false}, {u"SW-100@a", true}};
  for (const auto& [value, isOwnAnswer] : cases) {
    BothForms documents({kUserDefined, {{2, PropertyType::String, value}}, {{2, u"note"}}}, "");
    PropertyList list;
    ReadCustomProperties(*documents.compound, list);
    EXPECT_EQ(list.at(0).evaluated.has_value(), isOwnAnswer) << WideToUtf8(value);
  }
}

TEST(Information, TellsTheSummaryInFixedRows) {
  TestDocument compound(
      DocumentWriter(7000, DocumentType::Part, DocumentForm::Compound)
          .Add(u"\5SummaryInformation", WritePropertySets({{kSummary,
                                                            {{2, PropertyType::String, u"Gear"},
                                                             {4, PropertyType::String, u"Ann"},
                                                             {14, PropertyType::Int32, 3},
                                                             {17, PropertyType(71), {}},
                                                             {12, PropertyType::FileTime, kNoon}},
                                                            {}}})));
  constexpr std::string_view kCore =
      R"(<cp:coreProperties><dc:creator>Ann</dc:creator><dc:title>Gear</dc:title>
      <cp:revision>7</cp:revision><dcterms:created>2023-03-20T12:00:00Z</dcterms:created></cp:coreProperties>)";
  TestDocument newer(DocumentWriter(9000).Add(u"docProps/core.xml", {kCore.begin(), kCore.end()}));
  for (TestDocument* document : {&compound, &newer}) {
    PropertyList list;
    EXPECT_EQ(ReadSummary(**document, list), READER_RES_OK);
    ASSERT_EQ(list.size(), 18);
    EXPECT_EQ(list[0].name, u"Title");
    EXPECT_EQ(list[0].value, u"Gear");
    EXPECT_EQ(list[2].value, u"Ann");
    EXPECT_EQ(list[7].value, std::nullopt);
    EXPECT_EQ(list[10].time, kNoon);
    EXPECT_TRUE(Contains(*list[10].value, u":00.00 ") && list[10].value->ends_with(u"/2023"));
    EXPECT_EQ(list[15].type, DocumentProperty::Text);  // a picture
    EXPECT_EQ(list[12].value, document == &newer ? std::nullopt : std::optional<std::u16string>(u"3"));
  }
}

TEST(Information, PassesThePropertiesOfCutLists) {
  for (const auto& [version, rest] : {std::pair(10000, 4), {11000, 0}, {12000, 4}, {-1, 4}}) {
    ArchiveWriter out(version);
    out.Object("moCutListPropContainer_c").U32(1, 7).Object("moAdvCusPropList_c").U16(0).Zeros(rest);
    su_CArchive in(out.Parser());
    in.ReadObject();
    EXPECT_EQ(in.OutOfStep(), "") << version;
  }
}

TEST(Information, AsksTheFeatureTreeWhatLooksLikeText) {
  ArchiveWriter out(14000);
  out.Object("moCusPropMgr_c").Zeros(8).U32(1, 3);
  out.Object("moCusPropContainer_c").Object("moFilePropContainer_c").Object("suObList").Count(1);
  out.Object("moAdvCusPropList_c").U16(2);
  for (const auto& [name, kind] : {std::pair(u"a", 2), std::pair(u"b", 4)}) {
    out.Object("moAdvCusProp_c").U16(0).U32(0, 0).String(name).U32(kind).Fill("str*2 u32*3");
  }
  out.Null().Null().U16(0).U32(0);
  const Buffer xml = Xml(R"(<property name="a" pid="2"><vt:lpstr>x</vt:lpstr></property>
                            <property name="b" pid="3"><vt:lpstr>x</vt:lpstr></property>)");
  for (const int version : {13000, 14000}) {
    TestDocument document(DocumentWriter(version)
                              .Add(u"docProps/custom.xml", xml)
                              .Add(u"docProps/Config-3-Properties.xml", xml)
                              .Add(u"Contents/CusProps", out.Data()));
    PropertyList ofDocument, ofConfiguration;
    ReadCustomProperties(*document, ofDocument);
    ReadConfigProperties(*document, 3, ofConfiguration);
    for (const PropertyList& list : {ofDocument, ofConfiguration}) {
      EXPECT_EQ(list[0].type, DocumentProperty::Text);
      EXPECT_EQ(list[1].type, version > 13000 ? DocumentProperty::Other : DocumentProperty::Text);
    }
  }
}
