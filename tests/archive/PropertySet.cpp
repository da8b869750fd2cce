#include "archive/formats/PropertySet.h"

#include <gtest/gtest.h>

#include "kit/writers/Bytes.h"
#include "kit/writers/streams/PropertySetWriter.h"

TEST(PropertySet, HoldsTypedValuesAndNames) {
  for (const std::int64_t codePage : {-535, 1200}) {  // UTF-8 and UTF-16
    const std::vector<PropertySet> sets = {{{1},
                                            {{1, PropertyType::Int16, codePage},
                                             {2, PropertyType::Int32, -5},
                                             {3, PropertyType::Boolean, -1},
                                             {4, PropertyType::FileTime, std::int64_t{1} << 60}},
                                            {}},
                                           {{2},
                                            {{1, PropertyType::Int16, codePage},
                                             {2, PropertyType::String, u"St\u00FCck"},
                                             {3, PropertyType::Double, 2.5},
                                             {4, PropertyType::Float, 0.5},
                                             {0x1000002, PropertyType::BasicString, u""},
                                             {5, PropertyType{65}, {}}},
                                            {{3, u"Gewicht"}, {2, u"\u91CF"}, {3, u"Mass"}}}};
    EXPECT_EQ(ReadPropertySets(WritePropertySets(sets)), sets) << codePage;
  }
}

TEST(PropertySet, LeavesOutWhatIsDamaged) {
  const PropertySet set = {
      {1}, {{2, PropertyType::Int32, 5}, {3, PropertyType::String, u"abc"}}, {{3, u"x"}}};
  constexpr std::size_t kSection = 48;
  constexpr std::size_t kText = kSection + 40;
  const struct {
    const char* what;
    std::size_t at;
    std::uint32_t number;
    std::size_t values, names;
  } cases[] = {
      {"nothing", 0, 0x0000FFFE, 2, 1},
      {"byte order", 0, 0x0000FEFF, 0, 0},
      {"more sections than there are", 24, 0xFFFFFFFF, 2, 1},
      {"a section outside the stream", 44, 0xFFFFFFF0, 0, 0},
      {"a section larger than the stream", kSection, 0xFFFFFFFF, 0, 0},
      {"a value outside the section", kSection + 12, 0xFFFFFFF0, 1, 1},
      {"a text longer than the section", kText + 4, 0xFFFFFFF0, 1, 1},
  };
  for (const auto& [what, at, number, values, names] : cases) {
    Buffer stream = WritePropertySets({set});
    std::memcpy(&stream[at], &number, sizeof number);
    std::size_t foundValues = 0, foundNames = 0;
    for (const PropertySet& found : ReadPropertySets(stream)) {
      for (const Property& property : found.properties) foundValues += property.value.index() != 0;
      foundNames += found.names.size();
    }
    EXPECT_EQ(foundValues, values) << what;
    EXPECT_EQ(foundNames, names) << what;
  }
}

TEST(PropertySet, ReadsNoBytesTwice) {
  // A thousand properties that all point to one long text.
  PropertySet set{{1}, std::vector<Property>(1000, {2, PropertyType::Int32, 0}), {}};
  set.properties.push_back({3, PropertyType::String, std::u16string(100'000, u'x')});
  Buffer stream = WritePropertySets({set});
  const std::size_t places = 48 + 8;
  for (int i = 0; i < 1000; ++i) std::memcpy(&stream[places + 8 * i], &stream[places + 8 * 1000], 8);
  EXPECT_LT(ReadPropertySets(stream)[0].properties.size(), 3u);
}
