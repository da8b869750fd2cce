#pragma once

#include "Features/references/ExternalObjects.h"

// Something that the feature tree shows or has shown: a feature, a body, a component, a view. All stamps are
// seconds since 1970, UTC.
struct HeaderObject {
  std::int32_t id = 0;
  std::u16string name;
  std::uint32_t created = 0;  // other records name an object by its id and this stamp
  bool deleted = false;
};

// What every document begins with and what parts and assemblies keep for each configuration too.
struct DocumentHeader {
  std::vector<HeaderObject> objects;
  std::vector<ExternalObject> references;
  ExternalObject document;          // the document itself
  std::uint32_t updateStamp = 0;    // that of the display lists, while these are up to date
  bool referencesAreFixed = false;  // they are not looked for in other places
};

class moHeader_c : public su_CObject {
 public:
  void Serialize(su_CArchive& in) override;

  DocumentHeader header;
};
