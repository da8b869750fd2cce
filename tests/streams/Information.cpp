#include "streams/Information.h"

#include <gtest/gtest.h>

#include "kit/DocumentWriter.h"
#include "kit/PropertySetWriter.h"
#include "objects/Property.h"
#include "platform/Clock.h"
#include "platform/Path.h"
#include "platform/Text.h"

namespace {

constexpr ClassId kSummary{0xE0, 0x85, 0x9F, 0xF2};
constexpr ClassId kUserDefined{0x05, 0xD5, 0xCD, 0xD5, 0x9C, 0x2E, 0x1B, 0x10,
                               0x93, 0x97, 0x08, 0x00, 0x2B, 0x2C, 0xF9, 0xAE};
constexpr std::int64_t kNoon = 133237872000000000;  // 2023-03-20T12:00:00Z

Buffer Xml(std::string_view properties) {
  std::string text =
      "<?xml version=\"1.0\" encoding=\"UTF-8\"?><Properties><propertySection name=\"Other\">"
      "<property name=\"No\" pid=\"2\"><vt:i4>9</vt:i4></property></propertySection>"
      "<propertySection fmtid=\"{D5CDD505-2E9C-101B-9397-08002B2CF9AE}\">";
  text += properties;
  text += "</propertySection></Properties>";
  return {text.begin(), text.end()};
}

// "name=value(evaluated)type" for each.
std::string Tell(const PropertyList& list) {
  std::u16string text;
  for (const DocumentProperty& it : list) {
    text += it.name + u'=' + it.value.value_or(u"-") + u'(' + it.evaluated.value_or(u"-") + u')' +
            ToWide(it.type) + u' ';
  }
  return WideToUtf8(text);
}

std::string LocalDate(std::int64_t time) {
  const CalendarTime date = LocalTime(time);
  char text[20];
  snprintf(text, sizeof text, "%02d/%02d/%d", date.month, date.day, date.year);
  return text;
}

}  // namespace

TEST(Information, HasOneFormWhereverPropertiesComeFrom) {
  const PropertySet set{
      kUserDefined,
      {{1, PropertyType::Int16, -535},
       {0x1000003, PropertyType::String, u"\"SW-Mass@Old.SLDPRT\" kg"},
       {2, PropertyType::String, u"St\u00FCck"},
       {3, PropertyType::String, u"0.5 kg"},
       {4, PropertyType::Int32, -7},
       {5, PropertyType::Double, 2.5},
       {6, PropertyType::Boolean, -1},
       {7, PropertyType::FileTime, kNoon},
       {8, PropertyType::String, u""},
       {9, PropertyType::String, u"\"SW-Density@Old.SLDPRT\""},
       {10, PropertyType::String, u"nameless"}},
      {{2, u"a"}, {3, u"b"}, {4, u"c"}, {5, u"d"}, {6, u"e"}, {7, u"f"}, {8, u"g"}, {9, u"h"}}};
  TestDocument compound(DocumentWriter(7000, DocumentType::Part, DocumentForm::Compound)
                            .Add(u"\5DocumentSummaryInformation", WritePropertySets({{}, set}))
                            .Add(u"Config-3-Properties", WritePropertySets({{}, set})));
  const Buffer xml = Xml(
      "<property name=\"b\" pid=\"3\"><vt:lpstr>0.5 kg</vt:lpstr><FPVals><vt:lpstr>0.512</vt:lpstr>"
      "</FPVals></property>"
      "<property name=\"\" pid=\"16777219\"><vt:lpstr>&quot;SW-Mass@Old.SLDPRT&quot; kg</vt:lpstr></property>"
      "<property name=\"a\" pid=\"2\"><vt:lpstr>St\xC3\xBC"
      "ck</vt:lpstr></property>"
      "<property name=\"c\" pid=\"4\"><vt:i4>-7</vt:i4></property>"
      "<property name=\"d\" pid=\"5\"><vt:r8>2.500000</vt:r8></property>"
      "<property name=\"e\" pid=\"6\"><vt:bool>Yes</vt:bool></property>"
      "<property name=\"f\" pid=\"7\"><vt:filetime>2023-03-20T12:00:00Z</vt:filetime></property>"
      "<property name=\"g\" pid=\"8\"><vt:lpstr/></property>"
      "<property name=\"h\" pid=\"9\"><vt:lpstr>&quot;SW-Density@Old.SLDPRT&quot;</vt:lpstr></property>"
      "<property name=\"\" pid=\"10\"><vt:lpstr>nameless</vt:lpstr></property>");
  TestDocument newer(
      DocumentWriter(9000).Add(u"docProps/custom.xml", xml).Add(u"docProps/Config-3-Properties.xml", xml));

  for (TestDocument* document : {&compound, &newer}) {
    const std::u16string_view file = FileNameOf(document->Path());
    // Only in compound files, links get the document's present name.
    const std::string name = document == &newer ? "Old" : WideToUtf8(file.substr(0, file.rfind(u'.')));
    const std::string expected =
        "a=St\xC3\xBC"
        "ck(St\xC3\xBC"
        "ck)0 b=\"SW-Mass@" +
        name + ".SLDPRT\" kg(0.5 kg)0 c=-7(-7)2 d=2.500000(2.500000)2 e=Yes(Yes)3 f=" + LocalDate(kNoon) +
        "(" + LocalDate(kNoon) + ")1 g=()0 h=\"SW-Density@" + name + ".SLDPRT\"(-)0 ";
    PropertyList list;
    EXPECT_EQ(ReadCustomProperties(**document, list), READER_RES_OK);
    EXPECT_EQ(Tell(list), expected);
    EXPECT_EQ(list[5].time, kNoon);
    EXPECT_EQ(ReadConfigProperties(**document, 3, list), READER_RES_OK);
    EXPECT_EQ(Tell(list), expected);
    EXPECT_EQ(ReadConfigProperties(**document, 4, list), READER_RES_FAILED);
  }
}

TEST(Information, TellsTheSummaryInFixedRows) {
  TestDocument compound(
      DocumentWriter(7000, DocumentType::Part, DocumentForm::Compound)
          .Add(u"\5SummaryInformation", WritePropertySets({{kSummary,
                                                            {{2, PropertyType::String, u"Gear"},
                                                             {4, PropertyType::String, u"Ann"},
                                                             {14, PropertyType::Int32, 3},
                                                             {12, PropertyType::FileTime, kNoon}},
                                                            {}}})));
  constexpr std::string_view kCore =
      "<cp:coreProperties><dc:creator>Ann</dc:creator><dc:title>Gear</dc:title><cp:revision>7"
      "</cp:revision><dcterms:created>2023-03-20T12:00:00Z</dcterms:created></cp:coreProperties>";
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
    EXPECT_EQ(list[12].value, document == &newer ? std::nullopt : std::optional<std::u16string>(u"3"));
  }
}
