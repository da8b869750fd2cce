#pragma once

#include <cstdint>
#include <optional>
#include <string>

struct Property;

// A named value that a document or a configuration carries.
struct DocumentProperty {
  enum Type : std::uint32_t { Text, Date, Number, YesNo, Other };

  std::u16string name;
  Type type = Text;
  // The link, where it is a linked property: "SW-Mass@bracket.SLDPRT" in quotes.
  std::optional<std::u16string> value;
  // What the value or the link stands for; nothing where the document does not say.
  std::optional<std::u16string> evaluated;
  std::uint64_t time = 0;  // of a date, as a file time
};
// Where a property stands decides how its value is spelt.
enum class PropertyPlace { Summary, Document, OwnStream };

// The one rule by which stored values become texts. Those from XML are texts already.
DocumentProperty ToDocumentProperty(const Property& stored, PropertyPlace place);
