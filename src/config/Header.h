#pragma once

#include "Features/Header.h"
#include "document/container/StreamKind.h"

class CSolidWorksDoc;
class Stream;

// Reads the first header in the data. What follows damage stays empty.
DocumentHeader ReadDocumentHeader(CDataParser in);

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
  // The first object with that id or name; null when there is none.
  const HeaderObject* Find(std::int32_t id) const;
  const HeaderObject* Find(std::u16string_view name) const;

 private:
  explicit CHeader(const Stream& stream);

  DocumentHeader record_;
  std::map<std::int32_t, const HeaderObject*> byId_;
  std::map<std::u16string_view, const HeaderObject*> byName_;
};
