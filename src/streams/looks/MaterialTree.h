#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "archive/DataParser.h"

class CSolidWorksDoc;

struct Material {
  std::u16string name;  // "library|name"
  std::optional<std::u16string> classification{};
  std::optional<std::u16string> shader{};
  std::map<std::string, double, std::less<>> values{};         // by keyword, such as "DENS"
  std::vector<std::pair<std::uint32_t, double>> properties{};  // by the number of the keyword
  bool isKnown = true;                                         // else the document has only its name,
  READER_RES result = READER_RES_OK;                           // and this tells why
};

// Nothing when the text is malformed.
std::optional<std::vector<Material>> ReadMaterialTree(const CDataParser& in);

// The materials that a part has copied from their libraries.
class MaterialTree {
 public:
  explicit MaterialTree(const CSolidWorksDoc& root);

  READER_RES Result() const { return materials_ ? READER_RES_OK : READER_RES_FAILED; }
  // Looks name their material as "library|name|number". A part finds it by its name, a body by library and
  // name; nothing when the text names none.
  std::optional<Material> OfPart(std::u16string_view reference) const { return Find(reference, false); }
  std::optional<Material> OfBody(std::u16string_view reference) const { return Find(reference, true); }

 private:
  std::optional<Material> Find(std::u16string_view reference, bool withLibrary) const;

  std::optional<std::vector<Material>> materials_;
};
