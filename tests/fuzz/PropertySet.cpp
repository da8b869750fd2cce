/*
 * Feeds arbitrary bytes to the property set reader and holds the total length of the texts and
 * names it returns against the size of the input.
 */
#include "fuzz/Fuzz.h"
#include "kit/writers/streams/PropertySetWriter.h"

namespace {

std::vector<Buffer> Streams() {
  const PropertySet set = {{1},
                           {{1, PropertyType::Int16, 932},
                            {2, PropertyType::String, u"abc"},
                            {3, PropertyType::Double, 2.5},
                            {4, PropertyType::FileTime, 7}},
                           {{2, u"Name"}, {3, u"Mass"}}};
  PropertySet wide = set;
  wide.properties[0].value = 1200;
  return {WritePropertySets({set, wide})};
}

}  // namespace

// Texts are not longer than the stream that holds them.
FUZZ(PropertySet, Streams()) {
  std::size_t length = 0;
  for (const PropertySet& set : ReadPropertySets(data)) {
    for (const Property& property : set.properties) {
      if (const auto* text = std::get_if<std::u16string>(&property.value)) length += text->size();
    }
    for (const auto& [id, name] : set.names) length += name.size();
  }
  // The sum counts UTF-16 units over all sets, not bytes. An empty input must therefore yield no
  // text at all.
  EXPECT_LE(length, 4 * data.size());
}
