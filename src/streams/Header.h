#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "archive/DataParser.h"
#include "document/container/DocumentInfo.h"
#include "document/container/StreamKind.h"

class CSolidWorksDoc;
class Stream;

// Something that the feature tree shows or has shown: a feature, a body, a component, a view. All stamps are
// seconds since 1970, UTC.
struct HeaderObject {
  std::int32_t id = 0;
  std::u16string name;
  std::uint32_t created = 0;  // other records name an object by its id and this stamp
  bool deleted = false;
};

// A document that another one refers to.
struct ExternalObject {
  enum Type : std::uint16_t { Part = 2, Assembly = 3, Drawing = 4 };

  std::uint32_t index = 0;  // its number among the objects of the archive, by which records refer to it
  std::u16string path;
  std::u16string name;
  std::u16string importedPath;  // of the other system's file that it was made from
  Type type = {};
  bool isVirtual = false;  // it lies inside the document that refers to it
  std::uint32_t created = 0;
  std::uint32_t modified = 0;
  std::uint32_t componentUses = 0;
  std::uint32_t featureUses = 0;
  std::uint32_t configurationId = 0;
  std::uint32_t status = 0;

  // Documents that were once referred to stay in the list.
  bool IsUsedBy(DocumentType referrer) const;
};

// The record that every document begins with and that parts and assemblies keep for each configuration too.
struct DocumentHeader {
  std::vector<HeaderObject> objects;
  std::vector<ExternalObject> references;
  ExternalObject document;          // the document itself
  std::uint32_t updateStamp = 0;    // that of the display lists, while these are up to date
  bool referencesAreFixed = false;  // they are not looked for in other places
};

// Reads the first header in the data. What follows damage stays empty.
DocumentHeader ReadDocumentHeader(CDataParser in);
// Features have them too, mostly as references to those of the header.
void PassExternalObjects(CDataParser& in, int count);

StreamKind KindOfModelHeader(std::int32_t version);
// The stream with the header of a configuration, or of the active one where it has none of its own. A drawing
// has one.
const Stream& FindModelHeader(CSolidWorksDoc& root, std::int32_t configId);

// The header of a document, or of one configuration, with its objects by id and by name.
class CHeader {
 public:
  explicit CHeader(const CSolidWorksDoc& root);
  CHeader(CSolidWorksDoc& root, std::int32_t configId);
  CHeader(const CHeader&) = delete;

  const DocumentHeader& Record() const { return record_; }
  // Those that exist; null when there is none. Of several objects with one id or name, the first.
  const HeaderObject* Find(std::int32_t id) const;
  const HeaderObject* Find(std::u16string_view name) const;

 private:
  explicit CHeader(const Stream& stream);

  DocumentHeader record_;
  std::map<std::int32_t, const HeaderObject*> byId_;
  std::map<std::u16string_view, const HeaderObject*> byName_;
};
