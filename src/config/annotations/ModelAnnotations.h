#pragma once

#include "Features/annotations/Views.h"
#include "Features/references/SelectionSets.h"
#include "config/annotations/Build.h"

class CSolidWorksDoc;
class NumberedStreams;
class moModel_c;

struct NamedFace {
  std::u16string name;
  std::vector<IdList> idLists;  // none is empty
};

// The annotations of a configuration's model and of its tolerance scheme, and what else is kept of reading
// them. What lies before a record that cannot be read is there all the same.
class ModelAnnotations {
 public:
  ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId);
  ModelAnnotations(CSolidWorksDoc& root, std::int32_t configId, const NumberedStreams& streams);

  READER_RES modelResult = READER_RES_OK;
  READER_RES result = READER_RES_OK;  // with that of the scheme
  std::vector<Annotation> annotations;
  std::vector<AnnotationView> views;  // above version 4400
  std::optional<SelectionSets> selectionSets;
  std::vector<NamedFace> namedFaces;

 private:
  void Keep(const su_CArchive& records, AnnotationDefaults& defaults);
};
